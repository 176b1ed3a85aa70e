namespace Courtlark.Content.Motion;

/// <summary>A line of a recipe file without its comment, and where it stands.</summary>
sealed record RecipeLine(string File, int Number, bool Indented, string[] Words)
{
    /// <summary>True: only for the drawn clip; false: only for the match's; null: for both.</summary>
    public bool? IsSeen => Words[0] switch { "seen" => true, "unseen" => false, _ => null };

    public static IEnumerable<RecipeLine> Read(string file)
    {
        var number = 0;
        foreach (var text in System.IO.File.ReadLines(file))
        {
            number++;
            var words = text.Split('#')[0].Split((char[])[' ', '\t', ','], StringSplitOptions.RemoveEmptyEntries);
            if (words.Length > 0)
                yield return new(Path.GetFileName(file), number, char.IsWhiteSpace(text[0]), words);
        }
    }

    /// <summary>Lets the line be read; what is wrong with it is reported with its place.</summary>
    public void Explain(Action<WordReader> read, Func<string, string>? replace = null)
    {
        try
        {
            read(new(replace == null ? Words : [.. Words.Select(replace)]));
        }
        catch (FormatException e)
        {
            throw new FormatException($"{File}({Number}): error : {e.Message}: {string.Join(' ', Words)}");
        }
    }
}

/// <summary>
/// A clip as a person wrote it.
/// <code>
/// clip NAME [loop] [show] [value=..]   its lines follow, indented; $value stands for the value. A show is nothing for the match
/// clip NAME [loop] for OTHER           some players are drawn in it while the match plays OTHER: RoleAction.txt and PositionAction.txt say who
/// clip NAME like OTHER [value=..]      the same lines with other values, and further lines
/// clip NAME mirror OTHER               left and right exchanged
/// part NAME                            lines that a clip takes over by: with NAME
///   seen ...                           a line that is only drawn;   unseen ...   one that is only for the match
/// </code>
/// </summary>
sealed class Recipe(string name)
{
    readonly Dictionary<string, string> values = [];
    readonly List<RecipeLine> ownLines = [];
    readonly List<Recipe> parts = [];
    Recipe? startsFrom;
    bool loops, isShow;

    public string Name { get; } = name;

    /// <summary>Holds lines for other clips and is no clip itself.</summary>
    public bool IsPart { get; private init; }

    public bool Loop => loops || startsFrom is { Loop: true };
    public bool IsShow => isShow || InPlaceOf != null || startsFrom is { IsShow: true };

    /// <summary>The name of the match's clip that some players show with this one.</summary>
    public string? InPlaceOf { get; private set; }

    public Recipe? MirrorOf { get; private set; }

    /// <summary>Whether the drawn clip differs from the match's.</summary>
    public bool IsSeenOtherwise => MirrorOf?.IsSeenOtherwise ?? AllLines.Any(line => line.IsSeen != null);

    IEnumerable<RecipeLine> AllLines => [.. startsFrom?.AllLines ?? [], .. ownLines, .. parts.SelectMany(part => part.AllLines)];

    /// <param name="asSeen">The lines of the drawn clip, not of the match's.</param>
    public IEnumerable<RecipeLine> Lines(bool asSeen) =>
        AllLines.Where(line => (line.IsSeen ?? asSeen) == asSeen).Select(line => line.IsSeen != null ? line with { Words = line.Words[1..] } : line);

    /// <summary>Puts the values into a word: $height, or apex$release.</summary>
    public string Replace(string word)
    {
        var dollar = word.IndexOf('$');
        return dollar < 0 ? word : word[..dollar] + (FindValue(word[(dollar + 1)..]) ?? throw new FormatException($"{word} has no value"));
    }

    string? FindValue(string name) => values.GetValueOrDefault(name) ?? startsFrom?.FindValue(name);

    /// <summary>Reads all recipes; a clip may be like one that comes later.</summary>
    public static Dictionary<string, Recipe> ReadAll(IEnumerable<string> files)
    {
        var recipes = new Dictionary<string, Recipe>();
        var heads = new List<(RecipeLine Line, Recipe Recipe)>();
        foreach (var line in files.SelectMany(RecipeLine.Read))
        {
            if (line.Indented && heads.Count > 0)
                heads[^1].Recipe.ownLines.Add(line);
            else
                line.Explain(words => heads.Add((line, Begin(words, recipes))));
        }
        foreach (var (line, recipe) in heads)
            line.Explain(words => recipe.ReadHead(words, recipes));
        return recipes;
    }

    static Recipe Begin(WordReader words, Dictionary<string, Recipe> recipes)
    {
        var isPart = words.Skip("part");
        if (!isPart && !words.Skip("clip"))
            throw new FormatException("a recipe begins with: clip NAME");
        var recipe = new Recipe(words.Next()) { IsPart = isPart };
        return recipes.TryAdd(recipe.Name, recipe) ? recipe : throw new FormatException("this clip exists already");
    }

    void ReadHead(WordReader words, Dictionary<string, Recipe> recipes)
    {
        words.Next();
        words.Next();
        while (!words.IsDone)
            switch (words.Next())
            {
                case "loop":
                    loops = true;
                    break;
                case "show":
                    isShow = true;
                    break;
                case "like":
                    startsFrom = Find(words.Next());
                    break;
                case "for":
                    InPlaceOf = Find(words.Next()).Name;
                    break;
                case "with":
                    parts.Add(Find(words.Next()));
                    break;
                case "mirror":
                    MirrorOf = Find(words.Next());
                    break;
                case var word when word.Split('=') is [var name, var value]:
                    values[name] = value;
                    break;
                case var word:
                    throw new FormatException($"{word} says nothing here");
            }

        Recipe Find(string name) =>
            recipes.TryGetValue(name, out var other) && other != this ? other : throw new FormatException($"no other clip is called {name}");
    }
}
