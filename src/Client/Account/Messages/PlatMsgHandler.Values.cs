using static Courtlark.Client.LuaTool;

namespace Courtlark.Client;

/// <summary>Numbers and records of the account that the server has changed.</summary>
public sealed partial class PlatMsgHandler
{
    static MainPlayer Account => MainPlayer.Instance;

    static readonly Dictionary<DataType, Action<uint>> values = new()
    {
        [DataType.DIAMOND_FREE] = value => Account.DiamondFree = Count(StatisticsType.DiamondFree, Account.DiamondFree, value),
        [DataType.GOLD] = value => Account.Gold = Count(StatisticsType.GetGold, Account.Gold, value),
        [DataType.COUPONS] = value => Account.DiamondBuy = Count(StatisticsType.DiamondBuy, Account.DiamondBuy, value),
        [DataType.EVENT_GOLD] = value => Account.GoldCoin = value,
        [DataType.EVENT_SILVER] = value => Account.SilverCoin = value,
        [DataType.HP] = value =>
        {
            Account.Hp = value;
            Account.HpRestoreTime = DateTime.Now.AddSeconds(GameSystem.Instance.CommonConfig.GetUInt("gHpRestoreTime"));
        },
        [DataType.EXP] = value =>
        {
            LuaScriptMgr.Instance?.GetLuaTable("_G")?.Set("PreExp", Account.Exp);
            Account.Exp = value;
        },
        [DataType.LEVEL] = value =>
        {
            Account.Level = value;
            UIManager.Instance?.showTeamUpgrade = true;
        },
        [DataType.STREETBALL] = value => Account.Prestige = value,
        [DataType.REPUTATION] = value => Account.Reputation = value,
        [DataType.CONTRIBUTION] = value => Account.Contribution = value,
        [DataType.PIM_VIP] = value => PlatformPrivilegeManager.FreshPrivilege(PlatformPrivilegeManager.PIM_VIP_PRIVILEGE, value == 0),
        [DataType.PIM_SVIP] = value => PlatformPrivilegeManager.FreshPrivilege(PlatformPrivilegeManager.PIM_SUPER_PRIVILEGE, value == 0),
        [DataType.MEDAL] = value => Account.medal = value,
        [DataType.DRILL_POINT] = value => Account.DrillPoint = value,
        [DataType.VIOLET_GOLD] = value => Account.violet_gold = value,
        [DataType.EVENT_COIN] = value => Account.event_coin = value,
        [DataType.GREAT_MEDAL] = value => Account.MasterCoin = value,
        [DataType.INTIMACY_SCORE] = value => Account.IntimacyScore = value,
        [DataType.BATTLE_PASS_SCORE] = value => Account.ChampionScore = value,
        [DataType.TOP_EVENT_MEDAL] = value => Account.TopCoin.Value = value,
        [DataType.COINS1] = value => Account.NewCoin1 = value,
        [DataType.COINS2] = value => Account.NewCoin2 = value,
        [DataType.COINS3] = value => Account.NewCoin3 = value,
        [DataType.COINS4] = value => Account.NewCoin4 = value,
        [DataType.COINS5] = value => Account.NewCoin5 = value,
        [DataType.COINS6] = value => Account.NewCoin6 = value,
        [DataType.COINS7] = value => Account.NewCoin7 = value,
        [DataType.COINS8] = value => Account.NewCoin8 = value,
        [DataType.COINS9] = value => Account.NewCoin9 = value,
        [DataType.COINS10] = value => Account.NewCoin10 = value,
        [DataType.COINS11] = value => Account.NewCoin11 = value,
    };

    /// <summary>What the player gets is counted, what he spends isn't.</summary>
    static uint Count(StatisticsType type, uint before, uint now)
    {
        if (now > before)
            ThirdPartManager.SetStatistics(type, $"{now - before}");
        return now;
    }

    void RegisterValues()
    {
        RegisterHandler<UpdatePlayerData>(MsgID.UpdatePlayerDataID, UpdatePlayerDataHandle);
        RegisterHandler<UpdateVipInfo>(MsgID.UpdateVipInfoID, UpdateVipInfoHandle);
        RegisterHandler<UpdatePlayerAdditionalInfo>(MsgID.UpdatePlayerAdditionalInfoID, HandleUpdatePlayerAdditionalInfo);
        RegisterHandler<UpdateBattlePass>(MsgID.UpdateBattlePassID, UpdateBattlePassInfo);
        RegisterHandler<UpdateTopEventInfo>(MsgID.UpdateTopEventInfoID, message => Account.PeakMatchInfo = message.info);
        RegisterHandler<UpdateWatchMatchInfo>(MsgID.UpdateWatchMatchInfoID, message => Account.watchMatchInfo = message.info);
        RegisterHandler<PvpLadderInfo>(MsgID.RefreshLadderInfoID, message => Account.pvpLadderInfo = message);
        RegisterHandler<QualifyingNewInfo>(MsgID.RefreshQualifyingNewInfoID, message => Account.qualifying_new = message);
        RegisterHandler<RefreshQualifyingNewerInfo>(MsgID.RefreshQualifyingNewerInfoID, HandleRefreshQualifyingNewerInfo);
        RegisterHandler<MessageSyncDarkRoomTick>(MsgID.MessageSyncDarkRoomTickID, OnSyncDarkRoomTickResp);
        RegisterHandler<MessageSyncCustomizeRoom>(MsgID.MessageSyncCustomizeRoomID,
            message => Account.CustomizeRoomTime = message.customize_room_etime);

        // Sent, but of no use to the client.
        RegisterHandler(MsgID.NewComerTrialNotifyID, _ => { });
        RegisterHandler(MsgID.PushAuthorityInfoID, _ => { });
    }

    static void UpdatePlayerDataHandle(UpdatePlayerData message)
    {
        Log.Info("---------------------UpdatePlayerDataHandle");
        if (IsRefused(message.result))
            return;
        foreach (var data in message.player_data)
        {
            var type = (DataType)data.name;
            Log.Info($"UpdatePlayerDataHandle : {type}");

            // The account isn't there yet; the intake takes this in place of what it finds, and all else anew.
            if (type == DataType.COUPONS && Account.FirstIn)
            {
                (Account.LoginCoupons, Account.LoginSetCoupons) = ((uint)data.value_int, true);
                return;
            }
            try
            {
                var isText = type == DataType.TOP_EVENT_MEDAL && data.value_type != DataInfo.ValueType.VT_INT32;
                values.GetValueOrDefault(type)?.Invoke(isText ? uint.Parse(data.value_str) : (uint)data.value_int);
            }
            catch (Exception error)
            {
                Log.Exception(error);
            }
        }
    }

    static void UpdateVipInfoHandle(UpdateVipInfo message)
    {
        Log.Info("---------------------UpdateVipInfoHandle");
        if (message.info is not { } vip)
            return;
        Account.VipGifts.Refill(vip.gift.Select(gift => gift.level));
        Account.VipRechargeList = vip.recharge_rec;
        Account.VipExp = vip.exp;
        Account.VipInfo = vip;
    }

    static void HandleUpdatePlayerAdditionalInfo(UpdatePlayerAdditionalInfo message)
    {
        if (message.info is not { } info)
            return;
        var extra = info.extra_info ?? new();
        Account.roleHall = extra.role_hall;
        (Account.rh_left_times, Account.rh_left_value, Account.rh_swtich) = (extra.rh_left_times, extra.rh_left_value, extra.rh_swtich);
        Account.qualifyingGoodNum = info.liked_times;
        Account.honorList = extra.role_honor;
        Account.MonthCardInfo = PickEach(extra.month_card, "id already_recharge state day_get_flag start_time");
        Account.RoleRankInfo = Number(extra.role_score, score => With(Pick(score, "score ranking times"), "roleID", score.role_id));
        LuaScriptMgr.Instance?.CallLuaFunction("CareerThoryInfo.UpdateThoryInfo", 0);
        var lottery = info.lucky_lottery ?? new();
        Account.MinmunDrawInfo = With(With(Pick(lottery, "id"), "poolID", lottery.pool_id), "selectid", CreateLuaTable(lottery.select_id));
    }

    static void UpdateBattlePassInfo(UpdateBattlePass message)
    {
        if (message.info is not { } info)
            return;
        var table = Pick(info, "id level exp state");
        table.Set("refreshTimes", info.refresh_times);
        table.Set("freeAward", CreateLuaTable(info.awards));
        table.Set("payAward", CreateLuaTable(info.pay_awards));
        table.Set("battlePassLimit", info.battle_pass_limit);
        table.Set("parkResetTimes", info.park_reset_times);
        var functions = CreateLuaTable();
        foreach (var function in message.function_data)
            functions.Set(function.id, function.parm);
        table.Set("functionData", functions);
        Account.BattlePassTable = table;
    }

    static void HandleRefreshQualifyingNewerInfo(RefreshQualifyingNewerInfo message)
    {
        Account.QualifyingNewerInfo = message.info;
        Account.QualifyingNewerScore = message.qualifying_newer_score;
        Account.QualifyingNewerScoreAfterScream = message.qualifying_newer_score;
        Account.QualifyingNewerScreamScore = message.info?.scream_score ?? 0;
    }

    static void OnSyncDarkRoomTickResp(MessageSyncDarkRoomTick message)
    {
        Log.Info($"当前小黑屋剩余次数为：{message.remain_tick}");
        (Account.darkRoomTick, Account.darkRoomTotal) = (message.remain_tick, message.total_tick);
    }
}
