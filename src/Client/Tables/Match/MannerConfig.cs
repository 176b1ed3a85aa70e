namespace Courtlark.Client;

/// <summary>A character's facial expressions.</summary>
/// <param name="Joys">Shown in turn, as are the sorrows.</param>
public sealed record Manner(Face[] Joys, Face[] Sorrows)
{
    public static readonly Manner Plain = new([Face.Laugh], [Face.Sulk]);
}

/// <summary>The manner of each shape of a role.</summary>
public sealed class MannerConfig : ConfigBase
{
    readonly Dictionary<int, Manner> manners = [];

    public MannerConfig() => RegisterTable("Manner", row => manners[row.Int("shape")] = new(Faces(row, "joys"), Faces(row, "sorrows")));

    public Manner Of(int shape) => Checked(manners.GetValueOrDefault(shape, Manner.Plain));

    static Face[] Faces(TableRow row, string title) => row.Entries(title).ConvertAll(name =>
        Face.Find(name) ?? throw new FormatException($"{title} should be names of faces, such as Laugh, not '{name}'")) is { Count: > 0 } faces ? [.. faces] : [Face.Own];
}
