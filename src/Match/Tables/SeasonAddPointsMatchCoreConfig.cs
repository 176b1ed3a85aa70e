namespace Courtlark.Match;

/// <summary>A row of SeasonAddAwards: an award for points of the season.</summary>
public sealed class SeasonAddAwardsData
{
    public uint id;
    public uint awardId;
    public uint pointNeed;
    public uint awardPackId;
}

/// <summary>A row of SeasonAddAwardsTime: a season, and its awards.</summary>
public sealed class SeasonAddAwardsTimeData
{
    public uint seasonId;
    public string? name;
    public long startTime;
    public long endTime;
    public uint awardId;
    public string image = "";
}

/// <summary>A row of SeasonAddLimit: a challenge on the season's board.</summary>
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

/// <summary>A row of SeasonAddAttribute: a node on the board of a career, and what it adds to the roles of that position.</summary>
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

/// <summary>A row of SeasonAddGeneral: what a career gains once enough of its nodes are free.</summary>
public sealed class SeasonAddGeneralData
{
    public uint id;
    public uint careerId;
    public uint unlockNum;
    /// <summary>Attribute ids and values as "id_value|id_value".</summary>
    public string generalAttr = "";
}

/// <summary>The season's boards, one for each career, that is, position. Their free nodes count for a role's attributes.</summary>
public sealed class SeasonAddPointsMatchCoreConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, SeasonAddAwardsData> SeasonAddAwardsDatas = [];
    public readonly OrderedDictionary<uint, SeasonAddAwardsTimeData> SeasonAddAwardsTimeDatas = [];
    public readonly OrderedDictionary<uint, SeasonAddChallengeData> SeasonAddChallengeDatas = [];
    public readonly OrderedDictionary<uint, SeasonAddAttributeData> SeasonAddAttributeDatas = [];
    public readonly OrderedDictionary<uint, SeasonAddGeneralData> SeasonAddGeneralDatas = [];

    public SeasonAddPointsMatchCoreConfig()
    {
        Register("SeasonAddAwards", row => SeasonAddAwardsDatas[row.UInt("id")] = new()
        {
            id = row.UInt("id"),
            awardId = row.UInt("award_id"),
            pointNeed = row.UInt("point_need"),
            awardPackId = row.UInt("awardpack_id"),
        });
        Register("SeasonAddAwardsTime", row => SeasonAddAwardsTimeDatas[row.UInt("season_id")] = new()
        {
            seasonId = row.UInt("season_id"),
            name = row.TextOrNull("name"),
            startTime = row.Time("start_time"),
            endTime = row.Time("end_time"),
            image = row.Text("image"),
        });
        Register("SeasonAddLimit", row => SeasonAddChallengeDatas[row.UInt("id")] = new()
        {
            id = row.UInt("id"),
            name = row.TextOrNull("name"),
            nodeType = row.UInt("node_type"),
            iconMap = row.TextOrNull("icon_map"),
            iconTitle = row.TextOrNull("icon_title"),
            nodeDisc = row.TextOrNull("node_disc"),
            unLockTask = row.UInt("unlock_task"),
            taskAwardId = row.UInt("task_award_id"),
            unLockStore = row.UInt("unlock_store"),
            unLockPrice = row.TextOrNull("unlock_price"),
            posX = row.UInt("pos_x"),
            posY = row.UInt("pos_y"),
        });
        Register("SeasonAddAttribute", row => SeasonAddAttributeDatas[row.UInt("id")] = new()
        {
            id = row.UInt("id"),
            careerId = row.UInt("career_id"),
            nodeType = row.UInt("node_type"),
            icon = row.TextOrNull("icon"),
            attr = row.Text("attr"),
            scream = row.UInt("scream"),
            skillId = row.UInt("skill_id"),
            unlockPrice = row.TextOrNull("unlock_price"),
            nodeTitle = row.TextOrNull("node_title"),
            nodeDisc = row.TextOrNull("node_disc"),
            preNode = row.TextOrNull("pre_node"),
            posX = row.UInt("pos_x"),
            posY = row.UInt("pos_y"),
        });
        Register("SeasonAddGeneral", row => SeasonAddGeneralDatas[row.UInt("id")] = new()
        {
            id = row.UInt("id"),
            careerId = row.UInt("career_id"),
            unlockNum = row.UInt("unlock_num"),
            generalAttr = row.Text("general_attr"),
        });

        void Register(string file, Action<TableRow> read) => RegisterTable(file, read, TableOptions.LineFeeds | TableOptions.MayBeEmpty);
    }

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
        List<CompetitionAttribute> general)
    {
        var total = new OrderedDictionary<uint, uint>();
        foreach (var node in SeasonAddAttributeDatas.Values)
            if (node.careerId == career_id && node.attr != "" && free_nodes.Contains(node.id))
                AddBonus(total, node.attr);

        var tiers = new OrderedDictionary<uint, SeasonAddGeneralData>();
        foreach (var record in general)
            foreach (var tier in SeasonAddGeneralDatas.Values)
                if (tier.careerId == record.career_id && tier.unlockNum <= record.free_nodes.Count)
                    tiers[tier.careerId] = tier;
        foreach (var tier in tiers.Values)
            foreach (var bonus in tier.generalAttr.Split('|'))
                AddBonus(total, bonus);
        return total;
    }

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

    static void AddBonus(OrderedDictionary<uint, uint> total, string bonus)
    {
        if (bonus.Split('_') is [var attr, var value, ..] && uint.TryParse(attr, out var id) && uint.TryParse(value, out var added))
            total.AddTo(id, added);
        else
            Debug.LogErrorFormat("[SeasonAdd] \"{0}\" is no attribute and value", bonus);
    }

    static OrderedDictionary<uint, TRow>? Whole<TRow>(OrderedDictionary<uint, TRow> rows, string label)
    {
        Debug.Log(label + rows.Count);
        if (rows.Count > 0)
            return rows;
        Debug.LogError("【配置问题】配置文件");
        return null;
    }
}
