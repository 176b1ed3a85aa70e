using System.Globalization;
using System.Numerics;

namespace Courtlark.Content.Bodies;

/// <summary>One line of looks.txt: what it describes, its name, and values such as color=#F2652B.</summary>
sealed class Look
{
    readonly Dictionary<string, string> values = [];
    readonly string place;

    Look(string kind, string name, string place)
    {
        (Kind, Name) = (kind, name);
        this.place = place;
    }

    public string Kind { get; }
    public string Name { get; }

    public static List<Look> Read(string file)
    {
        var looks = new List<Look>();
        var number = 0;
        foreach (var line in File.ReadLines(file))
        {
            number++;
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            if (words.Length == 0 || words[0] == "#")
                continue;
            var look = new Look(words[0], words.ElementAtOrDefault(1) ?? "", $"{file} line {number}");
            foreach (var word in words.Skip(2))
                look.Take(word, looks);
            looks.Add(look);
        }
        return looks;
    }

    /// <summary>"like=tank" takes over all values of an earlier line of the same kind.</summary>
    void Take(string word, List<Look> earlier)
    {
        var (name, value) = word.Contains('=') ? (word[..word.IndexOf('=')], word[(word.IndexOf('=') + 1)..]) : (word, "yes");
        if (name != "like")
            values[name] = value;
        else
            foreach (var pair in (earlier.Find(other => other.Kind == Kind && other.Name == value) ?? throw Mistake($"there is no {Kind} '{value}' above")).values)
                values[pair.Key] = pair.Value;
    }

    public string Text(string name, string missing = "") => values.GetValueOrDefault(name, missing);
    public bool Is(string name) => values.ContainsKey(name);

    public float Number(string name, float missing) => !values.TryGetValue(name, out var text) ? missing
        : float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw Mistake($"{name} should be a number, not '{text}'");

    public Vector3 Color(string name, string missing) => Painting.Color(Text(name, missing));

    public T Choice<T>(string name, T missing) where T : struct, Enum => !values.TryGetValue(name, out var text) ? missing
        : Enum.TryParse<T>(text, true, out var choice) ? choice : throw Mistake($"{name} should be one of {string.Join(", ", Enum.GetNames<T>())}, not '{text}'");

    public FormatException Mistake(string what) => new($"{place}: {what}");
}
