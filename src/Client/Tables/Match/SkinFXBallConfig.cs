namespace Courtlark.Client;

/// <summary>A row of SkinFXball: what a ball skin shows and sounds like. Scripts read the fields by these names.</summary>
public sealed class SkinFXballData
{
    public uint ID;
    public string? Name;
    public string? SkinFxBall;
    public string? EffectGoal;
    public int AudioGoal;
    public string? VedioGoal;
}

/// <summary>The effects and sounds of the ball skins in a match.</summary>
public sealed class SkinFXBallConfig : ConfigBase
{
    readonly OrderedDictionary<uint, SkinFXballData> _skinFXBallDatas = [];

    public SkinFXBallConfig() => RegisterTable("SkinFXball", Read, TableOptions.LineFeeds | TableOptions.MayBeEmpty, () => GetSkinFXBallConfig());

    void Read(TableRow row) => _skinFXBallDatas[row.UInt("id")] = new()
    {
        ID = row.UInt("id"),
        Name = row.TextOrNull("name"),
        SkinFxBall = row.TextOrNull("skin_fx_ball"),
        EffectGoal = row.TextOrNull("effect_goal"),
        AudioGoal = row.Int("audio_goal"),
        VedioGoal = row.TextOrNull("vedio_goal"),
    };

    public SkinFXballData? GetSkinFXBallDataById(uint id) => _skinFXBallDatas.GetValueOrDefault(id);

    /// <summary>All of them; a table without any is a mistake.</summary>
    public SkinFXballData[]? GetSkinFXBallConfig()
    {
        if (_skinFXBallDatas.Count > 0)
            return [.. _skinFXBallDatas.Values];
        Log.Error("【配置问题】配置文件");
        return null;
    }

    public int GetSkinFXBallConfigCount() => _skinFXBallDatas.Count;
    public LuaTable? GetSkinFXBallConfigById(uint id) => LuaTool.GetLuaTable(GetSkinFXBallDataById(id));

    /// <summary>They count from 0.</summary>
    public LuaTable? GetSkinFXBallConfigByIndex(int index) =>
        index >= 0 && index < _skinFXBallDatas.Count ? LuaTool.GetLuaTable(_skinFXBallDatas.GetAt(index).Value) : null;
}
