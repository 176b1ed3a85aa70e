namespace Courtlark.Client;

public sealed partial class BallView
{
    /// <summary>In the match a free ball flies through players. Here it bends round whoever is in its way, in time and no farther than it has to.</summary>
    sealed class Clearance(BallView view)
    {
        /// <summary>Metres from the ball's middle to a body that it passes.</summary>
        const float ROOM = 0.16f;

        /// <summary>Seconds before it reaches a body at which it begins to bend; and metres a second to the side, and back to its path.</summary>
        const float FORESIGHT = 0.2f, FASTEST = 8, PACE_BACK = 1.5f;

        /// <summary>Metres from the middle of a body within which it goes past on the camera's side.</summary>
        const float STRAIGHT = 0.05f;

        Vector3? before;

        /// <summary>Offset from the flight's own path to where the ball is drawn.</summary>
        public Vector3 Aside { get; private set; }

        /// <param name="place">On the flight's own path.</param>
        /// <param name="left">Metres after which hands take it.</param>
        /// <returns>Where the ball is drawn.</returns>
        public Vector3 Pass(Vector3 place, float deltaTime, float left = float.PositiveInfinity)
        {
            var pace = (place - (before ?? place)) / deltaTime;
            before = place;
            var (wanted, soon) = (Vector3.Zero, 0f);
            foreach (var player in view._matchView.match.playerMgr.m_Players)
                if (view._matchView.GetPlayerView(player.index) is { gameObject: not null } body && body.FindMeeting() == null)
                    foreach (var (middle, radius) in body.Bulk.Spheres)
                        if (WayRound(place - middle, pace - body.Pace, radius + ROOM, left) is var (way, time) && way.Length() > wanted.Length())
                            (wanted, soon) = (way, time);
            var needed = Vector3.Distance(wanted, Aside) / Math.Max(soon, deltaTime);
            Aside = Move.Towards(Aside, wanted, Math.Min(wanted == Vector3.Zero ? PACE_BACK : needed, FASTEST) * deltaTime);
            place += Aside;
            return place with { Y = Math.Max(place.Y, (float)view._ball.m_ballRadius) };
        }

        /// <summary>The offset with which the ball clears a sphere, and in how many seconds it needs that; null if it isn't in its way.</summary>
        /// <param name="apart">From the sphere to the ball's path.</param>
        /// <param name="pace">Metres a second, as seen from the sphere.</param>
        (Vector3 Way, float Time)? WayRound(Vector3 apart, Vector3 pace, float room, float left)
        {
            var speed = Math.Max(pace.Length(), 0.01f);
            var ahead = pace / speed;
            var along = Vector3.Dot(apart, ahead);
            var time = (-along - room) / speed;
            // A ball that leaves somebody's hands is past him already.
            if (time > FORESIGHT || -along > left || along >= 0 && Aside == Vector3.Zero)
                return null;
            var off = apart - along * ahead;
            var distance = along < 0 ? room : MathF.Sqrt(Math.Max(room * room - along * along, 0));
            if (off.Length() >= distance)
                return null;
            var side = off + Aside;
            if (side.Length() < STRAIGHT)
            {
                var right = Vector3.Cross(ahead, Vector3.UnitY);
                side = (right.Z > 0 ? -right : right) + 0.01f * Vector3.UnitY;
            }
            return (Vector3.Normalize(side) * distance - off, Math.Max(time, 0));
        }
    }
}
