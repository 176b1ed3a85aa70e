/*
 * Turns the VIP, recharge and privilege tables into dictionaries and works out the VIP level from
 * experience. A level holds only the ids of its privileges and weekly award; GetExclusive and
 * GetWeeklyAward resolve them when called, so readers need no other table to be loaded first. The
 * rows of VipPrivilege must come in ascending order of level and consume, because GetVipLevel
 * walks them in that order.
 */
namespace Courtlark.Client;

/// <summary>A row of VipPrivilege: a VIP level, and what it gives.</summary>
public sealed class VipData
{
    /// <summary>The VIP experience at which the level is reached.</summary>
    public uint consume;
    public uint mail_id;
    public uint ori_gift_price;
    public uint gift_price;
    public uint gift;
    public uint append_sign;
    public uint weeklyAward;
    public List<uint> vipExclusives = [];
}

/// <summary>A row of Recharge: a recharge product, and the diamonds that it gives.</summary>
public sealed class Recharge
{
    public uint id;
    public string? name;
    public uint recharge;
    public uint diamond;
    public uint ext_diamond;
    public string? first_intro;
    public string? intro;
    public uint recommend;
    public string? icon;
    public string? des;
    public string? ios_pid;
    public int r_life;
    public int directPurchaseID;
}

/// <summary>A row of VipExclusive: a privilege of VIP levels.</summary>
public sealed class VipExclusive
{
    public uint priv_id;
    public string? desc;
    public string? icon;
}

/// <summary>A VIP record of which scripts know only the name.</summary>
public sealed class VipState;

/// <summary>The VIP levels, which must run from 0 without gaps, their privileges, and the recharge products.</summary>
public sealed class VipPrivilegeConfig : ConfigBase
{
    const TableOptions OPTIONS = TableOptions.LineFeeds | TableOptions.MayBeEmpty;

    public OrderedDictionary<uint, VipData> Vipdatas = [];
    public OrderedDictionary<uint, Recharge> recharges = [];
    public OrderedDictionary<uint, VipExclusive> vipExclusives = [];
    /// <summary>
    /// Highest level read so far; ReadLevel can raise it but not lower it.
    /// </summary>
    public uint maxVip;

    public VipPrivilegeConfig()
    {
        RegisterTable("VipPrivilege", ReadLevel, OPTIONS);
        RegisterTable("Recharge", ReadRecharge, OPTIONS);
        RegisterTable("VipExclusive", ReadExclusive, OPTIONS);
    }

    void ReadLevel(TableRow row)
    {
        var level = row.UInt("level");
        var vip = new VipData
        {
            consume = row.UInt("consume"),
            mail_id = row.UInt("mail_id"),
            ori_gift_price = row.UInt("ori_gift_price"),
            gift_price = row.UInt("gift_price"),
            gift = row.UInt("gift"),
            append_sign = row.UInt("append_sign"),
            weeklyAward = row.UInt("weeklyAward"),
        };
        // Gathers ids from the columns whose title contains "unlock", in column order. Cells "3&5"
        // and "5" give 3 and 5, and the second 5 is logged and dropped.
        foreach (var id in row.Cells.Where(cell => cell.Title.Contains("unlock")).SelectMany(cell => row.ToUInts(cell.Text, '&')))
            if (vip.vipExclusives.Contains(id))
                Log.Error($"特权配置在等级 {level} 存在重复的专属ID：{id}");
            else
                vip.vipExclusives.Add(id);
        Vipdatas[level] = vip;
        maxVip = Math.Max(maxVip, level);
    }

    void ReadRecharge(TableRow row) => recharges.TryAdd(row.UInt("id"), new()
    {
        id = row.UInt("id"),
        name = row.TextOrNull("name"),
        recharge = row.UInt("recharge"),
        diamond = row.UInt("diamond"),
        ext_diamond = row.UInt("ext_diamond"),
        first_intro = row.TextOrNull("first_intro"),
        intro = row.TextOrNull("intro"),
        recommend = row.UInt("recommend"),
        icon = row.TextOrNull("icon"),
        des = row.TextOrNull("des"),
        ios_pid = row.TextOrNull("ios_pid"),
        r_life = row.Int("r_life"),
        directPurchaseID = row.Int("direct_purchase_id"),
    });

    void ReadExclusive(TableRow row)
    {
        var privilege = new VipExclusive { priv_id = row.UInt("priv_id") };
        // Titles are matched by a part of the name, so a later column that also contains "desc" or
        // "icon" overwrites the earlier text. A title with both words counts as desc.
        foreach (var (title, text) in row.Cells)
            if (title.Contains("desc"))
                privilege.desc = text;
            else if (title.Contains("icon"))
                privilege.icon = text;
        vipExclusives.TryAdd(privilege.priv_id, privilege);
    }

    public VipData? GetVipData(uint level) => Checked(Vipdatas).Find(level);

    /// <summary>
    /// With consume 0, 100 and 500 for levels 0, 1 and 2, an experience of 250 passes the first
    /// two, stops at 500 and gives 1. If nothing passes, the default pair's key gives 0.
    /// </summary>
    public uint GetVipLevel(uint experience) => Checked(Vipdatas).TakeWhile(level => level.Value.consume <= experience).LastOrDefault().Key;

    public uint GetAppendSignTimes(uint level) => GetVipData(level)?.append_sign ?? 0;

    /// <summary>
    /// OfType drops the nulls of ids that have no row in VipExclusive, so the table may be shorter
    /// than the level's list. An unknown level gives null.
    /// </summary>
    public LuaTable? GetExclusive(uint level) =>
        Vipdatas.Find(level) is { } vip ? LuaTool.toLuaToTable(vip.vipExclusives.Select(id => vipExclusives.Find(id)).OfType<VipExclusive>().ToList()) : null;

    /// <summary>
    /// Needs GameSystem.Instance and its AwardPackConfigData to be in place when the level exists.
    /// </summary>
    public vesk.proto.config.AwardPackConfig? GetWeeklyAward(uint level) =>
        Vipdatas.Find(level) is { } vip ? GameSystem.Instance.AwardPackConfigData.GetAwardPackByID(vip.weeklyAward) : null;
}
