using System.Text;

namespace Courtlark.Engine;

/// <summary>
/// Reads a text letter by letter, with its colours: "[FFAE00]gold[-]" and "&lt;color=#FFAE00&gt;gold&lt;/color&gt;",
/// and the keys that it names: "[key]J[/key]".
/// </summary>
ref struct Markup(ReadOnlySpan<char> text, bool isPlain = false)
{
    const int MOST_COLORS = 8;
    const string KEY = "[key]", KEY_END = "[/key]";

    readonly ReadOnlySpan<char> text = text;
    Colors colors;
    int at, depth, keys;
    bool isInKey;

    public Rune Letter { get; private set; }

    /// <summary>The number of the key that the letter is written on; 0: none.</summary>
    public readonly int Key => isInKey ? keys : 0;

    /// <summary>Null: that of the label.</summary>
    public readonly Color? Color => depth == 0 ? null : colors[Math.Min(depth, MOST_COLORS) - 1];

    public bool MoveNext()
    {
        while (!isPlain && at < text.Length && SkipTag()) { }
        if (at >= text.Length)
            return false;
        Rune.DecodeFromUtf16(text[at..], out var letter, out var length);
        Letter = letter;
        at += length;
        return true;
    }

    bool SkipTag()
    {
        var rest = text[at..];
        if (rest[0] is not ('[' or '<'))
            return false;
        if (rest.StartsWith("[-]") || rest.StartsWith("</color>"))
        {
            depth = Math.Max(depth - 1, 0);
            at += rest[0] == '[' ? 3 : 8;
            return true;
        }
        if (isInKey ? rest.StartsWith(KEY_END) : rest.StartsWith(KEY) && rest.Contains(KEY_END, StringComparison.Ordinal))
        {
            at += isInKey ? KEY_END.Length : KEY.Length;
            isInKey = !isInKey;
            keys += isInKey ? 1 : 0;
            return true;
        }
        var before = rest[0] == '[' ? "[" : "<color=";
        if (!rest.StartsWith(before) || rest.IndexOf(rest[0] == '[' ? ']' : '>') is not (> 0 and var end))
            return false;
        var hex = rest[before.Length..end].Trim('"').TrimStart('#');
        if (hex.Length is not (6 or 8) || hex.ContainsAnyExcept("0123456789abcdefABCDEF"))
            return false;
        if (depth < MOST_COLORS)
            colors[depth] = Engine.Color.Parse(hex.ToString());
        depth++;
        at += end + 1;
        return true;
    }

    [System.Runtime.CompilerServices.InlineArray(MOST_COLORS)]
    struct Colors
    {
        Color first;
    }
}
