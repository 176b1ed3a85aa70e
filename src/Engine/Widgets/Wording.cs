using System.Text.RegularExpressions;

namespace Courtlark.Engine;

/// <summary>
/// What a label shows in place of a fixed Chinese text, which code, logs and other programs know. <c>Wording.txt</c> has one in each line
/// and, after a tab, what is shown. "{0}" stands for whatever comes there, "\n" for the end of a line.
/// </summary>
static partial class Wording
{
    static TextAsset? source;
    static readonly Dictionary<string, string> texts = [];
    static readonly List<(Regex Fixed, string Shown)> forms = [];

    [GeneratedRegex(@"\\\{([0-9])}")]
    private static partial Regex Slots { get; }

    public static string Of(string text)
    {
        if (!text.AsSpan().ContainsAnyInRange('\u4e00', '\u9fff') || Assets.Load<TextAsset>("Wording") is not { } table)
            return text;
        if (!ReferenceEquals(table, source))
            Read(table);
        if (texts.TryGetValue(text, out var shown))
            return shown;
        foreach (var (known, form) in forms)
            if (known.Match(text) is { Success: true } found)
                return string.Format(form, [.. found.Groups.Values.Skip(1).Select(group => group.Value)]);
        return text;
    }

    static void Read(TextAsset table)
    {
        source = table;
        texts.Clear();
        forms.Clear();
        foreach (var line in table.Text.Split(["\r\n", "\n"], StringSplitOptions.RemoveEmptyEntries))
            if (line.Replace(@"\n", "\n").Split('\t') is not [var known, var shown])
                Log.Error($"Wording.txt: '{line}' should be two texts with a tab between them");
            else if (known.Contains("{0}"))
                forms.Add((new($"^{Slots.Replace(Regex.Escape(known), "(.*)")}$", RegexOptions.Singleline), shown));
            else
                texts[known] = shown;
    }
}
