namespace Courtlark.Client;

/// <summary>The login throttle: every third counted failure locks signing in for a while. Count and lock survive a restart.</summary>
public sealed class LimitLogin : Singleton<LimitLogin>
{
    const int ALLOW_LOGIN_FAIL_FIRST_MAX_COUNT = 3;

    // Seconds.
    const int LITMIT_LOGIN_FAIL_THREE_TIMES_WAIT_TIME = 10;
    const int LITMIT_LOGIN_FAIL_FOUR_TIMES_WAIT_TIME = 300;

    const string LIMIT_LOGIN_END_TIME_KEY = "LIMIT_LOGIN_END_TIME_KEY";
    const string LIMIT_LOGIN_FAIL_TIMES_KEY = "LIMIT_LOGIN_FAIL_TIMES_KEY";

    int m_LoginFailCount;

    /// <summary>End of the lock, in real seconds since the start; 0 when no lock runs.</summary>
    float m_LimitLoginEndTime;
    Label? m_CountDownTipsLal;

    /// <summary>The text last written to the label. If it shows another, the box is in use for another message.</summary>
    string countdown = "";

    static long UnixNow => DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    public bool IsLocked => m_LimitLoginEndTime > Clock.RealNow;

    public bool DisplayState => m_CountDownTipsLal != null;

    /// <summary>Restores the saved lock, capped so that a system clock that was set back does not lengthen it.</summary>
    public void Init()
    {
        m_LoginFailCount = Prefs.Get(LIMIT_LOGIN_FAIL_TIMES_KEY, 0);
        var rest = Math.Min(Prefs.Get(LIMIT_LOGIN_END_TIME_KEY, 0) - UnixNow, LITMIT_LOGIN_FAIL_FOUR_TIMES_WAIT_TIME);
        m_LimitLoginEndTime = rest > 0 ? Clock.RealNow + rest : 0;
    }

    public void OnLoginFail(int errorId)
    {
        if ((ErrorID)errorId is not (ErrorID.LOGIN_SERVER_BUSY or ErrorID.LOGIN_SERVER_REPEAT or ErrorID.LOGIN_EMPTY_CDKEY
            or ErrorID.LOGIN_LOADING or ErrorID.ACCOUNT_FROZEN))
            return;
        Log.Info($"AddLoginFailCount:{m_LoginFailCount}");
        var (groups, rest) = Math.DivRem(++m_LoginFailCount, ALLOW_LOGIN_FAIL_FIRST_MAX_COUNT);
        if (rest != 0)
            return;
        var wait = groups == 1 ? LITMIT_LOGIN_FAIL_THREE_TIMES_WAIT_TIME : LITMIT_LOGIN_FAIL_FOUR_TIMES_WAIT_TIME;
        m_LimitLoginEndTime = Clock.RealNow + wait;
        Scheduler.Instance.AddUnscaleTimer(wait, false, Timer_LimitLogin);
    }

    public void OnLoginSuccess() => MakeZeroCount();

    public void MakeZeroCount()
    {
        MakeZeroLimitLoginTime();
        MakeZeroLoginFailCount();
        Prefs.Set(LIMIT_LOGIN_END_TIME_KEY, 0);
        Prefs.Set(LIMIT_LOGIN_FAIL_TIMES_KEY, 0);
    }

    public void MakeZeroLoginFailCount() => m_LoginFailCount = 0;

    public void MakeZeroLimitLoginTime()
    {
        m_LimitLoginEndTime = 0;
        Scheduler.Instance.RemoveUnScaleTimer(Timer_LimitLogin);
    }

    public void Timer_LimitLogin() => MakeZeroLimitLoginTime();

    /// <summary>True while a lock runs; a popup then counts it down.</summary>
    public bool CheckIsFailCountOut()
    {
        Log.Info($"CheckIsFailCountOut {m_LoginFailCount}");
        if (!IsLocked)
            return false;
        var rest = (int)(m_LimitLoginEndTime - Clock.RealNow);
        var box = CommonFunction.ShowPopupMsg(string.Format(CommonFunction.GetConstString("LIMIT_LOGIN_COUNT_DOWN"), rest));
        if (box?.Object.Get<Label>("Window/Message") is { } label)
            (m_CountDownTipsLal, countdown) = (label, label.Text);
        return true;
    }

    public void OnUpdate()
    {
        if (m_CountDownTipsLal is not { } label || label == null)
            return;
        if (label.Text != countdown)
        {
            m_CountDownTipsLal = null;
            return;
        }
        if (m_LimitLoginEndTime != 0 && m_LimitLoginEndTime <= Clock.RealNow)
        {
            MakeZeroLimitLoginTime();
            countdown = CommonFunction.GetConstString("ACCOUNT_LOGIN_AGIN");
        }
        var rest = m_LimitLoginEndTime - Clock.RealNow;
        if (rest > 0)
            countdown = GetTimeTipStr((int)rest);
        label.Text = countdown;
    }

    public static string GetTimeTipStr(int value)
    {
        var (minutes, seconds) = Math.DivRem(value, 60);
        return minutes != 0 ? string.Format(CommonFunction.GetConstString("LIMIT_LOGIN_COUNTDOWN_MINUTE"), minutes, seconds)
            : seconds < 1 ? CommonFunction.GetConstString("ACCOUNT_LOGIN_AGIN")
            : string.Format(CommonFunction.GetConstString("LIMIT_LOGIN_COUNTDOWN_SCONDE"), seconds);
    }

    public void OnApplicationQuit()
    {
        Prefs.Set(LIMIT_LOGIN_FAIL_TIMES_KEY, m_LoginFailCount);
        var rest = (int)(m_LimitLoginEndTime - Clock.RealNow);
        Prefs.Set(LIMIT_LOGIN_END_TIME_KEY, m_LimitLoginEndTime > 0 && rest >= 0 ? (int)UnixNow + rest : 0);
    }
}
