namespace Courtlark.Engine;

/// <summary>
/// The names that objects, templates and scripts agree on. Names.txt has a line of each kind: "layers Default GUI ...",
/// "tags ..." and "scenes ..."; the number of a layer or of a scene is its place in the line.
/// </summary>
static class Names
{
    public static string[] Layers { get; private set; } = [];
    public static string[] Tags { get; private set; } = [];
    public static string[] Scenes { get; private set; } = [];

    public static void Read()
    {
        Layers = ["Default"];
        Tags = Scenes = [];
        foreach (var line in (Assets.Load<TextAsset>("Names")?.Text ?? "").Split('\n'))
        {
            var words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            switch (words.FirstOrDefault("#"))
            {
                case "layers":
                    Layers = words[1..];
                    break;
                case "tags":
                    Tags = words[1..];
                    break;
                case "scenes":
                    Scenes = words[1..];
                    break;
                case ['#', ..]:
                    break;
                default:
                    Log.Error($"Names.txt has a line '{words[0]}'; it should be layers, tags or scenes");
                    break;
            }
        }
    }
}
