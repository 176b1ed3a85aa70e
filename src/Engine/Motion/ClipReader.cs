using System.Globalization;
using System.Numerics;

namespace Courtlark.Engine;

/// <summary>
/// Reads a clip that is written as text, for screens: <c>Window  alpha  0:0  0.2:1</c> moves a value of an object through its
/// keys, <c>0.3 !OnFinish</c> is an event, <c>loop</c> (or pingpong) alone on a line repeats the clip. "." is the player's own object.
/// </summary>
static class ClipReader
{
    const int SAMPLES_PER_SECOND = 60;

    static readonly char[] blanks = [' ', '\t'];

    public static Clip Read(string text, string file)
    {
        var moved = new List<(string Path, Channel Channel, Curve[] Curves)>();
        var events = new List<ClipEvent>();
        var wrap = Wrap.Default;
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            try
            {
                ReadLine(Words(line));
            }
            catch (FormatException mistake)
            {
                Log.Error($"{file} line {number}: {mistake.Message}");
            }
        }

        var length = moved.SelectMany(track => track.Curves).Select(curve => curve.End).Concat(events.Select(e => e.Time)).DefaultIfEmpty().Max();
        var steps = Math.Max(1, (int)MathF.Ceiling(length * SAMPLES_PER_SECOND - 1e-3f));
        var clip = new Clip(new(length, steps, [.. moved.Select(track => new Track(track.Path, track.Channel, Sample(track.Curves)))])) { Wrap = wrap };
        clip.Events.AddRange(events);
        return clip;

        void ReadLine(List<string> words)
        {
            if (words.Count == 0)
                return;
            if (words.Count == 1 && Enum.TryParse<Wrap>(words[0], true, out var how))
                wrap = how;
            else if (words.Count >= 2 && words[1].StartsWith('!'))
                events.Add(new(Number(words[0]), words[1][1..], words.Count > 2 ? words[2] : null));
            else if (words.Count >= 3 && Enum.TryParse<Channel>(words[1], true, out var channel))
                moved.Add((words[0], channel, ReadKeys(channel, words.Skip(2))));
            else
                throw new FormatException($"'{string.Join(' ', words)}' should be an object, one of "
                    + $"{string.Join(", ", Enum.GetNames<Channel>()).ToLowerInvariant()}, and keys such as 0:1 0.2:0; or a time and !Event");
        }

        Vector4[] Sample(Curve[] curves)
        {
            var values = new Vector4[steps + 1];
            for (var i = 0; i <= steps; i++)
                for (var part = 0; part < 4; part++)
                    values[i][part] = curves[part].At(length * i / steps);
            return values;
        }
    }

    static Curve[] ReadKeys(Channel channel, IEnumerable<string> keys)
    {
        Curve[] curves = [new(), new(), new(), new()];
        foreach (var key in keys)
        {
            if (key.Split(':', 2) is not [var time, var value])
                throw new FormatException($"'{key}' should be time:value");
            var parts = value.StartsWith('#') ? Color.Parse(value).ToVector() : Numbers(value);
            for (var part = 0; part < 4; part++)
                curves[part].Add(Number(time), parts[part], 0, 0);
        }
        return curves;

        Vector4 Numbers(string text)
        {
            var parts = text.Split(',');
            // One number for a size means all of them.
            if (parts.Length == 1 && channel == Channel.Scale)
                return new(Number(text));
            var numbers = new Vector4(0, 0, 0, channel == Channel.Color ? 1 : 0);
            for (var i = 0; i < Math.Min(parts.Length, 4); i++)
                numbers[i] = Number(parts[i]);
            return numbers;
        }
    }

    static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"'{text}' should be a number");

    /// <summary>Names with spaces stand between quotation marks. A word that begins with # and a space begins a comment.</summary>
    internal static List<string> Words(string line)
    {
        var words = new List<string>();
        for (var i = 0; i < line.Length;)
        {
            if (char.IsWhiteSpace(line[i]))
            {
                i++;
                continue;
            }
            if (line[i] == '#')
                break;
            var isQuoted = line[i] == '"';
            var start = isQuoted ? i + 1 : i;
            var end = isQuoted ? line.IndexOf('"', start) : line.IndexOfAny([.. blanks, '\r'], start);
            if (end < 0)
                end = line.Length;
            words.Add(line[start..end]);
            i = end + 1;
        }
        return words;
    }
}
