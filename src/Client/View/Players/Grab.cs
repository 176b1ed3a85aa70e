namespace Courtlark.Client;

/// <summary>Defenders grab for a pass that flies by. They miss it: whoever gets a pass reaches it in his own way.</summary>
sealed class Grab(PlayerView view)
{
    /// <summary>Metres: from his chest to the way of a pass that he grabs for, by which his hand misses the ball, and how far his arm reaches.</summary>
    const float PASSING_BY = 1.4f, MISSED_BY = 0.3f, ARM = 0.56f;

    /// <summary>Seconds before a pass is beside him at which he reaches out, and after it at which he gives up.</summary>
    const float EARLY = 0.2f, LATE = 0.12f;

    /// <summary>Seconds in which his arm reaches out, and comes back.</summary>
    const float OUT_TIME = 0.13f, BACK_TIME = 0.35f;

    /// <summary>Degrees that he bends for a pass at shoulder height, and more for each metre that it is lower.</summary>
    const float BEND = 10, LOW_BEND = 22;

    /// <summary>Blend weight of the arm, 0 to 1, and the index of its palm.</summary>
    float reaching;
    int side;

    /// <summary>What he grabs for, or did last.</summary>
    Vector3 goal;

    public void Update(float deltaTime)
    {
        if (view.model is not { chest: { } chest, palms: [{ } right, { } left] } model)
            return;
        var found = Find(chest.Position);
        goal = found ?? goal;
        if (found != null && reaching == 0)
            side = Vector3.Distance(right.Position, goal) < Vector3.Distance(left.Position, goal) ? 0 : 1;
        reaching = Move.Towards(reaching, found != null ? 1 : 0, deltaTime / (found != null ? OUT_TIME : BACK_TIME));
        if (reaching <= 0 || model.palms[side] is not { Parent: { Parent.Parent: { } arm } hand })
            return;
        var share = Move.Smooth(reaching);
        var way = (goal - chest.Position) with { Y = 0 };
        var bend = BEND + LOW_BEND * Math.Max(arm.Position.Y - goal.Y, 0);
        chest.Rotation = Turn.About(Vector3.Cross(Vector3.UnitY, way), bend * share) * chest.Rotation;
        var reached = goal - arm.Position;
        var distance = Math.Max(reached.Length(), MISSED_BY);
        Limb.Reach(hand, Vector3.Lerp(hand.Position, arm.Position + reached * (Math.Min(distance - MISSED_BY, ARM) / distance), share));
    }

    /// <summary>Where a rival's pass goes past him.</summary>
    Vector3? Find(Vector3 chest)
    {
        if (view.IsOnErrand || view.matchView.ballView is not { } ball)
            return null;
        if (!view.IsFreeToContest || ball.PassingTeam == view.player.m_team || view.PassingBall is not var (place, left)
            || left is <= -LATE or >= EARLY || Vector3.Distance(chest, place) >= PASSING_BY)
            return null;
        return left > 0 ? place : ball.SeenAt;
    }
}
