using System.Numerics;
using Courtlark.Content.Portable;

namespace Courtlark.Content.Motion;

/// <summary>One foot in an action: it stays where it is planted as long as it can, then steps, or hangs from the hip while in the air.</summary>
sealed class FootTrack(bool left)
{
    /// <summary>A step takes this long, in seconds, and longer for each metre of its way.</summary>
    const float STEP_TIME = .20f, STEP_TIME_PER_METRE = .14f;

    /// <summary>How near, in metres, a new place has to be for the foot not to move at all.</summary>
    const float SAME_PLACE = .004f;

    const float FOREVER = 99;

    /// <summary>Seconds in which the heel lifts before a step, and the sole comes down after it.</summary>
    const float LIFTING = .15f, SETTLING = .09f;

    /// <summary>Either a place on the ground (Air is none) or one below the hip. Jumps: the foot leaves the ground at this very moment.</summary>
    sealed record Key(float Time, Vector3 Place, float Yaw, LegSpot? Air, bool Jumps);

    sealed class Stand
    {
        public float From, To, Yaw;
        public Vector3 Place;
        public bool Jumps;

        /// <summary>Degrees by which the heel should lift before the foot leaves, and by which it has to so that the leg reaches.</summary>
        public float LeavingPitch = 30, Heel = 30;

        /// <summary>A step lands on its heel, unless the foot leaves again at once.</summary>
        public float LandingPitch => To - From > LIFTING + SETTLING ? -7 : 0;
    }

    /// <summary>From one place to the next; Hip and Pitch are the path through the air of a foot that hangs.</summary>
    sealed record Swing(Stand From, Stand To)
    {
        public Track? Hip;
        public Curve Pitch = new();
    }

    readonly List<Key> keys = [];
    readonly List<Stand> stands = [];
    readonly List<Swing> swings = [];

    /// <summary>When the foot comes down.</summary>
    public IEnumerable<float> Steps => stands.Skip(1).Where(stand => stand.From < FOREVER).Select(stand => stand.From);

    public void Plant(float time, Vector3 place, float yaw, bool jumps = false)
    {
        keys.RemoveAll(key => MathF.Abs(key.Time - time) < 1e-4f && key.Air == null);
        keys.Add(new(time, place, yaw, null, jumps));
    }

    public void Hang(float time, LegSpot spot)
    {
        keys.RemoveAll(key => MathF.Abs(key.Time - time) < 1e-4f && key.Air != null);
        keys.Add(new(time, default, 0, spot, false));
    }

    /// <summary>Where the foot stands, or last stood, at a time.</summary>
    public (Vector3 Place, float Yaw) PlaceAt(float time)
    {
        var planted = keys.Where(key => key.Air == null);
        var last = planted.Where(key => key.Time <= time + 1e-4f).MaxBy(key => key.Time) ?? planted.FirstOrDefault()
            ?? throw new FormatException("the feet have no place to start from");
        return (last.Place, last.Yaw);
    }

    public bool HangsBetween(float from, float to) => keys.Any(key => key.Air != null && key.Time > from - 1e-3f && key.Time < to);

    /// <summary>Computes the foot's path from the places where it stands or hangs.</summary>
    /// <param name="pelvis">The hips in the world.</param>
    /// <param name="hip">This leg's joint in the world.</param>
    public void Draw(Func<float, Vector3> pelvis, Func<float, Vector3> hip)
    {
        keys.Sort((a, b) => a.Time.CompareTo(b.Time));
        FindStands();
        foreach (var stand in stands)
            if (stand.To < FOREVER)
                LeaveWhenOutOfReach(stand, hip);
        if (keys[^1].Air != null)
            stands.Add(new() { From = FOREVER - 1, To = FOREVER, Place = stands[^1].Place, Yaw = stands[^1].Yaw });
        for (var i = 0; i + 1 < stands.Count; i++)
            swings.Add(DrawSwing(stands[i], stands[i + 1], pelvis, hip));
    }

    void FindStands()
    {
        Stand? current = null;
        for (var i = 0; i < keys.Count; i++)
        {
            var key = keys[i];
            if (key.Air != null)
                continue;
            var stays = current is { Jumps: false } && keys[i - 1].Air == null && Vectors.Distance(current.Place, key.Place) < SAME_PLACE;
            if (stays)
                current!.To = key.Time;
            else
                stands.Add(current = new() { From = i == 0 ? -9 : key.Time, To = key.Time, Place = key.Place, Yaw = key.Yaw });
            current!.Jumps = key.Jumps;
            if (i + 1 == keys.Count)
                current.To = FOREVER;
            else
                current.To = key.Jumps ? key.Time - 1e-3f : LeavingTime(key, keys[i + 1]);
        }
    }

    static float LeavingTime(Key key, Key next)
    {
        var way = Vectors.Distance(next.Place, key.Place);
        if (next.Air == null && way < SAME_PLACE)
            return key.Time;
        return Math.Max(key.Time, next.Time - (next.Air != null ? .16f : STEP_TIME + STEP_TIME_PER_METRE * way));
    }

    void LeaveWhenOutOfReach(Stand stand, Func<float, Vector3> hip)
    {
        for (var time = Math.Max(stand.From, 0) + .05f; time < stand.To - .02f; time += .01f)
        {
            Pose.LiftHeel(left, hip(time), stand.Place, stand.Yaw, 0, out var far);
            if (far <= SAME_PLACE)
                continue;
            stand.To = time;
            return;
        }
    }

    Swing DrawSwing(Stand from, Stand to, Func<float, Vector3> pelvis, Func<float, Vector3> hip)
    {
        const float landingPitch = 24;
        var swing = new Swing(from, to);
        var hanging = keys.Where(key => key.Air != null && key.Time > from.To - 1e-3f && key.Time < to.From).ToList();
        from.LeavingPitch = hanging.Count > 0 ? 50 : 30;
        from.Heel = Pose.LiftHeel(left, hip(from.To), from.Place, from.Yaw, from.LeavingPitch, out _);
        if (hanging.Count == 0)
            return swing;

        swing.Hip = new();
        swing.Hip.Set(from.To, Pose.Ankle(left, from.Place, from.Yaw, from.Heel) - pelvis(from.To));
        swing.Pitch.Set(from.To, from.Heel);
        foreach (var key in hanging)
        {
            var time = Math.Max(key.Time, from.To + .05f);
            var foot = key.Air!.Foot;
            swing.Hip.Set(time, new((left ? 1 : -1) * (Skeleton.Rest[Skeleton.Thigh].X + foot.X), foot.Y - .03f, foot.Z));
            swing.Pitch.Set(time, key.Air.Toe);
        }
        if (to.From < FOREVER - 2)
        {
            swing.Hip.Set(to.From, Pose.Ankle(left, to.Place, to.Yaw, landingPitch) - pelvis(to.From));
            swing.Pitch.Set(to.From, landingPitch);
        }
        return swing;
    }

    /// <param name="pelvis">The hips in the world at this time.</param>
    /// <returns>The foot in the world.</returns>
    public FootGoal At(float time, Vector3 pelvis)
    {
        foreach (var stand in stands)
            if (time >= stand.From && time <= stand.To)
                return new(stand.Place, stand.Yaw, PitchOnGround(stand, time), 0, true);

        var swing = swings.First(swing => time > swing.From.To && time < swing.To.From);
        float u = (time - swing.From.To) / (swing.To.From - swing.From.To), eased = u * u * u * (u * (u * 6 - 15) + 10);
        var yaw = Scalar.Lerp(swing.From.Yaw, swing.To.Yaw, eased);
        var toes = StraightenToes(swing.From.Heel, time - swing.From.To);
        if (swing.Hip != null)
        {
            var pitch = swing.Pitch.At(time);
            var place = pelvis + swing.Hip.At(time) - Pose.Ankle(left, Vector3.Zero, yaw, pitch);
            place.Y = Math.Max(place.Y, 0);
            return new(place, yaw, pitch, toes, false);
        }
        else
        {
            var way = Vectors.Distance(swing.To.Place, swing.From.Place);
            var place = Vectors.Lerp(swing.From.Place, swing.To.Place, eased);
            place.Y += (.05f + .20f * way) * 16 * u * u * (1 - u) * (1 - u);
            var pitch = swing.From.Heel * (1 - u) * (1 - u) * (1 + 3 * u) + 55 * Math.Min(1, way) * Scalar.Sin(MathF.PI * u) * (1 - u)
                + swing.To.LandingPitch * u * u;
            return new(place, yaw, pitch, toes, false);
        }
    }

    /// <summary>The heel comes down after a step and lifts before the next one.</summary>
    float PitchOnGround(Stand stand, float time)
    {
        float pitch = 0, left = stand.To - time, since = time - stand.From;
        if (left < LIFTING && swings.Any(swing => swing.From == stand))
        {
            var u = 1 - left / LIFTING;
            pitch = stand.LeavingPitch * Ease.Smooth(u) * (.5f + .5f * u);
        }
        if (since < SETTLING && swings.Find(swing => swing.To == stand) is { } before)
        {
            var u = 1 - since / SETTLING;
            pitch = Math.Max(pitch, 0) + (before.Hip != null ? 24 : stand.LandingPitch) * u * u;
        }
        return pitch;
    }

    /// <summary>The toes were flat on the ground and straighten after they leave it.</summary>
    public static float StraightenToes(float heel, float since)
    {
        var bent = Math.Max(0, 1 - since / .12f);
        return 12 + (heel - 12) * bent * bent;
    }
}
