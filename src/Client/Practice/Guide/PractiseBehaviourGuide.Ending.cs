namespace Courtlark.Client;

/// <summary>The ways out of the course: its end, a skip, and a step table that leads nowhere.</summary>
public partial class PractiseBehaviourGuide
{
    /// <summary>The account's creation step once the course is behind it.</summary>
    const uint COURSE_DONE = 2;

    /// <summary>Seconds between two requests for that step.</summary>
    const float RETRY_DELAY = 3;

    static readonly string[] starterRoles = ["gInitalFirstRoleID", "gInitalSecondRoleID", "gInitalThirdRoleID"];

    /// <summary>Runs when the course is over, and again with every repeated request.</summary>
    public Action? onOver = SendCreateStep;
    uint m_uAcquirePlayerCnt;

    SceneObject? leaveHint;

    /// <summary>A new account's first match, as opposed to a course chosen in the hall.</summary>
    bool IsFirstPlay => match.matchType == Core.MatchType.MT_NEWPLAYER;

    internal static void SendCreateStep() => Network.m_platConn?.SendPack(0, new CreateStepIn(), MsgID.CreateStepInID);

    void End()
    {
        leaveHint!.Active = false;
        Run(Step_Over());
    }

    protected virtual IEnumerator<Wait> Step_Over() => IsFirstPlay ? CreateTeam() : ReportPassed();

    protected IEnumerator<Wait> ReportPassed()
    {
        onOver?.Invoke();
        yield return Wait.Until(Step_Complete(true));
    }

    IEnumerator<Wait> CreateTeam()
    {
        match.GameOver();
        do
        {
            onOver?.Invoke();
            yield return Wait.Seconds(RETRY_DELAY);
            Log.Info("Guide over, wait CreateStep 2");
        }
        while (MainPlayer.Instance.CreateStep < COURSE_DONE);
        ShowNextRole();
        InputReader.Instance.enabled = true;
    }

    /// <summary>One after another, then the hall.</summary>
    void ShowNextRole()
    {
        if (m_uAcquirePlayerCnt < starterRoles.Length)
            ShowRoleAcquire(GameSystem.Instance.CommonConfig.GetUInt(starterRoles[m_uAcquirePlayerCnt]));
        else if (m_uAcquirePlayerCnt++ == starterRoles.Length)
            LuaScriptMgr.Instance?.CallLuaFunction("jumpToUI", "UIHall");
    }

    public void ShowRoleAcquire(uint roleId)
    {
        try
        {
            RoleAcquirePopup.Show(roleId, _ => ShowNextRole());
            m_uAcquirePlayerCnt++;
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }

    void CreateLeaveHint()
    {
        leaveHint = UIManager.Instance!.CreateUI("MatchGuideLeave")!;
        leaveHint.Need("Button").On.Click = _ => AskToLeave();
        leaveHint.Need<Label>("Button/Hint/Word").Text = CommonFunction.GetConstString(IsFirstPlay ? "STR_COURSE_SKIP" : "STR_COURSE_LEAVE");
    }

    void AskToLeave()
    {
        if (leaveHint is not { Active: true } || FocusFrame.Topmost != null)
            return;
        // A frozen step needs no pause, and resuming would make a turn.
        Pause(Client.timeScale != 0);
        var words = IsFirstPlay ? "STR_COURSE_SKIP" : "STR_COURSE_LEAVE";
        CommonFunction.ShowPopupMsg(CommonFunction.GetConstString($"{words}_QUESTION"), null, _ => Leave(), _ => Pause(false),
            CommonFunction.GetConstString(words), CommonFunction.GetConstString("STR_COURSE_STAY"));
    }

    /// <summary>A new player who skips the course is not asked again.</summary>
    void Leave()
    {
        Pause(false);
        RestoreTimeScale();
        if (!IsFirstPlay)
        {
            MatchMsgCenter.OptionExitMatch();
            return;
        }
        onOver?.Invoke();
        LuaScriptMgr.Instance?.CallLuaFunction("jumpToUI", "UIHall");
    }

    /// <summary>Deferred, so as not to leave inside the match step that found the fault.</summary>
    void Abandon() => After(0, Leave, real: true);
}
