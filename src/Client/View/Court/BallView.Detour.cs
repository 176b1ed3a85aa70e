namespace Courtlark.Client;

public sealed partial class BallView
{
    /// <summary>In the match a pass flies through players. Here it flies in one arc that goes past them or over them, wherever they will be by then.</summary>
    sealed class Detour(BallView view)
    {
        /// <summary>Most metres by which the middle of the arc is off the straight way, for any pass and for each metre of its length; and how many steps are tried up to there.</summary>
        const float FARTHEST = 1.2f, STEEPEST = 0.3f;
        const int STEPS = 4;

        /// <summary>Places on the way at which an arc is tried, and metres that the middle of the ball has to stay off a body there.</summary>
        const int PLACES = 8;
        const float ROOM = 0.2f;

        /// <summary>What a metre away from a body counts in the line of sight, where a ball close behind somebody seems to go through him.</summary>
        const float DEPTH = 0.6f;

        /// <summary>What speaks against an arc, beside the metres of its detour: each metre that the ball is too near to a body, behind the straight way, or away from its present arc.</summary>
        const float TOO_NEAR = 10, BEHIND = 0.3f, CHANGED = 0.5f;

        /// <summary>Metres a second at which the middle of the arc follows players who turn meanwhile.</summary>
        const float PACE = 3;

        /// <summary>Metres by which a body has to be before the ball, and before the hands that will catch it, to be in the way.</summary>
        const float BETWEEN = 0.1f;

        readonly List<(Vector3 Middle, Vector3 Pace, float Radius)> obstacles = [];

        /// <summary>From the middle of the straight way to that of the arc.</summary>
        Vector3 bow;

        /// <summary>Seconds that the pass has flown, and its length in metres; 0 before it is thrown.</summary>
        float flown, length;

        /// <summary>The offset from the straight way to where the ball is after this frame.</summary>
        public Vector3 Follow(Way way, float deltaTime)
        {
            if (Camera.Main is not { } camera)
                return Vector3.Zero;
            FindObstacles(way);
            var isThrown = length > 0;
            if (!isThrown)
                length = GameUtils.HorizonalDistance(way.From, way.Hands);
            var wanted = obstacles.Count > 0 ? FindBow(way, Vector3.Normalize(camera.Object.Forward with { Y = 0 }), isThrown) : bow;
            bow = isThrown ? Move.Towards(bow, wanted, PACE * deltaTime) : wanted;
            var offset = OffsetIn(deltaTime, way, bow);
            flown += deltaTime;
            return offset;
        }

        void FindObstacles(Way way)
        {
            obstacles.Clear();
            var ahead = Vector3.Normalize((way.Hands - way.From) with { Y = 0 });
            foreach (var player in view._matchView.match.playerMgr.m_Players)
                if (view._matchView.GetPlayerView(player.index) is { gameObject: not null } body
                    && Vector3.Dot(body.Feet - way.From, ahead) > BETWEEN && Vector3.Dot(way.Hands - body.Feet, ahead) > BETWEEN)
                    foreach (var (middle, radius) in body.Bulk.Spheres)
                        obstacles.Add((middle, body.Pace, radius));
        }

        /// <summary>The least detour that keeps off everybody. A bounce pass has to stay on the floor.</summary>
        Vector3 FindBow(Way way, Vector3 sight, bool isThrown)
        {
            var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, (way.Hands - way.From) with { Y = 0 }));
            var step = Math.Min(FARTHEST, STEEPEST * length) / STEPS;
            var (best, least) = (bow, float.PositiveInfinity);
            for (var aside = -STEPS; aside <= STEPS; aside++)
                for (var up = 0; up <= (view._ball.passType == UBasketball.PassType.Ground ? 0 : STEPS); up++)
                {
                    var tried = (right * aside + Vector3.UnitY * up) * step;
                    var against = tried.Length() + BEHIND * Vector3.Dot(tried, sight) + (isThrown ? CHANGED * Vector3.Distance(tried, bow) : 0);
                    if (against < least)
                        against += TOO_NEAR * Missing(way, tried, sight);
                    if (against < least)
                        (best, least) = (tried, against);
                }
            return best;
        }

        /// <summary>Metres by which the ball would come too near to somebody on this arc.</summary>
        float Missing(Way way, Vector3 bow, Vector3 sight)
        {
            var most = 0f;
            for (var i = 1; i <= PLACES; i++)
            {
                var seconds = way.Time * i / (PLACES + 1);
                var ball = way.PlaceIn(seconds) + OffsetIn(seconds, way, bow);
                foreach (var (middle, pace, radius) in obstacles)
                {
                    var apart = ball - middle - pace * seconds;
                    apart -= (1 - DEPTH) * Vector3.Dot(apart, sight) * sight;
                    most = Math.Max(most, radius + ROOM - apart.Length());
                }
            }
            return most;
        }

        /// <summary>None at either end of the pass, and all of the bow in its middle.</summary>
        Vector3 OffsetIn(float seconds, Way way, Vector3 bow)
        {
            var part = (flown + seconds) / (flown + way.Time);
            return 4 * part * (1 - part) * bow;
        }
    }

    /// <summary>The rest of a pass's flight if nobody is in its way.</summary>
    /// <param name="Time">Seconds until it is in the hands.</param>
    /// <param name="AfterBounce">Seconds that are left when it bounces; 0 if no bounce is to come.</param>
    /// <param name="Floor">Height of a ball that touches it.</param>
    readonly record struct Way(Vector3 From, Vector3 Hands, float Time, float AfterBounce, float Floor)
    {
        /// <summary>Metres per second squared.</summary>
        const float GRAVITY = 9;

        public Vector3 PlaceIn(float seconds)
        {
            var untilBounce = Time - AfterBounce;
            return Vector3.Lerp(From, Hands, seconds / Time) with
            {
                Y = AfterBounce == 0 ? Fly(From.Y, Hands.Y, seconds, Time)
                    : seconds < untilBounce ? Fly(From.Y, Floor, seconds, untilBounce) : Fly(Floor, Hands.Y, seconds - untilBounce, AfterBounce),
            };
        }

        /// <summary>The height after so many seconds of an arc that takes the given time.</summary>
        static float Fly(float from, float to, float seconds, float time) => float.Lerp(from, to, seconds / time) + GRAVITY * seconds * (time - seconds) / 2;
    }
}
