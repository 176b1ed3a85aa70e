namespace Courtlark.Client;

public sealed partial class BallView
{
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

        /// <summary>Metres above the floor that his hands have reached.</summary>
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
                // Once he comes down, his clip leaves the ball where it was.
                var palms = view._matchView.ViewOf(ball.m_actor)?.model?.palms.Max(palm => palm!.Position.Y) ?? 0;
                highest = Math.Max(highest, palms);
                if (left > SOFT_FLIGHT && palms > highest - SINKING && GameUtils.HorizonalDistance(Ring, hand) > AT_RING)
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
}
