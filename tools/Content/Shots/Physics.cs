namespace Courtlark.Content.Shots;

/// <summary>A ball, a ring and a board.</summary>
sealed class Physics(Court court)
{
    /// <summary>The match pulls a loose ball with this share of gravity; a shot falls the same way.</summary>
    public static readonly Vec Gravity = new(0, -9.8 * 900 / 1024, 0);

    /// <summary>How far below the rim a shot counts as made.</summary>
    const double THROUGH_DEPTH = 0.08;

    const double STEP = 1.0 / 512;
    const double LONGEST_ARC = 3;

    public enum End
    {
        Rim,
        Board,
        Through,
        /// <summary>Past the ring on the outside.</summary>
        Past,
        /// <summary>Through the ring from below, or around the board: flights that we don't want.</summary>
        Forbidden,
    }

    /// <summary>Follows an arc to its next touch.</summary>
    public (End End, double Time) Follow(Vec start, Vec velocity, Vec acceleration)
    {
        var before = start - court.Rim;
        var gap = Gap(before);
        for (var time = STEP; time < LONGEST_ARC; time += STEP)
        {
            var now = start + velocity * time + acceleration * (time * time / 2) - court.Rim;
            var nowGap = Gap(now);
            if (nowGap < 0 && nowGap < gap)
                return (End.Rim, time - STEP);
            var inside = now.Flat.Length < Court.RimRadius;
            if (TouchesBoard(now))
                return (TouchesBoard(before) || before.Z > Court.BoardDistance - Court.BallRadius ? End.Forbidden : End.Board, time - STEP);
            if (inside && before.Y < 0 && now.Y >= 0)
                return (End.Forbidden, time);
            if (now.Y < -THROUGH_DEPTH && velocity.Y + acceleration.Y * time < 0)
                return (inside ? End.Through : End.Past, time);
            before = now;
            gap = nowGap;
        }
        return (End.Past, LONGEST_ARC);
    }

    /// <summary>The velocity after a touch that leaves some of the speed, straight off and along what was touched.</summary>
    public Vec Reflect(End touched, Vec position, Vec velocity, double off, double along)
    {
        var arm = position - court.Rim;
        var normal = touched == End.Board ? new(0, 0, -1) : (arm - arm.Flat.Unit * Court.RimRadius).Unit;
        var into = normal * velocity.Dot(normal);
        return (velocity - into) * along - into * off;
    }

    /// <summary>The space between the ball and the rim's wire.</summary>
    static double Gap(Vec fromRim)
    {
        var outside = fromRim.Flat.Length - Court.RimRadius;
        return Math.Sqrt(outside * outside + fromRim.Y * fromRim.Y) - Court.BallRadius;
    }

    static bool TouchesBoard(Vec fromRim) =>
        fromRim.Z > Court.BoardDistance - Court.BallRadius
        && Math.Abs(fromRim.X) < Court.BoardHalfWidth + Court.BallRadius
        && fromRim.Y + Court.RimHeight is > Court.BoardBottom - Court.BallRadius and < Court.BoardTop + Court.BallRadius;
}
