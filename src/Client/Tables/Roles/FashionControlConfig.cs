namespace Courtlark.Client;

/// <summary>A row of FashionControl: an outfit with a part that folds in while somebody is near and comes out otherwise.</summary>
public sealed class FashionControlData
{
    public uint fashionID;
    public uint partID;
    public string collectAnimationName = "";
    public string collectAnimationIdl = "";
    public string releaseAnimationName = "";
    public string releaseAnimationIdl = "";
    public uint conditionID;
    public uint conditionValue;
}

/// <summary>The outfits with parts that fold in and come out during a match.</summary>
public sealed class FashionControlConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, FashionControlData> addFashionControlDic = [];

    public FashionControlConfig() => RegisterTable("FashionControl", row => addFashionControlDic[row.UInt("fashion_id")] = new()
    {
        fashionID = row.UInt("fashion_id"),
        partID = row.UInt("part_id"),
        collectAnimationName = row.Text("collect_anim"),
        collectAnimationIdl = row.Text("collect_idel"),
        releaseAnimationName = row.Text("release_anim"),
        releaseAnimationIdl = row.Text("release_idel"),
        conditionID = row.UInt("condition_id"),
        conditionValue = row.UInt("condition_value"),
    }, TableOptions.MayBeEmpty);

    public FashionControlData? GetFashionControlConfigByFashionID(uint fahsionid)
    {
        CheckState();
        return addFashionControlDic.Find(fahsionid);
    }
}
