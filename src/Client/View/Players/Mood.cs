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

    static readonly Face[] joys = [Face.Laugh, Face.Beam, Face.Smile];

    Face? shown, next;
    float left;

    /// <param name="seconds">Without them it stays until the next one, or until he follows the match again.</param>
    /// <param name="then">What follows, until then.</param>
    public void Show(Face face, float seconds = float.PositiveInfinity, Face? then = null) => (shown, left, next) = (face, seconds, then);

    /// <summary>Everybody has a way of their own to be glad.</summary>
    public void Rejoice() => Show(joys[view.player.m_id % joys.Length]);

    public void Calm() => shown = next = null;

    public void Update(float deltaTime)
    {
        left -= deltaTime;
        if (left <= 0)
            (shown, next, left) = (next, null, float.PositiveInfinity);
        view.model?.Face = shown ?? (view.player.CurState() is { } state ? efforts.GetValueOrDefault(state, Face.Own) : Face.Own);
    }
}
