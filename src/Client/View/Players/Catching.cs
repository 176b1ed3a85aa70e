namespace Courtlark.Client;

/// <summary>Both hands go out to a rebound or a pass, and stay on the ball until it is at its place in the clip.</summary>
sealed class Catching(PlayerView view)
{
    /// <summary>Most metres that the hands move away from their clip.</summary>
    const float LONGEST = 0.6f;

    /// <summary>Seconds before a rebound is in his hands at which they go out to it, and in which they do so.</summary>
    const float REBOUND_EARLY = 0.12f, REBOUND_TIME = 0.07f;

    /// <summary>Seconds before a pass arrives at which his hands go out to it, and in which it moves to its place in the clip.</summary>
    const float PASS_EARLY = 0.16f, SETTLING_TIME = 0.15f;

    /// <summary>Blend weights, 0 to 1.</summary>
    float toRebound, toPass;

    public void Update(float deltaTime)
    {
        MeetRebound(deltaTime);
        MeetPass(deltaTime);
    }

    void MeetRebound(float deltaTime)
    {
        if (view.player.CurState() != PlayerState.State.eRebound || view.Ball is not { } ball || view.model is not { catchBall: { } held } model)
        {
            toRebound = 0;
            return;
        }
        var isClose = !view.player.m_bWithBall && view.FindTouch() is { Left: < REBOUND_EARLY };
        toRebound = Move.Towards(toRebound, isClose ? 1 : 0, deltaTime / REBOUND_TIME);
        var way = Move.Towards(Vector3.Zero, ball.SeenAt - held.Position, LONGEST) * toRebound;
        if (way.Length() > 0.01f)
            foreach (var palm in model.palms)
                if (palm is { Parent: { } hand })
                    Limb.Reach(hand, hand.Position + way);
    }

    /// <summary>Also for a shot that he blocks and catches.</summary>
    void MeetPass(float deltaTime)
    {
        var meets = view.matchView.ballView?.ArrivesIn(view.player) < PASS_EARLY || view.BlocksShot && view.matchView.ballView?.FliesInto(view.player) == true;
        toPass = Move.Towards(toPass, meets ? 1 : 0, deltaTime / (meets ? PASS_EARLY : SETTLING_TIME));
        if (toPass == 0 || view.matchView.ballView is not { gameObject: { } shown } ball || view.model is not { palms: var palms })
            return;
        // In each frame a passed ball moves before the bodies do, and a held one after them.
        var place = meets ? shown.Position : ball.SeenAt;
        foreach (var palm in palms)
            if (palm != null)
                Palm.Lay(palm, place, toPass, LONGEST);
    }
}
