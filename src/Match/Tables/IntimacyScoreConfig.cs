namespace Courtlark.Match;

public sealed class IntimacyScoreData
{
    public uint ID;
    public string? pitPath;
    public List<int> first_awards = [];
    public uint base_awards;
    public uint bigAward;
    public uint showAward;
    public uint addLuck;
}

public sealed class IntimacyScoreConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, List<IntimacyScoreData>> IntimacyScoreDic = [];

    public IntimacyScoreData? GetIntimacyScoreData(uint id)
    {
        CheckState();
        return IntimacyScoreDic.Find(id)?[0];
    }
}
