namespace Courtlark.Client;

/// <summary>A row of SceneInfo: a court's name and icon.</summary>
public sealed class SceneData
{
    public uint id;
    public string? name;
    public string? icon;
}

/// <summary>The names and icons of the courts, as screens show them.</summary>
public sealed class SceneInfoConfig : ConfigBase
{
    public List<SceneData> SceneInfos = [];

    public SceneInfoConfig() => RegisterTable("SceneInfo", Read, TableOptions.NoSurplusCells);

    void Read(TableRow row) => SceneInfos.Add(new() { id = row.UInt("id"), name = row.TextOrNull("name"), icon = row.TextOrNull("icon") });

    public SceneData? GetSceneByID(uint id) => Checked(SceneInfos).Find(scene => scene.id == id);
}
