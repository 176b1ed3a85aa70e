namespace Courtlark.Client;

/// <summary>Builds suspense around a shot, and releases it.</summary>
public partial class MatchView
{
    /// <summary>Seconds at the end of a match in which each shot may decide it.</summary>
    const float LAST_SECONDS = 10;

    /// <summary>Seconds for which the spectators hold their breath at most, and for which they are in disbelief after a miss.</summary>
    const float BREATH_TIME = 2.5f, DISBELIEF_TIME = 1.8f;

    /// <summary>Game time in seconds until which they hold their breath.</summary>
    float breathlessUntil;

    public MatchSoundView? Sound => GetChild<MatchSoundView>((int)ViewType.Sound);

    /// <summary>The team that is behind can at least tie with one basket.</summary>
    public bool IsClose => Math.Abs(_match.m_homeScore - _match.m_awayScore)
        <= Math.Max(_match.GetScore(CoreConst.PT_3), _match.point4Pos.Count > 0 ? _match.GetScore(CoreConst.PT_4) : 0);

    /// <summary>The next basket may decide the match.</summary>
    public bool IsTense => _match.IsInState(MatchState.State.ePlaying) && IsClose
        && _match.m_gameTime is var clock && (clock.m_bOverTime || clock.m_gameMatchCountEnable && (float)clock.remainingTime < LAST_SECONDS);

    /// <summary>The spectators hold their breath until it is known whether a shot counts.</summary>
    public void HoldBreath()
    {
        if (!enabled || Clock.Now < breathlessUntil)
            return;
        breathlessUntil = Clock.Now + BREATH_TIME;
        Sound?.HoldBreath(BREATH_TIME);
    }

    /// <summary>The ball rolls around the ring, and nobody knows where it will fall.</summary>
    public void ShowRoll()
    {
        if (!enabled)
            return;
        HoldBreath();
        Sound?.Roll();
    }

    /// <param name="isSurprise">They react even if they haven't held their breath.</param>
    void Breathe(bool missed, bool isSurprise = false)
    {
        if (Clock.Now >= breathlessUntil && !isSurprise)
            return;
        breathlessUntil = 0;
        Sound?.Breathe(missed);
        if (missed)
            sceneView?.Groan(DISBELIEF_TIME);
    }
}
