namespace Courtlark.Client;

/// <summary>How those take a result who only stand there: one team cheers, the other hangs its heads, and nobody stands in another's body.</summary>
sealed class Reactions(MatchView view)
{
    /// <summary>Seconds after which the first player reacts, then the next, so that they don't move as one.</summary>
    const float REACTION_TIME = 0.12f;

    /// <summary>Metres from one to the next, and how many a second they step aside.</summary>
    const float ROOM = 1, PACE = 1.5f;

    static readonly Number FADE_TIME = new(0, 200);

    readonly HashSet<PlayerView> reacting = [];
    float time;

    IEnumerable<PlayerView> Players => view.match.playerMgr.m_Players.Select(player => view.GetPlayerView(player.index)).OfType<PlayerView>();

    /// <param name="star">Has his own show, and all the room that he needs.</param>
    public void Update(float deltaTime, Team happy, PlayerView? star)
    {
        time += deltaTime;
        foreach (var one in Players)
        {
            if (one == star)
                continue;
            if (one.player is { m_bWithBall: false } player && player.CurState() == PlayerState.State.eStand && time >= REACTION_TIME * (player.index + 1) && reacting.Add(one))
                React(one, player.m_team == happy);
            if (reacting.Contains(one))
                foreach (var other in Players)
                    if (other == star || other.player.index < one.player.index)
                        StepAside(one, other, PACE * deltaTime);
        }
    }

    static void React(PlayerView one, bool isHappy)
    {
        var index = one.player.index;
        one.ShowsOwnClips = true;
        one.model?.Laugh(isHappy);
        one.animView?.CrossFade("", isHappy ? $"Winpos{1 + index % 2}" : $"Losepos{1 + index % 3}", FADE_TIME);
    }

    /// <summary>Nothing brings him back to his place in the match before it puts him elsewhere.</summary>
    static void StepAside(PlayerView one, PlayerView other, float most)
    {
        if (one.gameObject is not { } body || other.gameObject is not { } taken)
            return;
        var away = (body.Position - taken.Position) with { Y = 0 };
        var missing = ROOM - away.Length();
        if (missing > 0)
            body.Position += Vector3.Normalize(away + new Vector3(away.X < 0 ? -0.1f : 0.1f, 0, 0)) * Math.Min(missing, most);
    }

    public void End()
    {
        foreach (var one in reacting)
        {
            one.ShowsOwnClips = false;
            one.model?.Laugh(false);
        }
        reacting.Clear();
        time = 0;
    }
}
