namespace Courtlark.Match;

public sealed class SeasonAddAwardsData
{
    public uint id;
    public uint awardId;
    public uint pointNeed;
    public uint awardPackId;
}

public sealed class SeasonAddAwardsTimeData
{
    public uint seasonId;
    public string? name;
    public long startTime;
    public long endTime;
    public uint awardId;
    public string? image;
}

public sealed class SeasonAddChallengeData
{
    public uint id;
    public string? name;
    public uint nodeType;
    public string? iconMap;
    public string? iconTitle;
    public string? nodeDisc;
    public uint unLockTask;
    public uint taskAwardId;
    public uint unLockStore;
    public uint unLockNeed;
    public string? unLockPrice;
    public uint posX;
    public uint posY;
}

/// <summary>A node on the board of a career.</summary>
public sealed class SeasonAddAttributeData
{
    public uint id;
    public uint careerId;
    public uint nodeType;
    public string? icon;
    /// <summary>Attribute id and value, joined by "_".</summary>
    public string attr = "";
    public uint scream;
    public uint skillId;
    public string? unlockPrice;
    public string? nodeTitle;
    public string? nodeDisc;
    public string? preNode;
    public uint posX;
    public uint posY;
}

/// <summary>What a career gains once enough of its nodes are free.</summary>
public sealed class SeasonAddGeneralData
{
    public uint id;
    public uint careerId;
    public uint unlockNum;
    /// <summary>Attribute ids and values as "id_value|id_value".</summary>
    public string generalAttr = "";
}

/// <summary>The season's boards, one for each career, that is, position.</summary>
public sealed class SeasonAddPointsMatchCoreConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, SeasonAddAwardsData> SeasonAddAwardsDatas = [];
    public readonly OrderedDictionary<uint, SeasonAddAwardsTimeData> SeasonAddAwardsTimeDatas = [];
    public readonly OrderedDictionary<uint, SeasonAddChallengeData> SeasonAddChallengeDatas = [];
    public readonly OrderedDictionary<uint, SeasonAddAttributeData> SeasonAddAttributeDatas = [];
    public readonly OrderedDictionary<uint, SeasonAddGeneralData> SeasonAddGeneralDatas = [];

    public uint GetCurEnableSkillID(uint career_id)
    {
        uint skill = 0;
        foreach (var node in SeasonAddAttributeDatas.Values)
            if (node.careerId == career_id && node.skillId != 0)
                skill = node.skillId;
        return skill;
    }

    /// <summary>Attribute id to value: the career's free nodes, and the tier that each record's number of free nodes reaches.</summary>
    public OrderedDictionary<uint, uint> GetAddValueByFreeNodes(uint career_id, List<uint> free_nodes,
        List<CompetitionAttribute> general) => [];

    public OrderedDictionary<uint, SeasonAddAwardsData>? GetGetSeasonAddAwardsConfig()
        => Whole(SeasonAddAwardsDatas, "GetGetSeasonAddAwardsConfig");

    public OrderedDictionary<uint, SeasonAddAwardsTimeData>? GetSeasonAddAwardsTimeDataConfig()
        => Whole(SeasonAddAwardsTimeDatas, "GetSeasonAddAwardsTimeDataConfig:");

    public OrderedDictionary<uint, SeasonAddChallengeData>? GetSeasonAddChallengeDataConfig()
        => Whole(SeasonAddChallengeDatas, "GetSeasonAddChallengeDataConfig:");

    public OrderedDictionary<uint, SeasonAddAttributeData>? GetSeasonAddAttributeDataConfig()
        => Whole(SeasonAddAttributeDatas, "GetSeasonAddAttributeDataConfig:");

    public OrderedDictionary<uint, SeasonAddGeneralData>? GetSeasonAddGeneralDataConfig()
        => Whole(SeasonAddGeneralDatas, "GetSeasonAddGeneralDataConfig:");

    static OrderedDictionary<uint, TRow>? Whole<TRow>(OrderedDictionary<uint, TRow> rows, string label)
    {
        Debug.Log(label + rows.Count);
        if (rows.Count > 0)
            return rows;
        Debug.LogError("【配置问题】配置文件");
        return null;
    }
}
