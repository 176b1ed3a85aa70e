using System.Globalization;
using Courtlark.Engine;

namespace Courtlark.Play;

/// <summary>A line of a play script: it waits some seconds and then does what its word says. <see cref="ScriptedPlayer"/> lists the words.</summary>
sealed record ScriptLine(string Place, float Seconds, string Word, string[] Arguments)
{
    /// <summary>Empty lines and those that begin with # are passed over.</summary>
    public static List<ScriptLine> Read(string file)
    {
        List<ScriptLine> lines = [];
        foreach (var (index, text) in File.ReadLines(file).Index())
        {
            var (place, words) = ($"{file}:{index + 1}", text.Split(' ', StringSplitOptions.RemoveEmptyEntries));
            if (words is [] or [['#', ..], ..])
                continue;
            if (words.Length < 2 || !float.TryParse(words[0], CultureInfo.InvariantCulture, out var seconds))
                throw new FormatException($"{place}: a line begins with the seconds to wait and a word");
            lines.Add(new(place, seconds, words[1], words[2..]));
        }
        return lines;
    }

    public string Text(int index) => index < Arguments.Length ? Arguments[index] : throw Fault($"'{Word}' takes {index + 1} or more arguments");

    public float Number(int index) => Number(Text(index));

    public float Number(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw Fault($"'{text}' is no number");

    public Key Key(int index) => Enum.TryParse<Key>(Text(index), out var key) ? key : throw Fault($"there is no key '{Text(index)}'");

    public FormatException Fault(string what) => new($"{Place}: {what}");
}
