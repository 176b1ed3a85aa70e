namespace Courtlark.Client;

/// <summary>A row of MatchEffect: a court and what is removed there.</summary>
public sealed class MatchEffectData
{
    public string SceneName = "";

    /// <summary>Kind 2 removes only the object's animators, any other the object.</summary>
    public List<(uint Kind, string Name)> Effects = [];
}

/// <summary>The scene objects whose effects are removed when a court is set up.</summary>
public sealed class MatchEffectConfig : ConfigBase
{
    public readonly OrderedDictionary<string, MatchEffectData> matchEffectByScene = [];

    public MatchEffectConfig() => RegisterTable("MatchEffect", ReadData, TableOptions.MayBeEmpty);

    public MatchEffectData? GetMatchEffectDataByScene(string scene) => matchEffectByScene.GetValueOrDefault(scene);

    void ReadData(TableRow row)
    {
        var data = new MatchEffectData { SceneName = row.Required.Text("SceneName") };
        foreach (var entry in row.Entries("Effects"))
        {
            if (entry.Split(':') is [var name, var kind])
                data.Effects.Add((StrictCell.UInt(kind), name));
            else
                Log.Error($"Error Scene Effect : {data.SceneName} => {entry}");
        }
        matchEffectByScene.TryAdd(data.SceneName, data);
    }
}
