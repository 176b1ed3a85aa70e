using System.Text;

namespace Courtlark.Engine;

/// <summary>
/// One line of a template: <c>OK  at=-130,-90  : Kit/Button  + Label Text="To the hall"</c>, an object with its settings,
/// what it starts from, and its components with theirs.
/// </summary>
sealed class TemplateLine
{
    public required string Name { get; init; }
    public required int Indent { get; init; }
    public string? From { get; private set; }
    public List<Setting> Settings { get; } = [];
    public List<Part> Parts { get; } = [];

    /// <summary>Null for a line without an object. What cannot be understood is complained about and left out.</summary>
    public static TemplateLine? Read(string text, Action<string> complain)
    {
        var words = Words(text, complain);
        if (words.Count == 0)
            return null;
        if (words[0].Key is not null || words[0].IsSign)
        {
            complain("a line begins with the name of an object");
            return null;
        }
        var line = new TemplateLine { Name = words[0].Value, Indent = Indentation(text) };
        var settings = line.Settings;
        for (var i = 1; i < words.Count; i++)
        {
            var word = words[i];
            if (word.Key is not null)
                settings.Add(new(word.Key, word.Value));
            else if (!word.IsSign)
                complain($"'{word.Value}' stands alone: write name=value, and put names and texts with spaces between quotation marks");
            else if (i + 1 == words.Count || words[i + 1] is { Key: not null } or { IsSign: true })
                complain(word.Value == "+" ? "the name of a component follows a '+'" : "the path of a template or a model follows a ':'");
            else if (word.Value == "+")
                line.Parts.Add(new(words[++i].Value, settings = []));
            else
                line.From = words[++i].Value;
        }
        return line;
    }

    static int Indentation(string text)
    {
        var column = 0;
        foreach (var letter in text)
        {
            if (!char.IsWhiteSpace(letter))
                break;
            column = letter == '\t' ? (column / 4 + 1) * 4 : column + 1;
        }
        return column;
    }

    /// <summary>Quotation marks hold spaces together, and in them \n is a line break. A word that begins with # begins a comment.</summary>
    static List<Word> Words(string text, Action<string> complain)
    {
        List<Word> words = [];
        var letters = new StringBuilder();
        for (var i = 0; i < text.Length; i++)
        {
            if (char.IsWhiteSpace(text[i]))
                continue;
            if (text[i] == '#')
                break;
            string? key = null;
            var (inQuotes, quoted) = (false, false);
            for (letters.Clear(); i < text.Length && (inQuotes || !char.IsWhiteSpace(text[i])); i++)
            {
                if (text[i] == '"')
                {
                    inQuotes = !inQuotes;
                    quoted = true;
                }
                else if (text[i] == '=' && key is null && !quoted)
                {
                    key = letters.ToString();
                    letters.Clear();
                }
                else if (inQuotes && text[i] == '\\' && i + 1 < text.Length)
                {
                    letters.Append(text[++i] == 'n' ? '\n' : text[i]);
                }
                else
                {
                    letters.Append(text[i]);
                }
            }
            if (inQuotes)
                complain("a quotation mark is missing");
            words.Add(new(key, letters.ToString(), quoted));
        }
        return words;
    }

    readonly record struct Word(string? Key, string Value, bool Quoted)
    {
        public bool IsSign => !Quoted && Key is null && Value is ("+" or ":");
    }
}

/// <summary>A name and a value as they are written.</summary>
readonly record struct Setting(string Name, string Text);

/// <summary>A component and its settings.</summary>
readonly record struct Part(string Type, List<Setting> Settings);
