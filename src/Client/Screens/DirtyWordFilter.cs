using System.Text.RegularExpressions;

namespace Courtlark.Client;

/// <summary>Finds and masks banned words in what a screen shows. Where two begin at the same place, the one that stands first in the list counts.</summary>
public sealed class DirtyWordFilter
{
    /// <summary>Characters that the two operations ending in Ex skip: with '-' in here, "a-b" counts as "ab".</summary>
    public readonly HashSet<char> m_characters = [];

    Regex m_regex = PatternOf([]);

    /// <summary>Without words, every text counts as dirty and nothing is masked.</summary>
    public void load(List<string> words) => m_regex = PatternOf(words);

    public bool ContainDirtyWord(string text) => m_regex.IsMatch(text);

    public bool ContainDirtyWordEx(string text) => ContainDirtyWord(Strip(text));

    public string DirtyWordErases(string text) => m_regex.Replace(text, cleanDirtyWord);

    public string DirtyWordErasesEx(string text)
    {
        var masked = DirtyWordErases(Strip(text));
        var next = 0;
        return string.Concat(text.Select(letter => m_characters.Contains(letter) ? letter : masked[next++]));
    }

    public string cleanDirtyWord(System.Text.RegularExpressions.Match word) => new('*', word.Length);

    string Strip(string text) => string.Concat(text.Where(letter => !m_characters.Contains(letter)));

    static Regex PatternOf(List<string> words) => new($"({string.Join('|', words.Select(Regex.Escape))})");
}
