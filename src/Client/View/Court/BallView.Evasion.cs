namespace Courtlark.Client;

public sealed partial class BallView
{
    /// <summary>In the match a pass flies through players in its way. Here it goes over them, or else round them.</summary>
    sealed class Evasion(BallView view)
    {
        /// <summary>
        /// Metres that a pass keeps from the middle of a body: across the picture, and into it, where it would otherwise seem to go through
        /// the player. A bounce pass across the picture goes past at his feet.
        /// </summary>
        const float BODY_ROOM = 0.5f, BODY_ROOM_INTO = 0.9f, BOUNCE_ROOM = 0.85f;

        /// <summary>
        /// In multiples of that room: a pass nearer than this to a body's middle goes past on the camera's side. The second is for a
        /// bounce pass across the picture, which can't go over.
        /// </summary>
        const float IN_FRONT = 0.25f, BOUNCE_IN_FRONT = 1.5f;

        /// <summary>Metres before a player at which the pass starts to go round him, metres a second to the side, and metres over his head.</summary>
        const float ROUNDING = 1.1f, ROUNDING_PACE = 9, OVER_HEAD = 0.35f;

        /// <summary>Metres at either end of the pass over which a detour fades in and out, and the length below which a pass makes none.</summary>
        const float AT_HANDS = 0.4f, SHORT = 1.4f;

        /// <summary>
        /// Metres from the path within which the pass goes over a player, its greatest lift in metres and per metre of its length, and
        /// metres a second at which it rises.
        /// </summary>
        const float IN_WAY = 0.8f, HIGHEST = 1.3f, STEEPEST = 0.35f, LIFTING = 8;

        /// <summary>Seconds ahead for which it is foreseen where a player will be when the ball comes by.</summary>
        const float FORESIGHT = 0.3f;

        /// <summary>Part of its path before which the pass can't have risen over anybody.</summary>
        const float FIRST_OVER = 0.2f;

        /// <summary>Metres that a passer's or catcher's hands have to be behind his own body for the pass to go round him, too.</summary>
        const float BEHIND_BACK = 0.1f;

        readonly Vector3 start = view.seenAt;
        readonly UBasketball ball = view._ball;

        /// <summary>The side on which it passes each player, -1 or 1; 0 until it comes near him.</summary>
        readonly int[] sides = new int[Player.MAX_COUNT];

        /// <summary>Metres by which the middle of the path is to be lifted, by which it is lifted now, and by which the ball is to the right of it.</summary>
        float highest, lift, aside;

        bool Bounces => ball.passType == UBasketball.PassType.Ground;

        /// <summary>Offset from the pass's own path to where the ball is drawn.</summary>
        /// <param name="pace">Metres a second along the path.</param>
        public Vector3 From(Vector3 place, Vector3 target, float pace, float deltaTime)
        {
            if (Camera.Main is not { } camera || GameUtils.HorizonalDistance(start, target) < SHORT)
                return Vector3.Zero;
            Path path = new(start, place, target, camera.Object);
            var detour = 0f;
            foreach (var player in view._matchView.match.playerMgr.m_Players)
            {
                if (view._matchView.GetPlayerView(player.index) is not { gameObject: not null, model.head: { } head } body)
                    continue;
                var hasPart = player == ball.m_passer || player == ball.m_catcher || player == ball.m_interceptor;
                if (hasPart && !IsRoundBack(body.Feet, target, path))
                    continue;
                var top = head.Position.Y + OVER_HEAD;
                var feet = body.Feet + body.Pace * Math.Clamp(-path.Measure(body.Feet).Along / pace, 0, FORESIGHT);
                if (!hasPart && !Bounces)
                    highest = Math.Max(highest, LiftOver(feet, top, path));
                var own = DetourRound(player.index, feet, path) * Math.Clamp((top - place.Y - lift * Bow(path.Part)) / OVER_HEAD, 0, 1);
                detour = MathF.Abs(own) > MathF.Abs(detour) ? own : detour;
            }
            lift = Move.Towards(lift, Math.Min(highest, Math.Min(HIGHEST, path.Length * STEEPEST)), LIFTING * deltaTime);
            aside = Move.Towards(aside, detour, ROUNDING_PACE * deltaTime);
            return path.Right * aside * path.FromHands + Vector3.UnitY * lift * Bow(path.Part);
        }

        /// <summary>He throws or catches it behind his own back.</summary>
        bool IsRoundBack(Vector3 feet, Vector3 target, Path path) =>
            Vector3.Dot(feet - start, path.Ahead) >= BEHIND_BACK && Vector3.Dot(target - feet, path.Ahead) >= BEHIND_BACK;

        /// <summary>Metres by which the middle of the path has to be higher for the pass to clear a player; 0 if it doesn't meet him, or can't go over.</summary>
        static float LiftOver(Vector3 feet, float top, Path path)
        {
            var (along, off) = path.Measure(feet);
            var there = path.Part - along / path.Length;
            return there is > FIRST_OVER and < 1 && MathF.Abs(off) < IN_WAY ? (top - path.Place.Y) * (1 - path.Into) / Bow(there) : 0;
        }

        /// <summary>Metres to the right that the ball has to be now to get past a player. Right in its way, he is passed on the camera's side.</summary>
        float DetourRound(int index, Vector3 feet, Path path)
        {
            var (along, off) = path.Measure(feet);
            var near = 1 - along * along / (ROUNDING * ROUNDING);
            if (near <= 0)
                return 0;
            var room = float.Lerp(Bounces ? BOUNCE_ROOM : BODY_ROOM, BODY_ROOM_INTO, path.Into);
            var inFront = room * (Bounces ? float.Lerp(BOUNCE_IN_FRONT, IN_FRONT, path.Into) : IN_FRONT);
            ref var side = ref sides[index];
            if (side == 0)
                side = (MathF.Abs(off) > inFront ? off : path.TowardsEye) < 0 ? -1 : 1;
            return side * Math.Max(room - off * side, 0) * near * near;
        }

        /// <summary>0 at both ends, 1 in the middle.</summary>
        static float Bow(float part) => 4 * part * (1 - part);

        /// <summary>The way of a pass along the floor, from hands to hands, and where on it the ball is.</summary>
        readonly struct Path
        {
            /// <summary>Cosine of the angle between pass and camera: up to the first the pass goes across the picture, from the second on into it.</summary>
            const float ACROSS = 0.7f, INTO = 0.9f;

            public readonly Vector3 Place, Ahead, Right;

            /// <summary>In metres; the share of it that lies behind the ball; and the weight of a detour there.</summary>
            public readonly float Length, Part, FromHands;

            /// <summary>1: towards the camera or away from it, where a detour is only visible to the side, not over a head. 0: across the picture.</summary>
            public readonly float Into;

            /// <summary>Above 0 if the camera is to its right.</summary>
            public readonly float TowardsEye;

            public Path(Vector3 start, Vector3 place, Vector3 target, SceneObject eye)
            {
                var way = (target - start) with { Y = 0 };
                (Place, Length) = (place, way.Length());
                Ahead = way / Length;
                Right = Vector3.Cross(Vector3.UnitY, Ahead);
                Part = Math.Clamp(Vector3.Dot(place - start, Ahead) / Length, 0, 1);
                FromHands = Math.Min(Math.Min(Part, 1 - Part) * Length / AT_HANDS, 1);
                Into = Math.Clamp((MathF.Abs(Vector3.Dot(Ahead, Vector3.Normalize(eye.Forward with { Y = 0 }))) - ACROSS) / (INTO - ACROSS), 0, 1);
                TowardsEye = Vector3.Dot(eye.Position - place, Right);
            }

            /// <summary>Metres by which the ball is past a player, and to the right of him.</summary>
            public (float Along, float Off) Measure(Vector3 feet) => (Vector3.Dot(Place - feet, Ahead), Vector3.Dot(Place - feet, Right));
        }
    }
}
