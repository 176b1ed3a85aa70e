/*
 * Answers questions about the account by joining two sources: Me, the player's live state, and the
 * config tables under Tables or ConfigManager. Some rows go to scripts whole through
 * LuaTool.ObjectToLuaTable, others are cut down to chosen fields by the helpers of Records. Match
 * counts are summed from a role's records by Together at each call. The setters change the account
 * object in memory and send nothing themselves.
 */
using static Courtlark.Client.Records;

namespace Courtlark.Client;

/// <summary>What the hall's screens ask about the account: its roles' records, titles, the career hall, notices and first wins.</summary>
public static partial class LuaHelper
{
    /// <summary>
    /// Tables and Me are properties, not fields, so each use reads the current Instance and no
    /// stale one is held.
    /// </summary>
    static GameSystem Tables => GameSystem.Instance;
    static MainPlayer Me => MainPlayer.Instance;

    public static string ServerCloseTips() => UILogin.Instance?.AnnounceNotice ?? "";

    public static LuaTable? GetLoginPushPopConfig(uint id) => LuaTool.ObjectToLuaTable(Tables.LoginPushPopConfig.GetDataById(id));
    public static void LoadLoginPushPopTexture(uint id, Action<Texture?>? callback) => Tables.LoginPushPopConfig.LoadTexture(id, callback);
    public static void LoadIconTexture(string url, Action<Texture?>? callback) => CDNPushPopFileManager.Instance.LoadTexture(url, callback);

    /// <summary>
    /// Calls DownLoadFile for the url before it goes the way of LoadIconTexture with the same
    /// callback; LoadIconTexture alone leaves out that first step.
    /// </summary>
    public static void LoadIconTextureByUrl(string url, Action<Texture?>? callback)
    {
        CDNPushPopFileManager.Instance.DownLoadFile(url);
        LoadIconTexture(url, callback);
    }

    /// <summary>
    /// Both indexes count from 0. A missing config, row or column gives 0, so a script can't tell
    /// an absent privilege from one whose value is 0.
    /// </summary>
    public static uint GetPrivilegeValue(OperatingActivityConfig? config, int i, int j) =>
        (uint)(config?.privilege_value.ElementAtOrDefault(i)?.value.ElementAtOrDefault(j) ?? 0);

    public static LuaTable GetShowLuaDatas() => CopyOf(Tables.goalShowConfig.GoalShowDatas, Record);

    public static LuaTable? GetHeadIconGoods(uint id) => IconGoods(Tables.GoodsConfigData.GetHeadIconGoods(id));
    public static LuaTable? GetIconHeadGoods(uint id) => IconGoods(Tables.GoodsConfigData.GetIconHeadGoods(id));

    /// <summary>
    /// Logs a missing row for both icon lookups, then still hands the null to ObjectToLuaTable
    /// instead of throwing.
    /// </summary>
    static LuaTable? IconGoods(GoodsAttrConfig? goods)
    {
        if (goods == null)
            Log.Error("【配置问题】配置文件[GoodsAttr]错误或读取错误");
        return LuaTool.ObjectToLuaTable(goods);
    }

    /// <summary>
    /// Reads the values of the Lua table and ignores its keys. For an unknown role nothing happens,
    /// and the tags aren't even converted; otherwise a negative number makes Convert.ToUInt32
    /// throw.
    /// </summary>
    public static void SetRoleGradeTags(uint roleId, LuaTable tags) =>
        Me.GetRoleInfo(roleId)?.grade_awards_flag.Refill(tags.Values.Select(Convert.ToUInt32));

    public static LuaTable? GetRoleTaskConfig(uint taskId) => LuaTool.ObjectToLuaTable(ConfigManager.Instance.GetConfig<RoleTaskConfig>().GetConfig(taskId));
    public static LuaTable? GetRoleGradeConfig(uint index) => LuaTool.ObjectToLuaTable(ConfigManager.Instance.GetConfig<RoleGradeConfig>().GetConfig(index));
    public static LuaTable? GetSuperLeagueConfig(uint id) => LuaTool.ObjectToLuaTable(Tables.superLeagueConfig.GetDataById(id));
    public static LuaTable? GetIdByCurrentDate(long time) => LuaTool.ObjectToLuaTable(Tables.superLeagueConfig.GetIdByCurrentTime(time));
    public static string? GetRegionName(uint id) => Tables.regionConfig.GetNameById(id);
    public static LuaTable? GetExperienceCardData(uint cardId) => LuaTool.ObjectToLuaTable(ConfigManager.Instance.GetConfig<ExperienceRoleConfig>().GetConfig(cardId));
    public static LuaTable? GetRoleShopData(uint roleId) => LuaTool.ObjectToLuaTable(Tables.RoleShopConfig.GetConfig(roleId));

    /// <summary>
    /// With 10 regular, 5 qualifying and 2 clone fight races, LT_ROOM gives 17 and LT_QUALIFYING 5.
    /// The summed types carry only the counters that Together fills, while LT_QUALIFYING hands over
    /// the role's own record. An unknown role gives nil.
    /// </summary>
    public static LuaTable? GetRoleDataByLeagueType(uint roleId, int leagueType) =>
        Me.GetRoleInfo(roleId) is not { } role ? null : LuaTool.ObjectToLuaTable((LeagueType)leagueType switch
        {
            LeagueType.LT_REGULAR or LeagueType.LT_ROOM or LeagueType.LT_CLONEFIGHT or LeagueType.LT_WEEKMATCH or LeagueType.LT_TEMPMATCH
                or LeagueType.LT_MONTHMATCH or LeagueType.LT_MASTER => Together(role.qualifying, role.clone_fight, role.regular),
            LeagueType.LT_QUALIFYING => role.qualifying,
            _ => null,
        });

    public static uint GetRoleShowWinTimes(uint roleId) => ShownRecord(roleId).show_win_times;
    public static uint GetRoleShowRaceTimes(uint roleId) => ShownRecord(roleId).show_race_times;

    /// <summary>
    /// Leaves out the clone fights that GetRoleDataByLeagueType adds, so the two can differ for one
    /// role. An unknown role gets a fresh record, which makes both counters 0.
    /// </summary>
    static GameData ShownRecord(uint roleId) => Me.GetRoleInfo(roleId) is { } role ? Together(role.regular, role.qualifying) : new();

    /// <summary>
    /// Sums into a new record, so the role's own ones stay unchanged. A null record counts as 0,
    /// and fields other than the two counters keep their defaults.
    /// </summary>
    static GameData Together(params ReadOnlySpan<GameData?> records)
    {
        GameData sum = new();
        foreach (var record in records)
        {
            sum.show_race_times += record?.show_race_times ?? 0;
            sum.show_win_times += record?.show_win_times ?? 0;
        }
        return sum;
    }

    public static LuaTable GetSilentInfo() => Record(new { duration = Me.SilentTime, silentStart = Me.SilentStart, reason = CommonFunction.GetConstString("ACCOUNT_SILENT") });
    /// <summary>
    /// Moves only the start; the duration that GetSilentInfo reports comes from SilentTime and
    /// stays as it was.
    /// </summary>
    public static void ResetSilent(uint time) => Me.SilentStart = time;

    public static LuaTable GetFirstBoxWin(uint winCount) => FirstBoxWinConfig.GetFirstBoxWinDataConfig(winCount);
    public static LuaTable? GetFirstWinEffect(uint goodsId, uint amount) => FirstBoxWinConfig.GetFirstWinEffectConfig(goodsId, amount);
    public static LuaTable? GetNewSeasonStatsInfo() => LuaTool.ObjectToLuaTable(Me.NewSeasonStatsInfo);

    public static LuaTable GetTitleConfig() => RecordsBy(Tables.TitleItemConfig.TitleItems, title => title.id, TitleFields);

    public static LuaTable? GetTitleById(uint id) => RecordOf(Reported(Tables.TitleItemConfig.TitleItems.Find(title => title.id == id), id), TitleFields);

    /// <summary>
    /// The argument goes to GetTitleITemByValue as the value to look for, not to a search by
    /// title.id. The record has the fields of TitleFields and the two unlock ones besides.
    /// </summary>
    public static LuaTable? GetTitleByValue(uint id) => RecordOf(Reported(Tables.TitleItemConfig.GetTitleITemByValue(id), id), title =>
        new { title.id, title.name, title.effect, title.image, title.getWay, title.unlock_condition, title.unlock_value, title.attrsAdd, title.isShow });

    static object TitleFields(TitleItem title) => new { title.id, title.name, title.effect, title.image, title.getWay, title.attrsAdd, title.isShow };

    /// <summary>
    /// Returns the title unchanged, so that it can stand between a lookup and RecordOf; its only
    /// effect is the log entry for a missing title.
    /// </summary>
    static TitleItem? Reported(TitleItem? title, uint id)
    {
        if (title == null)
            Log.Error($"not find title of id:{id}");
        return title;
    }

    public static LuaTable GetRanksConfig() => RecordOrEmpty(Tables.ranksConfig.GetConfig(), row =>
        new { row.change_cost, row.create_cost, row.create_present, row.exchange_period, row.frame, row.icon, row.invite_mail, row.max_num, row.vote_period });

    public static LuaTable GetRanksGoods(uint id) => RecordOrEmpty(Tables.ranksConfig.GetRanksGoodsConfig(id), row => new { row.id, row.type, row.icon, row.des });

    /// <summary>
    /// Nil means that the account holds no hall list yet, which differs from an empty list.
    /// </summary>
    public static LuaTable? GetCareerThory() => Me.roleHall is { } halls ? ListOf(halls, hall => new { hall.position, id = ListOf(hall.id) }) : null;

    /// <param name="index">The slot, from 1.</param>
    public static void SetCareerThory(uint position, uint id, int index)
    {
        // Treats all halls with this position alike. If there is none, or no hall list at all, the
        // loop doesn't run and nothing is logged.
        foreach (var hall in Me.roleHall?.FindAll(hall => hall.position == position) ?? [])
        {
            Log.Info($"--SetCareerThory--position:{position}, id:{id}, index:{index}, list[i].id.Count:{hall.id.Count}");
            // Scripts count slots from 1 and the list from 0, so index 1 writes id[0]. With 3
            // slots, 0 and 4 are logged and change nothing: the list is never extended here.
            if (index >= 1 && index <= hall.id.Count)
                hall.id[index - 1] = id;
            else
                Log.Error($"SetCareerThory: position {position} has no slot {index}");
        }
    }

    public static LuaTable? GetRoleHallByID(uint id) =>
        RecordOf(Tables.careerThoryConfig.GetRoleHallById(id), row => new { row.id, row.add_attr, row.add_times, row.add_talent });

    public static LuaTable? GetRoleHallConsumeByID(uint id) => RecordOf(Tables.careerThoryConfig.GetRoleHallConsumeById(id), row => new { row.id, row.value });

    /// <summary>
    /// Gives the same two fields as GetRoleHallConsumeByID, but as a numbered list, so a script
    /// must read the id from the record and not from its position.
    /// </summary>
    public static LuaTable GetRoleHallConsumeConfig() => ListOf(Tables.careerThoryConfig.GetRoleHallConsumeConfig().Values, row =>
    {
        Log.Info("--GetRoleHallConsumeConfig---");
        return new { row.id, row.value };
    });
}
