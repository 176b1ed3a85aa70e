namespace Courtlark.Client;

/// <summary>A row of SceneDynamicAD: a court and its advertising boards.</summary>
public sealed class SceneDynamicADData
{
    public string name = "";
    public List<SingleAD> ADs = [];
}

/// <summary>An advertising board of a court.</summary>
public sealed class SingleAD
{
    /// <summary>Its name or path under the scene's advertising root.</summary>
    public string node = "";
    public string texture = "";

    /// <summary>Whether it is shown.</summary>
    public bool flag;
}

/// <summary>The advertising boards of each court.</summary>
public sealed class SceneDynamicADConfig : ConfigBase
{
    const string name = "SceneDynamicAD";

    public readonly OrderedDictionary<string, SceneDynamicADData> configs = [];

    public SceneDynamicADConfig() => RegisterFile(name, (string text) =>
    {
        if (text != "")
            TableText.Read(name, text, ReadConfigTxt, TableOptions.NoSurplusCells);
    });

    public SceneDynamicADData? GetSceneDynamicADDataByScene(string scene) => configs.FindOrWarn(scene, "no SceneDynamicADData at Scene {0} !!!");

    void ReadConfigTxt(TableRow row)
    {
        var data = new SceneDynamicADData { name = row.Required.Text("sceneName") };
        foreach (var board in row.List("adInfos", '|'))
            if (board.Split(':') is [var node, var texture, var flag])
                data.ADs.Add(new() { node = node, texture = texture, flag = row.ToUInt(flag) != 0 });
        configs.Add(data.name, data);
    }
}
