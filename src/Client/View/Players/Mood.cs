namespace Courtlark.Client;

/// <summary>A player's face goes with the moment.</summary>
public sealed class Mood(PlayerView view)
{
    /// <summary>What he shows as long as he is at it.</summary>
    static readonly Dictionary<PlayerState.State, Face> efforts = new()
    {
        [PlayerState.State.eBlock] = Face.Grit,
        [PlayerState.State.eRebound] = Face.Grit,
        [PlayerState.State.eReboundingBall] = Face.Grit,
        [PlayerState.State.eDunk] = Face.Grit,
        [PlayerState.State.eFollowingDunk] = Face.Grit,
        [PlayerState.State.aAlleyoopDunk] = Face.Grit,
        [PlayerState.State.eLayup] = Face.Grit,
        [PlayerState.State.eFollowingLayup] = Face.Grit,
        [PlayerState.State.eBoxout] = Face.Grit,
        [PlayerState.State.eBoxoutCompete] = Face.Grit,
        [PlayerState.State.eBackCompete] = Face.Grit,
        [PlayerState.State.eBodyThrowCatch] = Face.Grit,
        [PlayerState.State.eBlocked] = Face.Gasp,
        [PlayerState.State.eStolen] = Face.Gasp,
        [PlayerState.State.eCrossed] = Face.Gasp,
        [PlayerState.State.eKnocked] = Face.Wince,
        [PlayerState.State.eBoxoutKnocked] = Face.Wince,
        [PlayerState.State.eCrossedDown] = Face.Wince,
        [PlayerState.State.eBackDown] = Face.Wince,
        [PlayerState.State.eFall] = Face.Wince,
        [PlayerState.State.eFallGround] = Face.Wince,
        [PlayerState.State.eFallLostBall] = Face.Wince,
        [PlayerState.State.eReboundFallDown] = Face.Wince,
        [PlayerState.State.eDunkHitFall] = Face.Wince,
    };

    /// <summary>Seconds for which he shows one face of joy, or of sorrow, before the next.</summary>
    const float JOY_TIME = 1.3f, SORROW_TIME = 1.6f;

    /// <summary>Seconds for which who is scored on winces.</summary>
    const float WINCE_TIME = 1.2f;

    /// <summary>What he shows until something else happens, and for how long each.</summary>
    (Face[] Faces, float Seconds)? turns;
    int turn;

    Face? shown;
    float left;

    /// <summary>For so many seconds; then he follows the match again.</summary>
    public void Show(Face face, float seconds) => (shown, left, turns) = (face, seconds, null);

    /// <summary>Everybody has ways of their own to be glad, and begins with the next one each time.</summary>
    public void Rejoice()
    {
        if (turns is not var (faces, _) || faces != view.Manner.Joys)
            (shown, left, turns) = (null, 0, (view.Manner.Joys, JOY_TIME));
    }

    /// <summary>He winces, and then shows in his own ways that he minds.</summary>
    public void Mourn()
    {
        Show(Face.Wince, WINCE_TIME);
        Regret();
    }

    /// <summary>The same when it has sunk in.</summary>
    public void Regret() => turns = (view.Manner.Sorrows, SORROW_TIME);

    public void Calm() => (shown, turns) = (null, null);

    public void Update(float deltaTime)
    {
        left -= deltaTime;
        if (left <= 0)
            (shown, left) = turns is var (faces, seconds) ? (faces[turn++ % faces.Length], seconds) : (null, 0);
        view.model?.Face = shown ?? (view.player.CurState() is { } state ? efforts.GetValueOrDefault(state, Face.Own) : Face.Own);
    }
}
