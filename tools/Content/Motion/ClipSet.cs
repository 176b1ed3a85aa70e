namespace Courtlark.Content.Motion;

/// <summary>All clips of the game, for both builds of body.</summary>
sealed class ClipSet
{
    ClipSet(Dictionary<string, Recipe> recipes, Words words)
    {
        Lean = [.. recipes.Values.Select(recipe => ClipBuilder.Make(recipe, Build.Lean, words))];
        Heavy = [.. recipes.Values.Select(recipe => ClipBuilder.Make(recipe, Build.Heavy, words))];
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
