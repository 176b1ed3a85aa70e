/*
 * Takes the platform server's messages about rooms and appointments. An invitation is queued in
 * the account's list and shown in a box: accepting it sends a join request, refusing it empties
 * the list. The answer to the request comes to JoinRoomHandler, which hands the join to a script
 * or tells the player why it failed. Appointments wait in the queue of AppointMsgHandle, where a
 * request from another player goes in at the end and an answer takes out the oldest. RegisterRooms
 * binds the handlers and has to run first.
 */
using static Courtlark.Client.CommonFunction;
using static Courtlark.Client.GameSystemSateManager;

namespace Courtlark.Client;

/// <summary>Messages of the platform server: invitations into rooms, and appointments for a next match.</summary>
public sealed partial class PlatMsgHandler
{
    /// <summary>While one of these shows, an invitation would get in the way.</summary>
    static readonly string[] busyScreens =
        ["UIChallengeResult(Clone)", "inGameInfoPanel", "UISwitchLoading(Clone)", "UISelectRole(Clone)", "UIChallengeLoading_1(Clone)"];

    /// <summary>Frames after the end of loading until the hall is ready.</summary>
    const uint INVITATION_FRAMES = 10;

    /// <summary>The first is on display; any answer empties the list. It is kept with the account, so the next one starts without any.</summary>
    static List<RoomActionResp> invitesList => Account.invitations;

    static AppointMsgHandle Appointments => AppointMsgHandle.Instance;

    /// <summary>
    /// The home state ends the check at once, whatever screen or guide is there. In other states
    /// one of the named screens, a guide module or a guide step is enough.
    /// </summary>
    static bool IsBusy => GameSystemSateManager.GameState != GameSystemSate.GAME_STATE_HOME
        && (busyScreens.Any(screen => Scenes.Find(screen) != null) || GuideSystem.Instance.curModule != null || GuideSystem.Instance.curStep != null);

    void RegisterRooms()
    {
        // These two take the raw pack. JoinRoomHandler needs its bytes, because it passes the body
        // on to a script.
        RegisterHandler(MsgID.RoomActionRespID, RoomActionHandler);
        RegisterHandler(MsgID.JoinRoomRespID, JoinRoomHandler);
        RegisterHandler<AppointmentOperationResp>(MsgID.AppointmentOperationRespID, HandlerNotifyAppointment);
        RegisterHandler<NotifyAppointmentOver>(MsgID.NotifyAppointmentOverID, HandlerNotifyAppointmentOver);
    }

    public bool InvitePoolNotEmpty() => invitesList.Count > 0;

    public void PopupNextInviteMsg()
    {
        // The pattern matches only a list with an entry, so a delayed call does nothing if the
        // list was emptied in the meantime. The invitation stays in the list while its box is
        // open.
        if (invitesList is [var invitation, ..])
            PopupInviteMsg(invitation);
    }

    /// <summary>Called when a scene, or the tables after the sign-in, have loaded: what came meanwhile isn't on display yet.</summary>
    public void OfferWaitingInvitation()
    {
        // The list is tested again when the frames are over, as an answer may empty it while the
        // call is pending.
        if (InvitePoolNotEmpty())
            Scheduler.Instance.AddFrame(INVITATION_FRAMES, false, PopupNextInviteMsg);
    }

    void RoomActionHandler(Pack pack)
    {
        Log.Info("1927 RoomAction Resp --> Handler");
        var action = pack.Deserialize<RoomActionResp>();
        Log.Info($"1927 resp.result= {action.result}");
        // A failed action changes neither the invitations nor the appointments.
        if (action.result != 0)
        {
            Log.Info($"Room Action Type:{action.type} Error:{action.result} ");
            return;
        }
        if (action.type == RoomActionType.RAT_NOTIFY_INVITE)
        {
            // Queueing comes before the test for loading, so an invitation that arrives behind a
            // loading screen is kept and offered later by OfferWaitingInvitation. With the
            // operands swapped it would be lost.
            if (!TryQueue(action) || SceneManager.Instance.IsLoading)
                return;
            PopupNextInviteMsg();
        }
        // Reached after an invitation was offered and after successful actions of other types. An
        // invitation that was turned down, or that came during loading, has returned above and
        // leaves the appointments waiting.
        Appointments.appointorQueue.Clear();
    }

    static bool TryQueue(RoomActionResp invitation)
    {
        // PopupInviteMsg and Accept read the sender without a check, so an invitation without one
        // must not get into the list.
        if (invitation.user_info == null)
        {
            Log.Error($"The invitation into room {invitation.room_id} names no sender.");
            return false;
        }
        // With a limit of 3, the third invitation is still taken while two wait, and a fourth is
        // dropped. Being busy drops it as well; it isn't kept for later.
        if (invitesList.Count >= GameSystem.Instance.CommonConfig.GetUInt("gPVPLadderMaxInviteTimes") || IsBusy)
            return false;
        invitesList.Add(invitation);
        return true;
    }

    public void PopupInviteMsg(RoomActionResp invitation)
    {
        // Relies on the check in TryQueue. Whoever calls this with an invitation from elsewhere
        // has to make sure that it has a sender.
        var sender = invitation.user_info!;
        var name = PlayerName(sender.name);
        // Matters only for the regular and the qualifying league, which have a separate text for
        // this match type.
        var isOldSchool = invitation.match_type == MatchType.MT_WHEEL_NORMAL;
        var message = invitation.league_type switch
        {
            LeagueType.LT_REGULAR => ToMatch(isOldSchool ? "STR_REGULAR_MATCH_WHEEL" : "STR_REGULAR_MATCH"),
            LeagueType.LT_QUALIFYING => ToMatch(isOldSchool ? "STR_LABBER_WHEEL" : "STR_LABBER"),
            LeagueType.LT_CLONEFIGHT => ByName("STR_CLONEFIGHT"),
            LeagueType.LT_WEEKMATCH or LeagueType.LT_TEMPMATCH or LeagueType.LT_MONTHMATCH => ByName("STR_MATCH"),
            _ => ByName("STR_ROOM"),
        };
        // Accepting concerns this invitation alone, while refusing also drops those that the
        // player hasn't seen yet.
        var box = ShowInviteMsg(sender.acc_id, sender.icon, name, message, null, _ => Accept(invitation), _ => invitesList.Clear(),
            GetConstString("STR_ACCEPT"), GetConstString("STR_REFUSE"));
        // The message tells one league from another; the box also names the mode.
        box?.table?.Set("match_type", invitation.match_type);
        box?.table?.Set("league_type", invitation.league_type);

        static string Highlight(string key) => $"[FFAE00]{GetConstString(key)}[-]";
        static string ToMatch(string key) => string.Format(GetConstString("STR_BEINVITE_MSG"), Highlight(key));
        // Not static like its neighbours, because it puts the sender's name into the text; ToMatch
        // leaves the name to the box.
        string ByName(string key) => string.Format(GetConstString("STR_INVITE_IN"), name, Highlight(key));
    }

    /// <summary>An invitation that the player may not follow yet stays in the queue.</summary>
    static void Accept(RoomActionResp invitation)
    {
        // The server sets this count through OnSyncDarkRoomTickResp. From 1 upwards the player
        // gets a popup instead of a join, and no request goes out.
        if (Account.darkRoomTick >= 1)
        {
            DepthOrder.BringForward(InstantiateObject("Prefab/GUI/PopupMessageDarkRoom", UIManager.Instance!.m_uiRootBasePanel)!);
            return;
        }
        // HasLevelFor shows a tip when it fails, so the league is tested first: otherwise the
        // player would see the tip of a league that the invitation isn't for.
        if (invitation.league_type == LeagueType.LT_CLONEFIGHT && !HasLevelFor("Clone", "STR_LEVEL_NOT_OK_TO_JOIN_CLONE")
            || invitation.league_type == LeagueType.LT_QUALIFYING && !HasLevelFor("UIQualifyingNewer", "STR_LEVEL_NOT_OK_TO_JOIN_QUALIFYINGNEWER"))
            return;
        Links.m_platConn?.SendPack(0, new JoinRoomReq
        {
            acc_id = Account.AccountID!,
            match_type = invitation.match_type,
            league_type = invitation.league_type,
            room_id = invitation.room_id,
            room_acc_id = invitation.user_info!.acc_id,
            match_id = invitation.match_id,
            invite_source = invitation.invite_source,
        }, MsgID.JoinRoomReqID);
        // The other invitations go too, since the player has chosen a room. JoinRoomHandler
        // empties the list again for those that come before the answer.
        invitesList.Clear();
    }

    /// <summary>Shows the tip when the level is too low.</summary>
    static bool HasLevelFor(string feature, string tip)
    {
        // A missing row or an empty parameter list is a mistake in the configuration, so it throws
        // instead of letting the player in or keeping him out.
        if (GameSystem.Instance.FunctionConditionConfig.GetFuncCondition(feature)?.conditionParams is not [var first, ..])
            throw new InvalidDataException($"FunctionCondition: the row {feature} needs a level as its first parameter.");
        // For a parameter of "12", level 12 passes and level 11 gets the tip. A parameter that
        // isn't a whole number sets no limit.
        if (!uint.TryParse(first, out var level) || Account.Level >= level)
            return true;
        ShowTip(GetConstString(tip));
        return false;
    }

    static void JoinRoomHandler(Pack pack)
    {
        Log.Info("1927  Join Room RoomAction --> Handler");
        var answer = pack.Deserialize<JoinRoomResp>();
        Log.Info($"1927 resp.result= {answer.result}");
        // Done before the result is looked at, so a failed join empties the list as well.
        invitesList.Clear();
        switch ((ErrorID)answer.result)
        {
            case ErrorID.SUCCESS:
                var room = answer.room_info ?? throw new InvalidDataException("JoinRoomResp reports success, but has no room_info.");
                Log.Info($"1927 roomInfo.id ={room.id}roomInfo.type={answer.league_type}roomInfo.master={room.master_acc_id}");
                // The buffer can be longer than the message, so only its first BufSize bytes go to
                // the script.
                TryJoin(pack.BodyBuffer!.Bytes[..pack.BodyBuffer.BufSize]);
                break;
            case ErrorID.LOGIN_GAME_VERSION_ERROR or ErrorID.LOGIN_RESOURCE_VERSION_ERROR:
                ShowPopupMsg(GetConstString("LOGIN_GAME_VERSION_ERROR"), null, JoinRoomHandleReSendMessage);
                break;
            case ErrorID.INVITE_OUT_DUE:
                ShowTip(GetConstString("STR_INVITE_OUT_DUE_CANNOT_JOIN_ROOM"));
                break;
            case ErrorID.BAN_JOIN_ROOM:
                // Dividing by 60.0 keeps the fraction for the rounding up: 60 gives 1, and 61
                // gives 2.
                ShowTip(string.Format(GetConstString("STR_BAN_JOIN"), Math.Ceiling(answer.remain_time / 60.0)));
                break;
            default:
                ShowErrorMsg((int)answer.result);
                break;
        }
    }

    /// <summary>Scripts that listen for the same message still get it after a failure here.</summary>
    static void TryJoin(byte[] body) => Guarded.Run(() => LuaScriptMgr.Instance?.CallRequired("GameProcessUtil.JoinGameProcess", body));

    /// <summary>
    /// Only fits the request to the signature that the popup's button expects.
    /// </summary>
    static void JoinRoomHandleReSendMessage(SceneObject button) => JoinRoomHandleReSendMsg();

    static void JoinRoomHandleReSendMsg() =>
        Links.m_platConn?.SendPack(0, new VersionErrorExitReq { acc_id = Account.AccountID! }, MsgID.VersionErrorExitReqID);

    static void HandlerNotifyAppointment(AppointmentOperationResp message)
    {
        switch (message.type)
        {
            // A request without a sender is logged by Expected, matches no case and is dropped.
            case AppointmentOperationType.AOT_NOTIFY_APPOINTMENT when Expected(message.user_info) is { } asker:
                // An account has at most one request waiting; a repeated one is ignored and keeps
                // the first one's match and league.
                if (Appointments.appointorQueue.Any(waiting => waiting.userInfo?.acc_id == asker.acc_id))
                    break;
                Appointments.appointorQueue.Enqueue(new() { userInfo = asker, matchType = message.match_type, leagueType = message.league_type });
                // Raised after the request is in the queue, so that listeners find it there.
                Appointments.onMatchUiMsgResq?.Invoke();
                break;
            case AppointmentOperationType.AOT_ACCEPT_APPOINTMENT or AppointmentOperationType.AOT_REFURE_APPOINTMENT:
                // Suppose A and B wait. The first answer for A removes A; a second one for A then
                // meets B at the head, differs from it and is ignored. An answer that names no
                // account counts for the oldest.
                if (!Appointments.appointorQueue.TryPeek(out var oldest))
                    Log.Error($"{message.type} came, but no appointment is waiting.");
                // A key that is pressed twice answers the same request twice. The next one has yet to be read.
                else if (message.user_info is not { acc_id.Length: > 0 } asked || asked.acc_id == oldest.userInfo?.acc_id)
                {
                    // Taken out before the listeners run, so they already see the next request at
                    // the head.
                    Appointments.appointorQueue.Dequeue();
                    Appointments.onAppointedOver?.Invoke(oldest, message.type == AppointmentOperationType.AOT_ACCEPT_APPOINTMENT);
                }
                break;
            case AppointmentOperationType.AOT_NOTIFY_ACCEPT_APPOINTMENT or AppointmentOperationType.AOT_NOTIFY_REFURE_APPOINTMENT:
                Appointments.AppointorTips(message.user_info, message.type);
                break;
            case AppointmentOperationType.AOT_SET_APPOINTMENT:
                Appointments.onAppointedBan?.Invoke(message.state);
                break;
        }
    }

    static void HandlerNotifyAppointmentOver(NotifyAppointmentOver message)
    {
        var isPlaying = GameSystemSateManager.GameState
            is GameSystemSate.GAME_STATE_GAME or GameSystemSate.GAME_STATE_LOAD_MATCH or GameSystemSate.GAME_STATE_MATCHING;
        // The first type is queued in whatever state the game is. The second is shown at once, and
        // is dropped, not queued, while a match is being sought, loaded or played.
        if (message.type == AppointmentOperationType.AOT_OVER_APPOINTMENT)
            Appointments.overMatchMsgQueue.Enqueue(new(message.user_info));
        else if (message.type == AppointmentOperationType.AOT_NOTIFY_OVER_APPOINTMENT && !isPlaying)
            Appointments.AppointorOverMatchTips(new(message.user_info), message.type);
    }
}
