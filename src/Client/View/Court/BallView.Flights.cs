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
