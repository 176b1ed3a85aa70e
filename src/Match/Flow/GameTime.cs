namespace Courtlark.Match;

/// <summary>
/// The match clock and the attack clock ("24" in the names, 14 s by default), both counting down in match time. All
/// values are seconds.
/// </summary>
public class GameTime(GameMatch match)
{
    public interface IListener
    {
        void OnToggleMatchTimeEnable(bool enable);
        void OnToggleAttackTimeEnable(bool enable);
        void OnSetAttackTime(Number attackTime);
        void OnMatchTimeUp();
        void OnAttackTimeUp();
    }

    /// <summary>From the clock reaching zero to the end of play.</summary>
    static readonly Number TIME_UP_DELAY = new(0, 50);

    readonly ListenerList<IListener> _listeners = new() { StrangersWarn = true };
    public readonly GameMatch m_match = match;
    public Action? OnCount24TimeUp;
    public Action? OnGameTimeUp;
    bool _matchCountEnable = true;
    bool _gameCount24Enable = true;
    public bool m_bOverTime;

    /// <summary>0 for none, as are the next two.</summary>
    public Number overTimeLimit;
    public Number offlineTimeLimit;
    public Number awardTime;
    MatchUtils.Timer? overTimer;
    MatchUtils.Timer? offlineTimer;
    public bool m_bTimeUp;
    public bool m_b24TimeUp;
    public bool m_gameMatchCountStop;
    public bool m_count24TimeStop = true;
    public Number MAX_COUNT24_TIME = 14;
    MatchUtils.Timer? _fixedTimer;
    public Number _count24TimeSec;
    public Number MAX_COUNT10_TIME = 10;
    Number _count10TimeSec;
    public Number _leftGameTimeSec;

    /// <summary>The mode shows no match clock.</summary>
    public bool fakeInfiniteMode;

    public Number matchTime
    {
        get => m_match.m_config.MatchTime;
        set => m_match.m_config.MatchTime = value;
    }

    public Number remainingTime
    {
        get => _leftGameTimeSec;
        set => _leftGameTimeSec = value;
    }

    public Number leftGameTimeSec => _leftGameTimeSec;
    public Number count24TimeSec => _count24TimeSec;
    public Number elapsedTime => matchTime - _leftGameTimeSec;

    /// <summary>The match clock is in use.</summary>
    public bool m_gameMatchCountEnable
    {
        get => _matchCountEnable;
        set
        {
            if (_matchCountEnable == value)
                return;
            _matchCountEnable = value;
            _listeners.Tell(value, static (listener, enabled) => listener.OnToggleMatchTimeEnable(enabled));
        }
    }

    /// <summary>The attack clock is in use.</summary>
    public bool m_game24CountEnable
    {
        get => _gameCount24Enable;
        set
        {
            if (_gameCount24Enable == value)
                return;
            _gameCount24Enable = value;
            _listeners.Tell(value, static (listener, enabled) => listener.OnToggleAttackTimeEnable(enabled));
        }
    }

    public Number m_count24Time
    {
        get => _count24TimeSec;
        set
        {
            _count24TimeSec = Math.Min(value, MAX_COUNT24_TIME);
            _listeners.Tell(_count24TimeSec, static (listener, time) => listener.OnSetAttackTime(time));
        }
    }

    /// <summary>Listeners hear of it as of the attack time.</summary>
    public Number m_count10Time
    {
        get => _count10TimeSec;
        set
        {
            _count10TimeSec = Math.Min(value, MAX_COUNT10_TIME);
            _listeners.Tell(_count10TimeSec, static (listener, time) => listener.OnSetAttackTime(time));
        }
    }

    public void AddListener(IListener? listener, int priority = 0) => _listeners.Add(listener, priority);
    public void RemoveListener(IListener? listener) => _listeners.Remove(listener);

    public void InitTime()
    {
        m_count24Time = matchTime;
        _leftGameTimeSec = matchTime;
        m_gameMatchCountStop = true;
    }

    /// <summary>Takes length and limits from the match data, which hold for matches between accounts only.</summary>
    public void TakeLimits(MatchDetailData data)
    {
        matchTime = data.match_time;
        _leftGameTimeSec = matchTime;
        MAX_COUNT24_TIME = data.count24_time;
        overTimeLimit = data.overtime_limit;
        offlineTimeLimit = data.offline_time_limit;
        awardTime = data.award_time;
    }

    public void ResetCount24Time()
    {
        m_count24Time = _leftGameTimeSec;
        m_count24TimeStop = false;
        m_b24TimeUp = false;
    }

    public void StopBoth() => m_gameMatchCountStop = m_count24TimeStop = true;

    public void UpdateTime(Number deltaTime)
    {
        if (_matchCountEnable && !m_bOverTime && !m_gameMatchCountStop)
            CountMatch(deltaTime);
        if (!m_count24TimeStop && _gameCount24Enable && (_matchCountEnable || m_bOverTime))
            CountAttack(deltaTime);
        if (m_bOverTime)
            overTimer?.Update(deltaTime);
        offlineTimer?.Update(deltaTime);
        _fixedTimer?.Update(deltaTime);
    }

    void CountMatch(Number deltaTime)
    {
        _leftGameTimeSec -= deltaTime;
        if (_leftGameTimeSec >= Number.zero)
            return;
        StopBoth();
        _leftGameTimeSec = Number.zero;
        _listeners.Tell(static listener => listener.OnMatchTimeUp());
        _fixedTimer ??= new MatchUtils.Timer(TIME_UP_DELAY, DoGameTimeUp, 1);
    }

    void CountAttack(Number deltaTime)
    {
        _count24TimeSec -= deltaTime;
        if (_count24TimeSec >= Number.zero)
            return;
        m_count24TimeStop = true;
        m_b24TimeUp = true;
        _count24TimeSec = Number.zero;
        OnCount24TimeUp?.Invoke();
        _listeners.Tell(static listener => listener.OnAttackTimeUp());
    }

    public void DoGameTimeUp()
    {
        m_bTimeUp = true;
        OnGameTimeUp?.Invoke();
        _fixedTimer?.stop = true;
        _fixedTimer = null;
    }

    public void EnterOverTime()
    {
        _leftGameTimeSec = matchTime;
        m_bTimeUp = false;
        m_b24TimeUp = false;
        m_bOverTime = true;
        if (overTimeLimit != Number.zero)
            overTimer = new MatchUtils.Timer(overTimeLimit, m_match.GameOver, 1);
    }

    public void NoOverTime() => m_bOverTime = false;

    public void OnOffline()
    {
        if (offlineTimer == null && offlineTimeLimit != Number.zero)
            offlineTimer = new MatchUtils.Timer(offlineTimeLimit, m_match.GameOver, -1);
    }

    public void OnReconnect() => offlineTimer = null;

    public void InfiniteGameMode(Number limitTime)
    {
        _leftGameTimeSec = limitTime;
        m_gameMatchCountStop = true;
        fakeInfiniteMode = true;
    }
}
