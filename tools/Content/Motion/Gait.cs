using System.Numerics;
using Courtlark.Content.Portable;

namespace Courtlark.Content.Motion;

/// <summary>What is special about a way to step.</summary>
/// <param name="Width">Metres from the middle to each foot.</param>
/// <param name="Ahead">Share of a foot's path on the ground that lies ahead of the hips.</param>
/// <param name="Twist">How far hips and shoulders turn against each other, 1 as in a run.</param>
/// <param name="Rise">Half the metres by which the hips are higher on the loaded leg than between two steps; negative, as they sink there.</param>
/// <param name="Yaw">Degrees that the feet point outwards.</param>
/// <param name="Landing">Degrees that the toes are up, and the share of its time on the ground after which the foot lies flat.</param>
/// <param name="Leaving">Degrees that the heel is up at the end, the share of its time on the ground after which it rises, and how late it does.</param>
/// <param name="Arms">Names of the arm poses at both ends of the swing; null if the arms don't swing.</param>
sealed record Stride(float Width, float Ahead, float Twist, float Rise, float Yaw, (float Angle, float Until) Landing, (float Angle, float From, float Late) Leaving,
    (string Back, string Front)? Arms = null)
{
    public static readonly Stride
        Run = new(.085f, .32f, 1, -.034f, 4, (7, .18f), (55, .40f, 1.7f), ("pump-back", "pump-front")),

        // Defensive steps, that stay near the ground.
        Slide = new(.34f, .5f, .4f, -.018f, 24, (0, 0), (22, .6f, 1.6f));
}

/// <summary>
/// Steps that repeat. The foot on the ground moves back exactly as fast as the body moves on, so it can't slide; only the way
/// through the air is drawn. Phase 0: the right foot touches down; .5: the left one.
/// </summary>
sealed class Gait
{
    /// <summary>Heading in degrees: 0 ahead, 90 to the left, 180 back.</summary>
    readonly float speed, heading, onGround, contact, width, lift;

    readonly Stride stride;
    readonly Build build;
    readonly Vector3 way;
    readonly Curve along = new(), up = new(), pitch = new();

    /// <param name="speed">Metres per second.</param>
    /// <param name="knee">How high the knees come, 1 as usual.</param>
    public Gait(float speed, float heading, Stride stride, Build build, float knee)
    {
        (this.speed, this.heading, this.stride, this.build) = (speed, heading, stride, build);
        lift = knee * build.Knee;
        var period = stride == Stride.Slide ? .56f - .04f * speed : 2 / (2.15f + .19f * speed);
        Period = MathF.Round(Clip.FrameRate * period) / Clip.FrameRate;
        onGround = stride == Stride.Slide ? .50f : Math.Min(Math.Max(.26f, .40f - .022f * speed), .90f / (speed * Period));
        contact = speed * Period * onGround;
        width = stride.Width * build.Width;
        way = new(Scalar.Sin(heading * MathF.PI / 180), 0, Scalar.Cos(heading * MathF.PI / 180));

        float last = LandsAhead - contact, leaving = -speed * Period * (1 - onGround);
        if (stride == Stride.Slide)
            DrawLowStep(last, leaving);
        else
            DrawStride(last, leaving);
    }

    /// <summary>Seconds for a step of each foot; whole frames, so that the loop closes.</summary>
    public float Period { get; }

    public (string Back, string Front)? Arms => stride.Arms;

    /// <summary>How far ahead of the hips a foot lands.</summary>
    float LandsAhead => stride.Ahead * contact;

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
        var trails = stride == Stride.Slide && (left ? heading < 0 : heading > 0);
        var p = Curve.Wrap(phase - (left ? .5f : 0) + (trails ? .06f : 0), 1);
        var yaw = (left ? 1 : -1) * stride.Yaw;
        var (landing, leaving) = (stride.Landing, stride.Leaving);
        var side = new Vector3(left ? width : -width, 0, 0);
        if (p < onGround)
        {
            var u = p / onGround;
            var heel = u < landing.Until ? -landing.Angle * (1 - u / landing.Until)
                : leaving.Angle * Scalar.Pow(Math.Max(0, (u - leaving.From) / (1 - leaving.From)), leaving.Late);
            return new(side + way * (LandsAhead - speed * Period * p), yaw, heel, 0, true);
        }
        else
        {
            var u = (p - onGround) / (1 - onGround);
            var place = side + way * along.At(u);
            place.Y = Math.Max(0, up.At(u));
            return new(place, yaw, pitch.At(u), FootTrack.StraightenToes(leaving.Angle, u * (1 - onGround) * Period), false);
        }
    }

    /// <summary>Moves hips and spine in step, the shoulders against the hips. The body is lowest on the loaded leg and highest between two steps.</summary>
    public void Move(Pose pose, float phase, float hipsLead)
    {
        const float turn = 2 * MathF.PI;
        float loaded = onGround / 2, share = stride.Twist;
        float roll = Scalar.Cos(turn * (phase - loaded)), hips = Scalar.Cos(turn * (phase + hipsLead)), chest = Scalar.Cos(turn * (phase - .05f));
        pose.Pelvis += new Vector3(-.020f * build.Sway * roll, stride.Rise * Scalar.Cos(2 * turn * (phase - loaded - .02f)), 0);
        pose.PelvisTurn += new Vector3(0, 10 * share * hips, -4.5f * build.Sway * share * roll);
        pose.SpineTurn += new Vector3(1.5f * Scalar.Cos(2 * turn * (phase - loaded)), -10 * share * hips, 3 * build.Sway * share * roll);
        pose.ChestTurn += new Vector3(0, -13 * share * chest, 0);
    }

    /// <summary>0: this arm is back, 1: in front. Arms swing against the legs and a little late.</summary>
    public float Arm(bool left, float phase) => .5f - .5f * Scalar.Cos(2 * MathF.PI * (phase - .05f * build.Lag + (left ? .5f : 0)));
}
