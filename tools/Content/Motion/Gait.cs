using System.Numerics;
using Courtlark.Content.Portable;

namespace Courtlark.Content.Motion;

/// <summary>Slide: defensive steps, that stay near the ground.</summary>
enum Stride
{ Run, Walk, Slide }

/// <summary>
/// Steps that repeat. The foot on the ground moves back exactly as fast as the body moves on, so it can't slide; only the way
/// through the air is drawn. Phase 0: the right foot touches down; .5: the left one.
/// </summary>
sealed class Gait
{
    /// <summary>Heading in degrees: 0 ahead, 90 to the left, 180 back.</summary>
    readonly float speed, heading, onGround, contact, width, lift;

    readonly Stride stride;
    readonly bool low;

    readonly Build build;
    readonly Vector3 way;
    readonly Curve along = new(), up = new(), pitch = new();

    /// <param name="speed">Metres per second.</param>
    /// <param name="knee">How high the knees come, 1 as usual.</param>
    public Gait(float speed, float heading, Stride stride, Build build, float knee)
    {
        (this.speed, this.heading, this.stride, this.build) = (speed, heading, stride, build);
        low = stride == Stride.Slide;
        lift = knee * build.Knee;
        var period = stride switch
        {
            Stride.Slide => .56f - .04f * speed,
            Stride.Walk => 2 / (1.2f + .6f * speed),
            _ => 2 / (2.15f + .19f * speed),
        };
        Period = MathF.Round(Clip.FrameRate * period) / Clip.FrameRate;
        onGround = low ? .50f : stride == Stride.Walk ? .58f : Math.Min(Math.Max(.26f, .40f - .022f * speed), .90f / (speed * Period));
        contact = speed * Period * onGround;
        width = (low ? .34f : .085f) * build.Width;
        way = new(Scalar.Sin(heading * MathF.PI / 180), 0, Scalar.Cos(heading * MathF.PI / 180));

        float last = LandsAhead - contact, leaving = -speed * Period * (1 - onGround);
        switch (stride)
        {
            case Stride.Slide:
                DrawLowStep(last, leaving);
                break;
            case Stride.Walk:
                DrawWalk(last, leaving);
                break;
            default:
                DrawStride(last, leaving);
                break;
        }
    }

    /// <summary>Seconds for a step of each foot; whole frames, so that the loop closes.</summary>
    public float Period { get; }

    /// <summary>Where the arms are at both ends of their swing, if they do.</summary>
    public (string Back, string Front)? Arms => stride switch
    {
        Stride.Slide => null,
        Stride.Walk => ("swing-back", "swing-front"),
        _ => ("pump-back", "pump-front"),
    };

    /// <summary>How far ahead of the hips a foot lands.</summary>
    float LandsAhead => contact * stride switch { Stride.Slide => .5f, Stride.Walk => .37f, _ => .32f };

    public Vector3 Root(float time) => way * speed * time;

    /// <summary>Off the toe, heel to the seat, knee through, the shin swings out, the foot comes back to meet the ground.</summary>
    void DrawStride(float last, float leaving)
    {
        along.Set(0, last, leaving);
        along.Set(.24f, last - .06f);
        along.Set(.52f, -.10f);
        along.Set(.84f, LandsAhead + .07f);
        along.Set(1, LandsAhead, leaving * .8f);
        up.Set(0, 0, .5f);
        up.Set(.27f, .25f * lift);
        up.Set(.50f, .29f * lift);
        up.Set(.80f, .13f * lift);
        up.Set(1, 0, -.35f);
        pitch.Set(0, 55, 120);
        pitch.Set(.24f, 92);
        pitch.Set(.50f, 70);
        pitch.Set(.80f, 4);
        pitch.Set(1, -7);
    }

    /// <summary>One foot is always on the ground; the other swings close above it and lands on its heel.</summary>
    void DrawWalk(float last, float leaving)
    {
        along.Set(0, last, leaving);
        along.Set(.48f, -.04f);
        along.Set(.86f, LandsAhead + .025f);
        along.Set(1, LandsAhead, leaving * .6f);
        up.Set(0, 0, .1f);
        up.Set(.30f, .055f * lift);
        up.Set(.62f, .040f * lift);
        up.Set(.86f, .030f * lift);
        up.Set(1, 0, -.15f);
        pitch.Set(0, 58, 30);
        pitch.Set(.30f, 46);
        pitch.Set(.62f, 6);
        pitch.Set(.86f, -16);
        pitch.Set(1, -18);
    }

    void DrawLowStep(float last, float leaving)
    {
        along.Set(0, last, leaving);
        along.Set(1, LandsAhead, leaving);
        up.Set(0, 0);
        up.Set(.45f, .07f * lift);
        up.Set(1, 0, -.1f);
        pitch.Set(0, 22);
        pitch.Set(.4f, 14);
        pitch.Set(1, 0);
    }

    public FootGoal Foot(bool left, float phase)
    {
        var trails = low && (left ? heading < 0 : heading > 0);
        var p = Curve.Wrap(phase - (left ? .5f : 0) + (trails ? .06f : 0), 1);
        var yaw = (left ? 1 : -1) * (low ? 24 : 4);
        var side = new Vector3(left ? width : -width, 0, 0);
        if (p < onGround)
        {
            var u = p / onGround;
            var heel = low ? 22 * Scalar.Pow(Math.Max(0, (u - .6f) / .4f), 1.6f)
                : stride == Stride.Walk ? u < .15f ? -18 * (1 - u / .15f) : 58 * Scalar.Pow(Math.Max(0, (u - .50f) / .50f), 1.6f)
                : u < .18f ? -7 * (1 - u / .18f)
                : 55 * Scalar.Pow(Math.Max(0, (u - .40f) / .60f), 1.7f);
            return new(side + way * (LandsAhead - speed * Period * p), yaw, heel, 0, true);
        }
        else
        {
            var u = (p - onGround) / (1 - onGround);
            var place = side + way * along.At(u);
            place.Y = Math.Max(0, up.At(u));
            return new(place, yaw, pitch.At(u), FootTrack.StraightenToes(low ? 22 : 55, u * (1 - onGround) * Period), false);
        }
    }

    /// <summary>
    /// What hips and spine do in step: hips and shoulders go against each other. Who runs is lowest on the loaded leg and highest in
    /// the air, who walks the other way round.
    /// </summary>
    public void Move(Pose pose, float phase, float hipsLead)
    {
        const float turn = 2 * MathF.PI;
        float loaded = onGround / 2, share = stride switch { Stride.Slide => .4f, Stride.Walk => .55f, _ => 1 };
        float roll = Scalar.Cos(turn * (phase - loaded)), hips = Scalar.Cos(turn * (phase + hipsLead)), chest = Scalar.Cos(turn * (phase - .05f));
        pose.Pelvis += new Vector3(-.020f * build.Sway * roll, stride switch { Stride.Slide => -.018f, Stride.Walk => .015f, _ => -.034f } * Scalar.Cos(2 * turn * (phase - loaded - .02f)), 0);
        pose.PelvisTurn += new Vector3(0, 10 * share * hips, -4.5f * build.Sway * share * roll);
        pose.SpineTurn += new Vector3(1.5f * Scalar.Cos(2 * turn * (phase - loaded)), -10 * share * hips, 3 * build.Sway * share * roll);
        pose.ChestTurn += new Vector3(0, -13 * share * chest, 0);
    }

    /// <summary>0: this arm is back, 1: in front. Arms swing against the legs and a little late.</summary>
    public float Arm(bool left, float phase) => .5f - .5f * Scalar.Cos(2 * MathF.PI * (phase - .05f * build.Lag + (left ? .5f : 0)));
}
