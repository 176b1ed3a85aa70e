/*
 * Copies values that the platform server has changed into the account. Plain numbers go one by one
 * through AccountValues, while records are stored as they came or rebuilt with Record, ListOf and
 * Keyed for the scripts. Where a handler uses Expected, a missing record is logged and the old
 * value stays. The coupons of a first sign-in are a special case, because the intake of the
 * account's data is still to come.
 */
using static Courtlark.Client.Records;

namespace Courtlark.Client;

/// <summary>Messages of the platform server: numbers and records of the account that it has changed.</summary>
public sealed partial class PlatMsgHandler
{
    /// <summary>
    /// Looked up at each use, so the static handlers don't hold on to an account.
    /// </summary>
    static MainPlayer Account => MainPlayer.Instance;

    /// <summary>
    /// Has to run before the constructor copies the known ids into its own set. An id added later
    /// would count as the scripts' and be held back during a sign-in.
    /// </summary>
    void RegisterValues()
    {
        RegisterHandler<UpdatePlayerData>(MsgID.UpdatePlayerDataID, UpdatePlayerDataHandle);
        RegisterHandler<UpdateVipInfo>(MsgID.UpdateVipInfoID, UpdateVipInfoHandle);
        RegisterHandler<UpdatePlayerAdditionalInfo>(MsgID.UpdatePlayerAdditionalInfoID, HandleUpdatePlayerAdditionalInfo);
        RegisterHandler<UpdateBattlePass>(MsgID.UpdateBattlePassID, UpdateBattlePassInfo);
        RegisterHandler<UpdateTopEventInfo>(MsgID.UpdateTopEventInfoID, UpdatePeakMatchInfoResp);
        RegisterHandler<UpdateWatchMatchInfo>(MsgID.UpdateWatchMatchInfoID, UpdateWatchMatchInfoResp);
        RegisterHandler<PvpLadderInfo>(MsgID.RefreshLadderInfoID, RefreshLadderInfoHandler);
        RegisterHandler<QualifyingNewInfo>(MsgID.RefreshQualifyingNewInfoID, HandleRefreshQualifyingNewInfo);
        RegisterHandler<RefreshQualifyingNewerInfo>(MsgID.RefreshQualifyingNewerInfoID, HandleRefreshQualifyingNewerInfo);
        RegisterHandler<MessageSyncDarkRoomTick>(MsgID.MessageSyncDarkRoomTickID, OnSyncDarkRoomTickResp);
        RegisterHandler<MessageSyncCustomizeRoom>(MsgID.MessageSyncCustomizeRoomID, OnSyncCustomizeRoom);

        // Sent, but of no use to the client.
        RegisterHandler(MsgID.NewComerTrialNotifyID, UpdateTrialInfo);
        RegisterHandler(MsgID.PushAuthorityInfoID, UpdateAuthorityInfo);
    }

    static void UpdatePlayerDataHandle(UpdatePlayerData message)
    {
        Log.Info("---------------------UpdatePlayerDataHandle");
        // Stands before the check of the result, so that a refusal also ends the waiting.
        CommonFunction.StopWait();
        if (IsRefused(message.result))
            return;
        foreach (var data in message.player_data)
        {
            var type = (DataType)data.name;
            Log.Info($"UpdatePlayerDataHandle : {type}");

            // Before the intake: it uses this balance instead of the one in its record, and overwrites the other values anyway.
            if (type == DataType.COUPONS && Account.FirstIn)
            {
                (Account.LoginCoupons, Account.LoginSetCoupons) = ((uint)data.value_int, true);
                // Leaves the whole message, not just this entry. If coupons are the second of
                // three entries, the first has been taken and the third is skipped.
                return;
            }
            // Each entry is guarded on its own, so one with unreadable text doesn't cost the ones
            // after it.
            Guarded.Run(() =>
            {
                // Only the medal may come as text, unless its type says VT_INT32. The other values
                // are read as numbers without a look at value_type.
                var isText = type == DataType.TOP_EVENT_MEDAL && data.value_type != DataInfo.ValueType.VT_INT32;
                AccountValues.Take(type, isText ? uint.Parse(data.value_str) : (uint)data.value_int);
            });
        }
    }

    static void UpdateVipInfoHandle(UpdateVipInfo message)
    {
        Log.Info("---------------------UpdateVipInfoHandle");
        if (Expected(message.info) is not { } vip)
            return;
        // Of the gifts only the levels are kept here; the full records remain in VipInfo. These
        // four belong together, so a new field should be set here too.
        Account.VipGifts.Refill(vip.gift.Select(gift => gift.level));
        Account.VipRechargeList = vip.recharge_rec;
        Account.VipExp = vip.exp;
        Account.VipInfo = vip;
    }

    static void HandleUpdatePlayerAdditionalInfo(UpdatePlayerAdditionalInfo message)
    {
        if (Expected(message.info) is not { } info)
            return;
        // The parts don't depend on each other: without extra_info the lottery is still taken, and
        // the other way round.
        Account.qualifyingGoodNum = info.liked_times;
        if (Expected(info.extra_info) is { } extra)
            TakeProfile(extra);
        // Keep the member names as they are spelt, such as poolID and selectid: Record gets no
        // other names for the fields.
        if (Expected(info.lucky_lottery) is { } lottery)
            Account.MinmunDrawInfo = Record(new { lottery.id, poolID = lottery.pool_id, selectid = ListOf(lottery.select_id) });
    }

    static void TakeProfile(AdditionalExtraInfo extra)
    {
        Account.roleHall = extra.role_hall;
        (Account.rh_left_times, Account.rh_left_value, Account.rh_swtich) = (extra.rh_left_times, extra.rh_left_value, extra.rh_swtich);
        Account.honorList = extra.role_honor;
        Account.MonthCardInfo = ListOf(extra.month_card, card => new { card.id, card.already_recharge, card.state, card.day_get_flag, card.start_time });
        Account.RoleRankInfo = ListOf(extra.role_score, role => new { roleID = role.role_id, role.score, role.ranking, role.times });
        // Called last, when the rank list and the other fields above are already new.
        LuaScriptMgr.Instance?.CallLuaFunction("CareerThoryInfo.UpdateThoryInfo", 0);
    }

    static void UpdateBattlePassInfo(UpdateBattlePass message)
    {
        // A message without a record is ignored here without an error in the log.
        if (message.info is not { } info)
            return;
        // The table is built anew each time, so fields that the scripts have added to the old one
        // are gone. The functionData comes from the message itself, not from its info, and is
        // keyed by id.
        Account.BattlePassTable = Record(new
        {
            info.id, info.level, info.exp, info.state, refreshTimes = info.refresh_times, freeAward = ListOf(info.awards), payAward = ListOf(info.pay_awards),
            battlePassLimit = info.battle_pass_limit, parkResetTimes = info.park_reset_times,
            functionData = Keyed(message.function_data, function => function.id, function => function.parm),
        });
    }

    static void HandleRefreshQualifyingNewerInfo(RefreshQualifyingNewerInfo message)
    {
        // Without info the old record and the old scream score stay, but the score is still taken,
        // since it is in the message itself.
        Account.QualifyingNewerInfo = Expected(message.info) ?? Account.QualifyingNewerInfo;
        Account.QualifyingNewerScore = message.qualifying_newer_score;
        Account.QualifyingNewerScoreAfterScream = message.qualifying_newer_score;
        Account.QualifyingNewerScreamScore = message.info?.scream_score ?? Account.QualifyingNewerScreamScore;
    }

    static void OnSyncDarkRoomTickResp(MessageSyncDarkRoomTick message)
    {
        // As long as the remaining count is at least 1, Accept holds the player back from joining
        // a room.
        Log.Info($"当前小黑屋剩余次数为：{message.remain_tick}");
        (Account.darkRoomTick, Account.darkRoomTotal) = (message.remain_tick, message.total_tick);
    }

    /// <summary>
    /// Stored without a check: a message without info clears what the account had.
    /// </summary>
    static void UpdatePeakMatchInfoResp(UpdateTopEventInfo message) => Account.PeakMatchInfo = message.info;

    static void UpdateWatchMatchInfoResp(UpdateWatchMatchInfo message) => Account.watchMatchInfo = message.info;

    static void RefreshLadderInfoHandler(PvpLadderInfo message) => Account.pvpLadderInfo = message;

    static void HandleRefreshQualifyingNewInfo(QualifyingNewInfo message) => Account.qualifying_new = message;

    static void OnSyncCustomizeRoom(MessageSyncCustomizeRoom message) => Account.CustomizeRoomTime = message.customize_room_etime;

    /// <summary>
    /// This handler and the next one do nothing, but being registered makes their ids the client's
    /// own, so a sign-in doesn't queue them for the scripts.
    /// </summary>
    static void UpdateTrialInfo(Pack pack) { }

    static void UpdateAuthorityInfo(Pack pack) { }
}
