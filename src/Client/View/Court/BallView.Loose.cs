namespace Courtlark.Client;

/// <summary>Flights of a ball that belongs to nobody.</summary>
public sealed partial class BallView
{
    /// <summary>
    /// Falls, bounces and rolls from where the match last released the ball. In the match it bounces chest-high for seconds; here each
    /// bounce takes more of its speed, so that players soon have to bend and dive for it.
    /// </summary>
    class Loose : Flight
    {
        /// <summary>Part of its speed that the ball keeps in a bounce, and metres a second below which it rolls.</summary>
        const float BOUNCE = 0.46f, ROLLING = 0.6f;

        /// <summary>Seconds within which any ball has landed.</summary>
        const float LONGEST_FALL = 3;

        /// <summary>Seconds after a touch at which the ball is farthest off the match's path, begins to return to it, and is back on it.</summary>
        const float AWAY = 0.5f, RETURNING = 1.3f, BACK = 2.6f;

        /// <summary>Seconds over which the ball moves from where it was drawn to its own path.</summary>
        const float LEAVING_TIME = 0.2f;

        protected readonly IM.Vector3 start, velocity;

        /// <summary>When and where it first comes down, and how fast.</summary>
        protected readonly float landingTime;
        protected readonly Vector3 landing;
        readonly float landingPace, gravity;
        readonly Clearance clearance;

        /// <summary>Seconds since the match released it.</summary>
        protected float time;
        int bounces;

        /// <summary>From its own path to where it was drawn when it set off.</summary>
        Vector3? leaving;

        /// <summary>Seconds for which it stays at the hand that has knocked it loose.</summary>
        float resting;

        /// <summary>After a basket: how far the net and bodies have pushed it off its path.</summary>
        Vector3 aside;

        /// <summary>After a touch that doesn't win the ball: its final and first offset from the match's path, how many metres it hops, and when.</summary>
        Vector3 spring, sprungFrom;
        float hop, sprungAt = float.PositiveInfinity;

        /// <summary>Seconds since such a touch; below 0 if there was none.</summary>
        public float Springing => time - sprungAt;

        /// <summary>It was touched and isn't back on the match's path yet.</summary>
        bool IsAway => Springing is > 0 and < BACK;

        public Loose(BallView view) : base(view)
        {
            (start, velocity, clearance) = (ball.initPos, ball.initVel, new(view));
            gravity = Gravity;
            if (ball.m_loseBallSimulator is not { } simulator
                || simulator.DoSimulate(start, velocity, Number.zero, Exact(LONGEST_FALL)).events is not [{ fTime: var contact, fEventParam: var pace }, ..])
                return;
            (landingTime, landingPace) = ((float)contact, (float)pace);
            landing = OnCourt(simulator.DoSimulate(start, velocity, Number.zero, contact).vecPos);
        }

        public override Vector3? Move(Vector3 place, float deltaTime)
        {
            if (PlaceIn(deltaTime) is not { } next)
                return null;
            if (time < resting && Vector3.Distance(next, view.seenAt) < FARTHEST_GRAB)
            {
                time += deltaTime;
                return view.seenAt;
            }
            leaving ??= PlaceIn(0) is { } start && Vector3.Distance(start, view.seenAt) < FARTHEST_GRAB ? view.seenAt - start : Vector3.Zero;
            time += deltaTime;
            next += leaving.Value * Math.Max(1 - (time - resting) / LEAVING_TIME, 0);
            var (_, hops) = HopAt(time);
            if (hops > bounces)
                view._matchView.Sound?.Bounce(hops);
            bounces = hops;
            place = ball.position.y <= ball.m_ballRadius && !IsAway
                ? Engine.Move.Towards(view.IsInPlay ? place - clearance.Aside : place, IM.Utils.Convert(ball.position), (float)ball.curVel.magnitude * deltaTime)
                : Bend(next + aside, FindMeeting());
            if (view.IsInPlay)
                return clearance.Pass(place, deltaTime);
            var off = Engine.Move.Towards(Vector3.Zero, view.WayThroughNet(place) ?? view.WayOffBodies(place), PACE_ASIDE * deltaTime);
            aside += off;
            return place + off;
        }

        /// <summary>Where the ball will be if nobody touches it; null when it lies still or is held.</summary>
        public virtual Vector3? PlaceIn(float seconds)
        {
            if (ball is not { m_owner: null, m_ballState: BallState.eLoseBall or BallState.eRebound, m_loseBallSimulator: { } simulator })
                return null;
            if (ball.curVel == IM.Vector3.zero)
                return IsAway ? Spring(IM.Utils.Convert(ball.position), Springing + seconds) : null;
            var place = OnCourt(simulator.DoSimulate(start, velocity, Exact(time), Exact(time + seconds)).vecPos);
            if (HopAt(time + seconds) is (var height, > 0))
                place.Y = height;
            return Springing + seconds > 0 ? Spring(place, Springing + seconds) : place + sprungFrom;
        }

        /// <param name="way">Metres along the floor.</param>
        /// <param name="hop">Metres up.</param>
        public void SpringAway(Vector3 way, float hop)
        {
            sprungFrom = IsAway ? WayOff(Springing) : Vector3.Zero;
            (spring, this.hop, sprungAt) = (sprungFrom + way, hop, time + MatchView.HIT_TIME);
            if (time == 0)
                resting = MatchView.HIT_TIME;
        }

        /// <summary>Its offset along the floor, so many seconds after the touch.</summary>
        Vector3 WayOff(float then)
        {
            var left = 1 - Math.Min(then / AWAY, 1);
            return Vector3.Lerp(spring, sprungFrom, left * left) * Math.Clamp((BACK - then) / (BACK - RETURNING), 0, 1);
        }

        Vector3 Spring(Vector3 place, float then)
        {
            var springing = Math.Min(then / AWAY, 1);
            place += WayOff(then) + 4 * hop * springing * (1 - springing) * Vector3.UnitY;
            return OnCourt(new(Exact(place.X), Exact(place.Y), Exact(place.Z)));
        }

        /// <summary>The ball's height after so many seconds, and how often it has bounced by then.</summary>
        (float Height, int Bounces) HopAt(float then)
        {
            var bounces = 0;
            var pace = landingPace;
            for (then -= landingTime; then >= 0; then -= 2 * pace / gravity)
            {
                bounces++;
                pace *= BOUNCE;
                if (pace < ROLLING)
                    return ((float)ball.m_ballRadius, bounces);
                if (then < 2 * pace / gravity)
                    return ((float)ball.m_ballRadius + (pace - gravity * then / 2) * then, bounces);
            }
            return (0, 0);
        }

        protected Vector3 OnCourt(IM.Vector3 place)
        {
            view._matchView.match.mCurScene.mGround.BoundInZone(ref place, true);
            return IM.Utils.Convert(place);
        }
    }

    /// <summary>A blocked ball stays at the hand for a moment and then leaves it fast. It lands when and where it does in the match; until then nobody can pick it up.</summary>
    sealed class Struck : Loose
    {
        /// <summary>
        /// Four times the arc's height above a straight line, in metres, and how much faster than average the ball starts. The high arc
        /// rises half a metre above the hand; the low one passes in front of the ring.
        /// </summary>
        static readonly (float Rise, float Push) high = (6.4f, 2.4f), low = (2.6f, 0.8f);

        /// <summary>
        /// Metres: a ball that lands less far to the side flies in a curve, or it would seem to fall from the ring. This is also how
        /// far in front of the ring one passes.
        /// </summary>
        const float FAR = 2.6f;

        /// <summary>Metres that the hand has to be to the side of the ring for the ball to pass in front of it.</summary>
        const float BESIDE = 1;

        /// <summary>The maximum of x (1 - x)².</summary>
        const float HIGHEST = 4 / 27f;

        readonly Vector3 hand, bow;
        readonly (float Rise, float Push) arc = high;

        public Struck(BallView view, Vector3 hand) : base(view)
        {
            this.hand = hand;
            var ring = Ring;
            var across = landing.X - hand.X;
            var passing = (ring.X - hand.X) / across;
            if (Math.Abs(ring.X - hand.X) > BESIDE && passing is > 0 and < 1)
                (arc, bow) = (low, -Vector3.UnitZ * Math.Max(FAR - ring.Z + float.Lerp(hand.Z, landing.Z, passing), 0));
            else
                bow = Vector3.UnitX * (landing.X < ring.X ? -1 : 1) * Math.Max(FAR - Math.Abs(across), 0) / 2;
        }

        public bool IsNew => time == 0;

        /// <summary>Its approximate velocity from the hand, in metres a second.</summary>
        public Vector3 Way => (landing - hand) * (1 + arc.Push) + bow / HIGHEST;

        public override Vector3? PlaceIn(float seconds)
        {
            var then = time + seconds;
            if (then >= landingTime || ball.m_owner != null)
                return base.PlaceIn(seconds);
            if (then <= MatchView.HIT_TIME)
                return hand;
            var part = (then - MatchView.HIT_TIME) / (landingTime - MatchView.HIT_TIME);
            var early = part * (1 - part) * (1 - part);
            var place = Vector3.Lerp(hand, landing, part + arc.Push * early) + bow * early / HIGHEST;
            place.Y = float.Lerp(hand.Y, landing.Y, part) + arc.Rise * part * (1 - part);
            return place;
        }
    }

    /// <summary>In the match a tipped pass drops at the feet of whoever tipped it. Here it springs away, and he has to go after it.</summary>
    sealed class Tipped : Loose
    {
        /// <summary>Metres that it springs away farther than in the match, and that it hops.</summary>
        const float FARTHER = 1, HOP = 0.7f;

        /// <summary>Past whoever tipped it, off his hands, and rather towards the camera, where no body hides it.</summary>
        public Tipped(BallView view) : base(view)
        {
            Vector3 way = new((float)ball.initVel.x, 0, -1);
            if (view._matchView.ViewOf(ball.m_interceptor) is { model.chest: { } chest } && (view.seenAt - chest.Position) with { Y = 0 } is var off && off != Vector3.Zero)
            {
                off = Vector3.Normalize(off);
                way = Vector3.Normalize(way);
                way += off * (1 - Math.Min(Vector3.Dot(way, off), 0));
            }
            SpringAway(view.FindFreeWay(way) * FARTHER, HOP);
        }
    }
}
