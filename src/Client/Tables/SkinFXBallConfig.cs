/*
 * Reads the SkinFXball table into a dictionary and finds the look and sound of a ball skin by its
 * id. The constructor registers the row reader, and the look-up returns the stored object itself,
 * so a change to it is seen by later callers.
 */
namespace Courtlark.Client;

/// <summary>What a ball skin shows and sounds like. Scripts read the fields by these names.</summary>
public sealed class SkinFXballData
{
    public uint ID;
    public string Name = "";
    public string SkinFxBall = "";
    public string EffectGoal = "";
    public int AudioGoal;
    public string VedioGoal = "";
}

public sealed class SkinFXBallConfig : ConfigBase
{
    readonly OrderedDictionary<uint, SkinFXballData> _skinFXBallDatas = [];

    /// <summary>
    /// Assigning by key lets the last row of a repeated id replace the earlier one.
    /// </summary>
    public SkinFXBallConfig() => RegisterTable("SkinFXball", row => _skinFXBallDatas[row.UInt("id")] = new()
    {
        ID = row.UInt("id"),
        Name = row.Text("name"),
        SkinFxBall = row.Text("skin_fx_ball"),
        EffectGoal = row.Text("effect_goal"),
        AudioGoal = row.Int("audio_goal"),
        VedioGoal = row.Text("vedio_goal"),
    }, TableOptions.LineFeeds);

    /// <summary>
    /// Null for an unknown id.
    /// </summary>
    public SkinFXballData? GetSkinFXBallDataById(uint id) => _skinFXBallDatas.GetValueOrDefault(id);
}
