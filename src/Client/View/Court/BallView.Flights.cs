namespace Courtlark.Client;

/// <summary>How the visible ball flies: one flight at a time, each with its own clock and starting point.</summary>
public sealed partial class BallView
{
    abstract class Flight(BallView view)
    {
        /// <summary>Seconds before contact at which the ball starts to curve towards the hand, or earlier so as not to exceed so many metres a second.</summary>
        const float BENDING_TIME = 0.2f, BENDING_PACE = 7;

        protected readonly BallView view = view;
        protected readonly UBasketball ball = view._ball;

        protected Vector3 Ring => IM.Utils.Convert(view.Basket.m_rim.center);

        /// <summary>Seconds left until contact when the ball started to curve; 0 while it follows its own path.</summary>
        float bending;

        /// <summary>Where the ball is after this frame; null leaves it where it is.</summary>
        public abstract Vector3? Move(Vector3 place, float deltaTime);

        /// <summary>The hand about to touch the ball, and in how many seconds.</summary>
        protected (Vector3 Hand, float Left)? FindMeeting()
        {
            foreach (var player in view._matchView.match.playerMgr.m_Players)
                if (view._matchView.GetPlayerView(player.index) is { } one && one.Ball == view && one.FindMeeting() is { } meeting)
                    return meeting;
            return null;
        }

        /// <summary>The match puts a blocked or caught ball into the hand at once; here it curves towards it.</summary>
        protected Vector3 Bend(Vector3 place, (Vector3 Hand, float Left)? meeting, float shortest = BENDING_TIME)
        {
            if (meeting is not var (hand, left) || bending == 0 && left >= Math.Max(Vector3.Distance(place, hand) / BENDING_PACE, shortest))
            {
                bending = 0;
                return place;
            }
            bending = Math.Max(bending, left);
            return Vector3.Lerp(place, hand, 1 - left / bending);
        }
    }

    /// <summary>Metres per second squared, downwards.</summary>
    public static float Gravity => -(float)(IM.Vector3.gravity.y * ShootSimulation.Instance.gFixed);

    static Number Exact(float seconds) => Number.Raw((int)(seconds * Number.FRACTION_RANGE));

    /// <summary>Follows the match's recorded curves, but starts from the visible hand.</summary>
    class Shot(BallView view) : Flight(view)
    {
        /// <summary>Metres: how far from the ring's centre a rising ball passes it, and up to what height above it; and metres a second at which it moves aside.</summary>
        const float PAST_RING = 0.46f, OVER_RING = 0.6f, PACE_PAST = 4.5f;

        ShootSolution? solution;
        float time;

        /// <summary>The ball's height in the frame before.</summary>
        float height;
        Vector3 aside;

        /// <summary>The ball waits in the hand for a blocker who is about to reach it.</summary>
        bool isHeld = true;

        public override Vector3? Move(Vector3 place, float deltaTime)
        {
            if (ball is not { m_owner: null, m_shootSolution: { } recorded, m_ballState: BallState.eUseBall_Shoot or BallState.eOnBasket })
                return null;
            solution ??= FromHand(recorded);
            var meeting = FindMeeting();
            isHeld &= meeting != null;
            place = isHeld && view.BallNodeOf(ball.m_actor) is { } hand ? hand.Position : PlaceAt(solution, time) ?? place;
            if (!isHeld && GoesPastRing && recorded.m_ShootCurveList is [var first, ..] && time < (float)first.GetfTime())
                place = GoPastRing(place, IM.Utils.Convert(solution.m_vStartPos), deltaTime);
            time += deltaTime;
            return isHeld ? Bend(place, meeting, Blocking.FLIGHT) : Bend(place, meeting);
        }

        /// <summary>A layup has its own path over the rim.</summary>
        protected virtual bool GoesPastRing => true;

        protected virtual Vector3? PlaceAt(ShootSolution way, float time) =>
            way.GetPosition(Exact(time), out var place) ? IM.Utils.Convert(place) : null;

        /// <summary>A shot from under the ring rises beside it, not through the net.</summary>
        Vector3 GoPastRing(Vector3 place, Vector3 start, float deltaTime)
        {
            var way = (place - Ring) with { Y = 0 };
            var wanted = Vector3.Zero;
            if (place.Y > height && place.Y < Ring.Y + OVER_RING && way.Length() < PAST_RING)
                wanted = PAST_RING * Vector3.Normalize(new(start.X < Ring.X ? -1 : 1, 0, -0.5f)) - way;
            height = place.Y;
            aside = Engine.Move.Towards(aside, wanted, PACE_PAST * deltaTime);
            return place + aside;
        }

        ShootSolution FromHand(ShootSolution recorded)
        {
            var copy = recorded.Clone();
            if (view.BallNodeOf(ball.m_actor) is { Position: var hand })
                copy.m_vStartPos = new(Round(hand.X), Round(hand.Y), Round(hand.Z));
            return copy;
        }

        static Number Round(float value) => Number.Raw((int)MathF.Round(value * Number.FRACTION_RANGE));
    }

    /// <summary>
    /// The match throws a layup as high as a shot. Here the hand carries the ball up first, and then it takes no longer than a thrown ball
    /// does: softly off the board, and when there is still time to fill, over a turn on the ring.
    /// </summary>
    sealed class Layup(BallView view) : Shot(view)
    {
        /// <summary>Metres a second squared, and metres that it rises above a straight line at least, so as to come down into the ring.</summary>
        const float GRAVITY = 9.8f, RISE = 0.26f;

        /// <summary>Seconds before it is at the ring at which the hand lets go at the latest.</summary>
        const float SOFT_FLIGHT = 0.5f;

        /// <summary>Metres from the ring's centre at which the hand lets go, lest the ball come up through it; and how far the hand may sink before.</summary>
        const float AT_RING = 0.36f, SINKING = 0.12f;

        /// <summary>Seconds: the shortest flight that goes off the board, the longest without a turn on the ring, and the flight before one.</summary>
        const float SHORTEST_LOB = 0.4f, LONGEST_LOB = 0.55f, BEFORE_ROLL = 0.42f;

        /// <summary>Share of the flight after which it touches the board, metres of that place behind the ring's centre, and its sideways offset as a part of the hand's.</summary>
        const float TO_BOARD = 0.7f, TOUCH_DEPTH = 0.17f, TOUCH_ASIDE = 0.4f;

        /// <summary>Metres from the ring's centre at which it rolls, and its speed in radians a second.</summary>
        const float TRACK = 0.2f, PACE = 9;

        Vector3 hand;
        float highest;
        bool isRolling;

        /// <summary>Seconds from the hand to the match's next curve, and for how many of them it flies; 0 while the ball is in the hand.</summary>
        float wholeTime, flyingTime;

        protected override bool GoesPastRing => false;

        protected override Vector3? PlaceAt(ShootSolution way, float time)
        {
            if (way.m_ShootCurveList is not [var first, ..] || (float)first.GetfTime() - time is not (> 0 and var left))
                return base.PlaceAt(way, time);
            if (wholeTime == 0)
            {
                hand = view.BallNodeOf(ball.m_actor)?.Position ?? IM.Utils.Convert(way.m_vStartPos);
                highest = Math.Max(highest, hand.Y);
                if (left > SOFT_FLIGHT && hand.Y > highest - SINKING && GameUtils.HorizonalDistance(Ring, hand) > AT_RING)
                    return hand;
                wholeTime = left;
                flyingTime = left > LONGEST_LOB ? BEFORE_ROLL : left;
            }
            var end = IM.Utils.Convert(first.GetPosition(first.GetfTime()));
            var flown = wholeTime - left;
            return flown < flyingTime ? Fly(flyingTime < wholeTime ? Roll(end, 0) : end, flown / flyingTime) : RollOn(end, flown - flyingTime);
        }

        /// <summary>Rises and falls as any thrown ball does.</summary>
        Vector3 Fly(Vector3 to, float part)
        {
            var touch = Ring + new Vector3((hand.X - Ring.X) * TOUCH_ASIDE, 0, TOUCH_DEPTH);
            var place = flyingTime < SHORTEST_LOB ? Vector3.Lerp(hand, to, part)
                : part < TO_BOARD ? Vector3.Lerp(hand, touch, part / TO_BOARD)
                : Vector3.Lerp(touch, to, (part - TO_BOARD) / (1 - TO_BOARD));
            var rise = Math.Max(GRAVITY / 8 * flyingTime * flyingTime, RISE + Math.Max(to.Y - hand.Y, 0) / 2);
            return place with { Y = float.Lerp(hand.Y, to.Y, part) + 4 * rise * part * (1 - part) };
        }

        Vector3 RollOn(Vector3 end, float time)
        {
            if (!isRolling)
                view._matchView.ShowRoll();
            isRolling = true;
            return Roll(end, time / (wholeTime - flyingTime));
        }

        /// <summary>Rolls around the ring to where the match has the ball: at its centre or on its rim.</summary>
        Vector3 Roll(Vector3 end, float part)
        {
            var way = end - Ring;
            var radius = new Vector2(way.X, way.Z).Length();
            var turn = MathF.CopySign(PACE * (wholeTime - flyingTime), Ring.X - hand.X);
            // Off the board it comes to the front of the ring.
            var last = radius > TRACK / 2 ? MathF.Atan2(way.X, way.Z) : MathF.PI + turn;
            var (sin, cos) = MathF.SinCos(last - turn * (1 - part));
            var away = float.Lerp(TRACK, radius, part * part);
            return Ring + new Vector3(sin * away, float.Lerp((float)ball.m_ballRadius, way.Y, part * part * part), cos * away);
        }
    }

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

        protected readonly IM.Vector3 start, velocity;

        /// <summary>When and where it first comes down, and how fast.</summary>
        protected readonly float landingTime;
        protected readonly Vector3 landing;
        readonly float landingPace, gravity;

        protected float time;
        int bounces;

        /// <summary>Seconds after a touch at which the ball is farthest off the match's path, begins to return to it, and is back on it.</summary>
        const float AWAY = 0.5f, RETURNING = 1.3f, BACK = 2.6f;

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

        readonly Clearance clearance;

        /// <summary>After a basket: how far the net and bodies have pushed it off its path.</summary>
        Vector3 aside;

        /// <summary>Seconds over which the ball moves from where it was drawn to its own path, and its offset at the start.</summary>
        const float LEAVING_TIME = 0.2f;
        Vector3? leaving;

        /// <summary>Seconds for which it stays at the hand that has knocked it loose.</summary>
        float resting;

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
                ? Engine.Move.Towards(place - clearance.Aside, IM.Utils.Convert(ball.position), (float)ball.curVel.magnitude * deltaTime)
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

    /// <summary>The match gives the ball to any player who can reach it; here it flies into his hands.</summary>
    /// <param name="rest">Seconds that it stays where it was hit.</param>
    /// <param name="arc">How far it goes off a straight line, in metres.</param>
    sealed class IntoHands(BallView view, SceneObject hands, Vector3 from, float rest = 0, float seconds = 0.13f, Vector3 arc = default) : Flight(view)
    {
        float time;

        /// <summary>From the hands to the ball when it sets off: it takes part in their way, however fast they run or turn.</summary>
        Vector3? apart;

        public override Vector3? Move(Vector3 place, float deltaTime)
        {
            if (time >= rest + seconds)
                return null;
            time += deltaTime;
            if (time <= rest)
                return from;
            apart ??= from - hands.Position;
            var part = Math.Min((time - rest) / seconds, 1);
            return hands.Position + (1 - part) * apart.Value + 4 * part * (1 - part) * arc;
        }

        public float Left => rest + seconds - time;
    }

    sealed class Lent(BallView view, Func<Vector3> place) : Flight(view)
    {
        public override Vector3? Move(Vector3 before, float deltaTime) => place();
    }
}
