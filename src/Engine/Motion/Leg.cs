using System.Numerics;

namespace Courtlark.Engine;

/// <summary>One leg of a <see cref="Stance"/>.</summary>
sealed class Leg(SceneObject foot)
{
    /// <summary>Metres above the body's ground: higher toes are in the air, lower ones bear the body or are lifted to the lowest height.</summary>
    const float GROUND = 0.06f, SOLE = 0.04f, LOWEST = 0.035f;

    /// <summary>Metres: a step is made when the foot stands so far from its place, on a gliding body a stride; farther in one picture, and the body was put elsewhere.</summary>
    const float STEP = 0.03f, STRIDE = 0.4f, JUMP = 0.6f;

    /// <summary>Metres from its place at which a foot steps in the middle of a fade, because the body leaves it behind.</summary>
    const float LEFT_BEHIND = 0.08f;

    /// <summary>How much of the pose a clip needs to lift a foot that stood.</summary>
    const float LIFTING = 0.1f;

    /// <summary>Metres a second: faster feet are not standing.</summary>
    const float SLOW = 0.8f;
    const float STEP_SECONDS = 0.22f, HASTY_STEP_SECONDS = 0.14f, STEP_HEIGHT = 0.07f;

    /// <summary>Of a step, after which the other leg may begin its own.</summary>
    const float HALFWAY = 0.5f;

    /// <summary>How much higher the foot of a gliding body is lifted for each metre of its step, and how high any foot at most.</summary>
    const float STRIDE_HEIGHT = 0.2f, HIGHEST_STEP = 0.15f;

    readonly SceneObject shin = foot.Parent!, thigh = foot.Parent!.Parent!;

    /// <summary>Feet turn around their toes, so these are what stays.</summary>
    readonly SceneObject toes = foot.Children.Count > 0 ? foot.Children[0] : foot;
    Way way;
    Vector3 shown, aside, bodyBefore;
    float step, stepSeconds;
    bool stands, wasDown;

    enum Way
    { Clip, Held, Stepping }

    public bool IsStepping => way == Way.Stepping && step < HALFWAY;

    /// <param name="arrived">How much of the pose the newest clip has: below 1 during a fade.</param>
    /// <param name="glides">See <see cref="Stance.Glides"/>.</param>
    /// <param name="waits">Another leg is making its step.</param>
    public void Settle(SceneObject body, float arrived, bool glides, bool waits)
    {
        var seconds = Clock.Delta;
        if (seconds <= 0)
            return;
        var clip = toes.Position;
        var height = body.FromWorld(clip).Y;
        var isDown = height < GROUND;
        var place = body.Position;
        if ((place - bodyBefore).LengthSquared() > JUMP * JUMP)
            (way, aside, shown) = (Way.Clip, default, clip);
        bodyBefore = place;

        var isFading = arrived < 1;
        // What stands when a fade begins stays, and what comes down meanwhile stays where it does.
        if ((isFading || glides) && way == Way.Clip && isDown && (stands || !wasDown || glides && height < SOLE))
            way = Way.Held;
        wasDown = isDown;

        var goal = clip;
        switch (way)
        {
            case Way.Held:
                aside = new(shown.X - clip.X, 0, shown.Z - clip.Z);
                goal += aside;
                if (!isDown && arrived > LIFTING)
                    way = Way.Clip;
                else if (isDown && arrived > 0.85f && aside.Length() > (glides ? STRIDE : STEP) && !waits)
                    (way, step, stepSeconds) = (Way.Stepping, 0, STEP_SECONDS);
                else if (isFading && !glides && aside.Length() > LEFT_BEHIND && !waits || IsOutOfReach(goal - clip))
                    (way, step, stepSeconds) = (Way.Stepping, 0, HASTY_STEP_SECONDS);
                else if (!isFading && !glides && aside.Length() < 0.002f)
                    way = Way.Clip;
                break;
            case Way.Stepping:
                step = Math.Min(1, step + seconds / stepSeconds);
                // Up before it goes, down when it is there.
                var gone = Math.Clamp((step - 0.15f) / 0.7f, 0, 1);
                goal += aside * (1 - gone * gone * (3 - 2 * gone));
                // The clip may lift it itself.
                goal.Y = Math.Max(goal.Y, place.Y + SOLE + Math.Min(STEP_HEIGHT + STRIDE_HEIGHT * aside.Length(), HIGHEST_STEP) * MathF.Sin(MathF.PI * step));
                if (step >= 1)
                    (way, aside) = (glides || isFading && isDown ? Way.Held : Way.Clip, default);
                break;
            default:
                aside *= MathF.Exp(-seconds * 12);
                if (aside.LengthSquared() < 1e-6f)
                    aside = default;
                goal += aside;
                break;
        }
        // Mixed poses sink into the ground.
        if (isFading && height < LOWEST)
            goal.Y += LOWEST - height;
        stands = isDown && (goal - shown).Length() < SLOW * seconds;
        shown = goal;
        if (goal != clip)
            Reach(foot.Position + goal - clip);
    }

    bool IsOutOfReach(Vector3 aside)
    {
        var hip = thigh.Position;
        return (foot.Position + aside - hip).Length() > ((shin.Position - hip).Length() + (foot.Position - shin.Position).Length()) * 0.998f;
    }

    /// <summary>The foot keeps its direction.</summary>
    void Reach(Vector3 goal)
    {
        var direction = foot.Rotation;
        Limb.Reach(foot, goal);
        foot.Rotation = direction;
    }
}
