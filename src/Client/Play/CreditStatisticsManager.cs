namespace Courtlark.Client;

/// <summary>While a match runs, watches for a player who stands idle, for long or again and again, and reports him to the platform.</summary>
public sealed class CreditStatisticsManager : Singleton<CreditStatisticsManager>
{
    const uint LONG_IDLE = 1, REPEATED_IDLE = 2;
    const uint LONG_ROW = 4, REPEATED_ROW = 5;

    /// <summary>Seconds of the current idle spell.</summary>
    float hookLastTime;

    /// <summary>Spells that were long enough to count as repeated, since the last report.</summary>
    int hookTime;

    /// <summary>The current spell has already counted towards repeated idling, and towards long idling.</summary>
    bool multFlag;
    bool longFlag;
    CreditAddData? multHook;
    CreditAddData? longHook;

    /// <summary>Whole seconds of the spells that no report has named yet.</summary>
    readonly List<uint> hookList = [];

    static Client? Client => GameSystem.Instance.mClient;

    public void Begin()
    {
        if (Client?.mCurMatch is { isWatching: true } or { isReferee: true })
            return;
        Reset();
        hookTime = 0;
        if (multHook != null && longHook != null)
            return;
        multHook = GameSystem.Instance.CreditConfig.GetCreditAddDataByIndex(REPEATED_ROW);
        longHook = GameSystem.Instance.CreditConfig.GetCreditAddDataByIndex(LONG_ROW);
    }

    public void Reset()
    {
        hookLastTime = 0;
        multFlag = longFlag = false;
    }

    /// <summary>While play is stopped, the idle spell neither ends nor grows.</summary>
    public void Update()
    {
        if (Client is not { mCurMatch: { isWatching: false, isReferee: false } match, mCurMatchView: { } view } || !match.IsInState(MatchState.State.ePlaying))
            return;
        if (!IsIdle(view.mainRole))
        {
            Reset();
            return;
        }
        hookLastTime += Clock.Delta;
        if (CheckMultHook())
            SendTriggerCredit(REPEATED_IDLE, hookList);
        if (CheckLongHook())
            SendTriggerCredit(LONG_IDLE, hookList);
    }

    /// <summary>A player who lets the computer play for him is not idle.</summary>
    static bool IsIdle(Player? player) =>
        InputReader.Instance is { CurCmd: Command.None, CurDir: InputDirection.None }
        && player is not ({ AutoMatchTag: true } or { m_inputDispatcher._autoDefTakeOver.InTakeOver: true })
        && !ReconnectHelper.Instance.Replaying;

    public bool CheckMultHook()
    {
        if (multFlag || multHook == null || hookLastTime <= multHook.Duration)
            return false;
        multFlag = true;
        hookList.Add((uint)hookLastTime);
        if (++hookTime != multHook.Times)
            return false;
        hookTime = 0;
        return true;
    }

    public bool CheckLongHook()
    {
        if (longFlag || longHook == null || hookLastTime <= longHook.Duration)
            return false;
        longFlag = true;
        hookList.Add((uint)hookLastTime);
        return true;
    }

    /// <summary>A report that cannot be sent is dropped.</summary>
    public void SendTriggerCredit(uint kind, List<uint>? spells)
    {
        if (GameSystem.Instance.mNetworkManager?.m_platConn is { } platform)
        {
            TriggerCreditEvent report = new() { @event = kind };
            report.time.AddRange(spells ?? []);
            platform.SendPack(0, report, MsgID.TriggerCreditEventID);
        }
        hookList.Clear();
    }
}
