namespace Courtlark.Match;

/// <summary>An outfit with a part that folds in while somebody is near and comes out otherwise.</summary>
public sealed class FashionControlData
{
    public uint fashionID;
    public uint partID;
    public string? collectAnimationName;
    public string? collectAnimationIdl;
    public string? releaseAnimationName;
    public string? releaseAnimationIdl;
    public uint conditionID;
    public uint conditionValue;
}

public sealed class FashionControlConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, FashionControlData> addFashionControlDic = [];

    public FashionControlData? GetFashionControlConfigByFashionID(uint fahsionid)
    {
        CheckState();
        return addFashionControlDic.Find(fahsionid);
    }
}
