namespace Courtlark.Client;

/// <summary>What the platform tells the account while the player is signed in. Most of it goes on to the scripts.</summary>
public sealed partial class MainPlayer
{
    static void Tell(string function, object argument) => LuaScriptMgr.Instance?.CallLuaFunction(function, argument);

    public void SetLuckyCatConfig(Pack pack) => m_LuckyCatConfig.Value = pack.Deserialize<PushLuckyCatActivityConfig>().config;

    public void UpdateLuckyCatInfo(Pack pack) => m_LuckyCatInfos.Value = pack.Deserialize<UpdateLuckyCatActivityInfo>().info;

    public void UpdateOrderInfo(Pack pack) => m_OrderInfo.Value = pack.Deserialize<PushMaterialObjectGoodsInfo>().infos;

    public void UpdateMaterialObjectGoodsInfo(Pack pack)
    {
        var order = pack.Deserialize<UpdateMaterialObjectGoodsInfo>().info;
        var orders = m_OrderInfo.Value ?? [];
        var index = orders.FindIndex(other => other.id == order?.id);
        if (index < 0)
            return;
        orders[index] = order!;
        m_OrderInfo.SetDirty();
    }

    public void HandleCorpsWeekAwardsUpdateID(Pack pack)
    {
        foreach (var role in pack.Deserialize<CorpsWeekAwardsUpdate>().roles)
            SetRoleInfoTime(role);
    }

    public void HandleGetDrillInfoRespID(Pack pack)
    {
        var answer = pack.Deserialize<GetDrillInfoResp>();
        drill_Info = answer.drill_info;
        drill_point = answer.plus_drill_point;
        Tell("Drill.GetDrillInfoResp", 0);
    }

    public void HandleAddPropLevelRespID(Pack pack)
    {
        var answer = pack.Deserialize<AddPropLevelResp>();
        if (answer.result == 0)
        {
            if (GetVocation(answer.vocation_index) is { } vocation && At(vocation.class_info, vocation.cur_class)?.prop_value is { } levels
                && answer.prop_index - 1 < levels.Count)
                levels[(int)answer.prop_index - 1] = answer.prop_level;
            drill_point = answer.plus_drill_point;
        }
        Tell("Drill.AddPropLevelResp", answer.result);
    }

    public void HandleAddClassRespID(Pack pack)
    {
        var answer = pack.Deserialize<AddClassResp>();
        if (answer.result == 0)
        {
            GetVocation(answer.vocation_index)?.cur_class = answer.cur_class;
            drill_point = answer.plus_drill_point;
        }
        Tell("Drill.AddClassResp", answer.result);
    }

    public void HandleResetDrillPointRespID(Pack pack)
    {
        var answer = pack.Deserialize<ResetDrillPointResp>();
        if (answer.result == 0)
        {
            if (GetVocation(answer.vocation_index) is { } vocation)
            {
                vocation.cur_class = 1;
                foreach (var level in vocation.class_info)
                    for (var i = 0; i < level.prop_value.Count; i++)
                        level.prop_value[i] = 0;
            }
            drill_point = answer.plus_drill_point;
        }
        Tell("Drill.ResetDrillPointResp", answer.result);
    }

    VocationList? GetVocation(uint number) => At(drill_Info?.vocation_list, number);

    /// <summary>Servers count from 1.</summary>
    static T? At<T>(List<T>? list, uint number) where T : class => list != null && number - 1 < list.Count ? list[(int)number - 1] : null;

    public void HandleUpdataTroopsData(Pack pack)
    {
        troopsdata = pack.Deserialize<UpdateTroopsInfo>().data;
        Tell("RanksExData.UpdateTroopsInfo", 0);
    }

    public void HandleMasterMatchConfig(Pack pack)
    {
        mastermatchinfo = pack.Deserialize<NotifyMasterMatchConfig>().info;
        Tell("WeekMatchMgr.HandlerNotifyMasterMatchConfig", 0);
    }

    /// <summary>How a promotion match has ended.</summary>
    public void HandleUpdataPromotion(Pack pack)
    {
        var answer = pack.Deserialize<ExitGameResp>();
        if ((ErrorID)answer.result is ErrorID.SUCCESS or ErrorID.MATCH_LOSE)
        {
            promoted_info = answer.promoted_info;
            Tell("Promotion.SetLastResult", answer.last_result);
        }
        Tell("Promotion.SetPromotionMatchByMatchType", answer.match_type);
    }

    /// <summary>The player takes part in a promotion series.</summary>
    public void PromotedApplyResp(Pack pack)
    {
        var answer = pack.Deserialize<PromotedApplyResp>();
        if (answer.result == 0)
        {
            var type = (uint)answer.match_type;
            promoted_info ??= [];
            if (!promoted_info.Exists(series => series.match_type == type)
                && ConfigManager.Instance.TryGetConfig<PromotionConfig>(out var table)
                && table.promotionMatchDic.Values.FirstOrDefault(match => match.match_type == type) is { } found)
                promoted_info.Add(new() { state = 1, match_type = type, promoted_id = found.id });
            promoted_join_times = answer.promoted_join_times;
        }
        Tell("Promotion.PromotedApplyResp", answer.result);
    }

    public void HandlePackGift(Pack pack)
    {
        const uint ADDED = 1, CHANGED = 2, GONE = 3;
        var message = pack.Deserialize<NotifyGiftPackActivity>();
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

    public void UpdateSignInfo(Pack pack)
    {
        const uint RECHARGE = 3;
        var message = pack.Deserialize<UpdateSignInfo>();
        if ((uint)message.type == RECHARGE)
            rechargeSignInfo = message.info;
        else
            signInfo = message.info;
    }

    /// <summary>Asks how the last season went, if that is still to be shown.</summary>
    public void InitPassQualifyingNewerSeason()
    {
        QualifyingNewerBegin = QualifyingNewerInfo?.show_last_season is not (null or 0 or 2);
        if (!QualifyingNewerBegin || GameSystem.Instance.mNetworkManager is not { } links)
            return;
        links.m_platMsgHandler.RegisterHandler(MsgID.QualifyingNewerSeasonStatsRespID, OnQueryLastSeasonResp);
        links.m_platConn?.SendPack(0, new QualifyingNewerSeasonStatsReq(), MsgID.QualifyingNewerSeasonStatsReqID);
    }

    void OnQueryLastSeasonResp(Pack pack)
    {
        NewSeasonStatsInfo = pack.Deserialize<QualifyingNewerSeasonStatsResp>().season_stats;
        GameSystem.Instance.mNetworkManager?.m_platMsgHandler.UnregisterHandler(MsgID.QualifyingNewerSeasonStatsRespID, OnQueryLastSeasonResp);
    }

    public void InitSkillActivatedInfo(SkillActivatedInfo record) =>
        LuaScriptMgr.Instance?.CallRequired("SGInfoCtrl.InitActivatedInfo", Codec.Encode(record));

    /// <summary>What friends write is counted only while a match keeps the player from reading it.</summary>
    public void OnRecieveChatMsg(ChatBroadcast message)
    {
        if (message.type == (uint)ChatChannelType.CCT_PRIVATE)
        {
            FriendChatMsgNum++;
            OnFriendChatMsgNumChange?.Invoke(FriendChatMsgNum);
        }
        if (!GameSystemSateManager.IsInGame)
            FriendChatMsgNum = 0;
    }

    public void OnGameSystemSateChange(GameSystemSateManager.GameSystemSate before, GameSystemSateManager.GameSystemSate now)
    {
        if (!GameSystemSateManager.IsInGame)
            FriendChatMsgNum = 0;
    }

    /// <summary>Does nothing; scripts call it.</summary>
    public void OnSystemStateChange() { }

    public void RemoveWorldMsgList(string account) => WorldChatList.RemoveAll(message => message.info?.acc_id == account);

    /// <summary>No screen hears of the account any more. What is left of it goes when the next one is taken in.</summary>
    public void OnLogout()
    {
        Log.Info("MainPlayer Logout");
        Level = 1;
        WorldChatList.Clear();
        ChatWordsNum.Clear();
        onNewChatMessage = onFriendChatMessage = OnTeamChatMessage = OnRoomChatMessage = null;
        TeamChatMessage = FriendChatMessage = RoomChatMessage = null;
        cachedOnDataChanged.Clear();
        onDataChanged = null;
    }
}
