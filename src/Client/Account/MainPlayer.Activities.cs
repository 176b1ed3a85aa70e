/*
 * Keeps the account's timed activities and hands some of them to the scripts as Lua tables.
 * TakeActivities fills the state from the account's records; after that, packs and setters change
 * single entries. The activity lists are the records' own, not copies, so a change made here is
 * seen there too. An id that matches no activity makes the condition and state setters do nothing.
 */
using static Courtlark.Client.Records;

namespace Courtlark.Client;

/// <summary>The signed-in account: activities that the platform opens for a time.</summary>
public sealed partial class MainPlayer
{
    public List<OperatingActivityInfo> activeList = [];
    public List<FineOperatingActivityData> fineActiveList = [];
    /// <summary>
    /// Null until the first pack arrives. An entry becomes null when its gift pack is gone, so
    /// whoever reads the list must skip the gaps, as GetGiftPackInfo does with OfType.
    /// </summary>
    public List<GiftPackActivityInfo?>? gift_pack_info;
    public BirthdayActivityInfo? BirthdayInfo;
    public CustomActivityInfo? CustomActivityInfo;
    public WheelActivityNewly? WheelActivityNewlyData;
    public UpdateWalkThroughLikeAwardInfo? walkThroughAwardInfo;

    public readonly TBindableProperty<LuckyCatConfig> m_LuckyCatConfig = new();
    public readonly TBindableProperty<LuckyCatActivityInfo> m_LuckyCatInfos = new();

    public uint _shareActivityID;
    public uint _shareActivityStatus;

    public LuaTable? _battlePassTable;
    public uint _championPointCoin;
    public uint _championScore;

    public TBindableProperty<LuckyCatConfig> LuckyCatCfg => m_LuckyCatConfig;
    public TBindableProperty<LuckyCatActivityInfo> LuckyCatInfos => m_LuckyCatInfos;
    public uint ShareActivityID { get => _shareActivityID; set => Set(ref _shareActivityID, value, DataType.SHARE_ACTIVITY_ID); }
    public uint ShareActivityStatus { get => _shareActivityStatus; set => Set(ref _shareActivityStatus, value, DataType.SHARE_ACTIVITY_STATUS); }
    public LuaTable? BattlePassTable { get => _battlePassTable; set => _battlePassTable = value; }
    public uint ChampionPointCoin { get => _championPointCoin; set => Set(ref _championPointCoin, value, DataType.BATTLE_PASS_POINT); }
    public uint ChampionScore { get => _championScore; set => Set(ref _championScore, value, DataType.BATTLE_PASS_SCORE); }

    public OperatingActivityInfo? GetConditionInfoById(uint id) => activeList.Find(activity => activity.activity_id == id);

    /// <summary>
    /// The position counts from 0 in the activity's progress list. A position outside the list
    /// finds null, and the assignment is then skipped.
    /// </summary>
    public void SetConditionState(uint id, int position, uint state) =>
        GetConditionInfoById(id)?.progress.ElementAtOrDefault(position)?.state = state;

    public void SetActiveState(uint id, uint state) => GetConditionInfoById(id)?.state = state;

    /// <summary>
    /// The result id alone is the key: a second call with result 7 but another event replaces what
    /// is held for 7, start time and count included.
    /// </summary>
    public void AddFineOperation(uint eventId, uint resultId, uint startTime, uint count)
    {
        var result = new FineOperatingActivityData { event_id = eventId, event_result_id = resultId, start_time = startTime, count = count };
        if (fineActiveList.Exists(IsSame))
            fineActiveList.ReplaceEvery(result, IsSame);
        else
            fineActiveList.Add(result);

        bool IsSame(FineOperatingActivityData held) => held.event_result_id == resultId;
    }

    public LuaTable? GetFineOperation(uint id) => RecordOf(fineActiveList.Find(result => result.event_result_id == id), FineOperationFields);
    public LuaTable GetFineOperationList() => RecordsBy(fineActiveList, result => result.event_result_id, FineOperationFields);
    /// <summary>
    /// Shared by the single lookup and the list, so that scripts get the same four fields from
    /// both.
    /// </summary>
    static object FineOperationFields(FineOperatingActivityData result) => new { result.event_id, result.event_result_id, result.start_time, result.count };

    /// <summary>
    /// Removal blanks an entry instead of taking it out: removing id 5 from [4, 5, 6] leaves [4,
    /// null, 6]. The other places stay put while the loop runs, and a blank matches no later id.
    /// </summary>
    public void HandlePackGift(Pack pack)
    {
        const uint ADDED = 1, CHANGED = 2, GONE = 3;
        var message = pack.Deserialize<NotifyGiftPackActivity>();
        // Made on the first pack of any type, so from then on GetGiftPackInfo gives a table, if
        // perhaps an empty one, and no longer null.
        var held = gift_pack_info ??= [];
        if (message.type == ADDED)
            held.AddRange(message.infos);
        else if (message.type is CHANGED or GONE)
            foreach (var activity in message.infos)
                for (var i = 0; i < held.Count; i++)
                    if (held[i]?.id == activity.id)
                        held[i] = message.type == CHANGED ? activity : null;
        Tell("FineOperatingActivity.refreshPackGift", 0);
    }

    /// <summary>The conditions count from 0, unlike all other lists here.</summary>
    public LuaTable? GetGiftPackInfo() => gift_pack_info == null ? null : RecordsBy(gift_pack_info.OfType<GiftPackActivityInfo>(), pack => pack.id, pack => new
    {
        pack.id, pack.state, pack.desc,
        progress = ListOf(pack.progress.Select(goal => Record(new { goal.condition_need, goal.condition_cur, goal.state, goal.awardpack_id, goal.icon })), first: 0),
    });

    public void SetLuckyCatConfig(Pack pack) => m_LuckyCatConfig.Value = pack.Deserialize<PushLuckyCatActivityConfig>().config;
    public void UpdateLuckyCatInfo(Pack pack) => m_LuckyCatInfos.Value = pack.Deserialize<UpdateLuckyCatActivityInfo>().info;

    void TakeActivities(PlayerInfo info, ExtraInfo extra, ExtraSimpleInfo simple, ExtraComplexInfo complex)
    {
        // A missing op_activity is created inside the record itself, so that activeList still
        // belongs to it.
        activeList = (info.op_activity ??= new()).info;
        fineActiveList = complex.fine_op_activity;
        BirthdayInfo = extra.birthday_activity_info;
        CustomActivityInfo = complex.custom_activity_info;
        WheelActivityNewlyData = simple.wheel_activity_newly;
        // Goes through the property, not the field, so that Set handles it with its data type as
        // it does later changes.
        ChampionScore = simple.battle_pass_score;
        // Without a share activity both values stay as they were, whereas the assignments above
        // overwrite theirs unconditionally.
        if (info.share_activity is { } share)
            (ShareActivityID, ShareActivityStatus) = (share.id, (uint)share.status);
    }
}
