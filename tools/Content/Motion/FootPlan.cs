using System.Numerics;

namespace Courtlark.Content.Motion;

/// <summary>Where a recipe lets the feet step and jump; becomes their tracks when the path of the body is known.</summary>
sealed class FootPlan(Clip clip, LegSpot hanging)
{
    readonly record struct Step(bool Left, float Time, Vector3 Place, float Yaw);
    readonly record struct TakeOff(bool Left, Jump Jump, bool Pushes, bool FromBoth);

    readonly List<Step> steps = [];
    readonly List<TakeOff> takeOffs = [];

    /// <summary>The foot lands at this place, measured outwards and ahead from the body at that moment, and stays there until its next step.</summary>
    public void AddStep(bool left, float time, Vector3 place, float yaw) => steps.Add(new(left, time, place, yaw));

    public void AddJump(Jump jump, bool leftPushes, bool rightPushes)
    {
        takeOffs.Add(new(true, jump, leftPushes, leftPushes && rightPushes));
        takeOffs.Add(new(false, jump, rightPushes, leftPushes && rightPushes));
    }

    public void Draw()
    {
        // In order of time, because a jump takes off from where the last step ended.
        var moves = steps.Select(step => (step.Time, Order: 0, Act: (Action)(() => Plant(step))))
            .Concat(takeOffs.Select(takeOff => (Time: takeOff.Jump.Off, Order: 1, Act: (Action)(() => Leave(takeOff)))));
        foreach (var move in moves.OrderBy(move => move.Time).ThenBy(move => move.Order))
            move.Act();

        foreach (var (foot, thigh) in ((FootTrack, int)[])[(clip.LeftFoot, Skeleton.Thigh), (clip.RightFoot, Skeleton.Thigh + Skeleton.LegStep)])
        {
            foot.Draw(time => clip.HipsInWorld(clip.Torso(time), time),
                time => clip.ToWorld(clip.Torso(time).At(Skeleton.Pelvis, Skeleton.Rest[thigh]), time));
            if (!clip.IsLoop)
                clip.Events.AddRange(foot.Steps.Where(time => !clip.Jumps.Exists(jump => MathF.Abs(jump.Land - time) < .05f))
                    .Select(time => new ClipEvent(time, "OnStep", [])));
        }
    }

    void Plant(Step step) => Foot(step.Left).Plant(step.Time, clip.ToWorld(step.Place, step.Time), step.Yaw);

    /// <summary>The pushing foot stays until the jump, and comes down a little wider, not at the same moment as the other.</summary>
    void Leave(TakeOff takeOff)
    {
        var (jump, foot) = (takeOff.Jump, Foot(takeOff.Left));
        var (stood, yaw) = foot.PlaceAt(jump.Off);
        if (takeOff.Pushes)
            foot.Plant(jump.Off, stood, yaw, jumps: true);
        var landing = takeOff.FromBoth ? clip.ToBody(stood, jump.Off) : takeOff.Left ? new(.15f, 0, .08f) : new(-.15f, 0, -.05f);
        landing = new(landing.X * 1.12f, 0, Math.Clamp(landing.Z, -.2f, .2f) + .04f);
        if (!foot.HangsBetween(jump.Off + .06f, jump.Land))
            foot.Hang((jump.Off + jump.Land) / 2, hanging);
        var lands = jump.Land + (takeOff.Left ? 0 : .035f);
        foot.Plant(lands, clip.ToWorld(landing, lands), yaw);
    }

    FootTrack Foot(bool left) => left ? clip.LeftFoot : clip.RightFoot;
}
