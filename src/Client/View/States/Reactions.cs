namespace Courtlark.Client;

/// <summary>How those take a result who only stand there: one team cheers, and the other hangs its heads.</summary>
sealed class Reactions(MatchView view)
{
    /// <summary>Seconds after which the first player reacts, then the next, so that they don't move as one.</summary>
    const float REACTION_TIME = 0.12f;

    /// <summary>How much the camera counts beside the star.</summary>
    const float TO_CAMERA = 1.1f;

    static readonly Number FADE_TIME = new(0, 200);

    readonly HashSet<PlayerView> reacting = [];
    float time;

    IEnumerable<PlayerView> Players => view.match.playerMgr.m_Players.Select(player => view.GetPlayerView(player.index)).OfType<PlayerView>();

    /// <param name="star">Has his own show.</param>
    public void Update(float deltaTime, Team happy, PlayerView? star)
    {
        time += deltaTime;
        foreach (var one in Players)
        {
            if (one == star)
                continue;
            if (one.player is { m_bWithBall: false } player && player.CurState() == PlayerState.State.eStand && time >= REACTION_TIME * (player.index + 1) && reacting.Add(one))
                React(one, player.m_team == happy, star);
        }
    }

    static void React(PlayerView one, bool isHappy, PlayerView? star)
    {
        var index = one.player.index;
        if (star != null)
            one.Facing = Way(one, star, isHappy);
        one.ShowsOwnClips = true;
        one.model?.Laugh(isHappy);
        one.animView?.CrossFade("", isHappy ? $"Winpos{1 + index % 2}" : $"Losepos{1 + index % 3}", FADE_TIME);
    }

    /// <summary>Friends turn to the star and rivals away from him, all of them so that the camera still sees their faces.</summary>
    static Vector3 Way(PlayerView one, PlayerView star, bool isHappy)
    {
        var towards = IM.Utils.Convert(star.player.position - one.player.position) with { Y = 0 };
        return Vector3.Normalize(Move.Towards(Vector3.Zero, isHappy ? towards : -towards, 1) - TO_CAMERA * Vector3.UnitZ);
    }

    public void End()
    {
        foreach (var one in reacting)
        {
            one.ShowsOwnClips = false;
            one.Facing = null;
            one.model?.Laugh(false);
        }
        reacting.Clear();
        time = 0;
    }
}
