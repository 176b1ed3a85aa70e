namespace Courtlark.Content.Motion;

/// <summary>All clips of the game, for both builds of body.</summary>
sealed class ClipSet
{
    /// <summary>Suffix of a clip that is drawn in place of the one that the match plays.</summary>
    public const string Seen = "-seen";

    ClipSet(Dictionary<string, Recipe> recipes, Words words)
    {
        var clips = recipes.Values.Where(recipe => !recipe.IsPart).ToArray();
        (Lean, Heavy) = (MakeAll(Build.Lean), MakeAll(Build.Heavy));

        Clip[] MakeAll(Build build) =>
        [
            .. clips.Select(recipe => ClipBuilder.Make(recipe, build, words)),
            .. clips.Where(recipe => recipe.IsSeenOtherwise).Select(recipe => ClipBuilder.Make(recipe, build, words, asSeen: true)),
        ];
    }

    public IReadOnlyList<Clip> Lean { get; }
    public IReadOnlyList<Clip> Heavy { get; }

    /// <param name="folder">Holds the vocabulary and, file by file in the order of their names, the recipes.</param>
    public static ClipSet Read(string folder)
    {
        var vocabulary = Path.Combine(folder, "words.txt");
        var files = Directory.GetFiles(folder, "*.txt").Where(file => file != vocabulary).Order(StringComparer.Ordinal);
        return new(Recipe.ReadAll(files), Words.Read(vocabulary));
    }
}
