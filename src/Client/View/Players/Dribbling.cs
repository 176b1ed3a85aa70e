namespace Courtlark.Client;

/// <summary>
/// Chooses how a player dribbles in front of his defender. The match repeats a few clips in a steady beat, and breaks them off before the
/// ball is in the other hand for it. Here one move follows from the other, as the player likes it: see <see cref="Manner.Dribbles"/>.
/// </summary>
sealed class Dribbling(PlayerView view)
{
    /// <summary>The moves that a manner can name, and whether the ball changes hands in them.</summary>
    static readonly Dictionary<string, bool> moves = new()
    {
        ["legs"] = true,
        ["legsFake"] = true,
        ["legsLow"] = true,
        ["behind"] = true,
        ["sway"] = true,
        ["hesitate"] = false,
        ["inOut"] = false,
        ["pound"] = false,
        ["jab"] = false,
        ["shield"] = false,
    };

    public static readonly string[] Moves = [.. moves.Keys];

    public static IEnumerable<string> Clips => Moves.SelectMany(move => new[] { ClipOf(move, true), ClipOf(move, false) });

    /// <summary>The dribble that people know as the one between the legs.</summary>
    const uint BETWEEN_LEGS_SKILL = 7252;

    /// <summary>Seconds within which the next dribble counts as a repeat.</summary>
    const float SOON = 1.5f;

    float beganAt = float.NegativeInfinity;
    int next;

    /// <summary>How many dribbles have followed each other soon.</summary>
    public int Repeated { get; private set; }

    /// <summary>He has dribbled just before, so he stays where he is.</summary>
    public bool Repeats => Repeated > 0;

    public static bool IsDribble(string clip) => clip is "crossoverRL" or "crossoverLR" or "hesitateR" or "hesitateL";

    static string ClipOf(string move, bool isRight) => (isRight, moves[move]) switch
    {
        (true, true) => move + "RL",
        (false, true) => move + "LR",
        (true, false) => move + "R",
        (false, false) => move + "L",
    };

    /// <summary>Whether the ball is drawn nearer to his right hand than to his left.</summary>
    public bool IsInRight => view.model is { ball.Position: var ball, palms: [{ } right, { } left] }
        && Vector3.DistanceSquared(right.Position, ball) < Vector3.DistanceSquared(left.Position, ball);

    /// <summary>What is drawn for a dribble that the match begins with this clip; null for the clip itself.</summary>
    public string? Begin(string clip)
    {
        Repeated = Clock.Now - beganAt < SOON ? Repeated + 1 : 0;
        beganAt = Clock.Now;
        var isBetweenLegs = view.player.m_StateMachine.GetState(PlayerState.State.eCrossOver) is PlayerState_Skill { m_curExecSkill.skill.id: BETWEEN_LEGS_SKILL };
        if (!Repeats && !isBetweenLegs)
            return null;
        var liked = view.Manner.Dribbles;
        // Who presses the button for this very move sees it first.
        var move = Repeats || view.player.m_bIsAI ? liked[next++ % liked.Length] : "legs";
        return ClipOf(move, Repeats ? IsInRight : clip is "crossoverRL" or "hesitateR");
    }
}
