namespace Courtlark.Client;

public sealed partial class BallView
{
    /// <summary>In the match a pass flies through players in its way. Here it goes over them, or else round them.</summary>
    sealed class Evasion(BallView view)
    {
        /// <summary>Metres that a pass keeps from the middle of a body: across the picture, and into it, where it would otherwise seem to go through the player.</summary>
        const float BODY_ROOM = 0.5f, BODY_ROOM_INTO = 0.9f;

        /// <summary>
        /// In multiples of that room: a pass nearer than this to a body's middle goes past on the camera's side. The second is for a
        /// bounce pass across the picture, which can't go over.
        /// </summary>
        const float IN_FRONT = 0.25f, BOUNCE_IN_FRONT = 2.6f;

        /// <summary>Cosine of the angle between pass and camera: up to the first the pass goes across the picture, from the second on into it.</summary>
        const float ACROSS = 0.7f, INTO = 0.9f;

        /// <summary>Metres before a player at which the pass starts to go round him, metres a second to the side, and metres over his head.</summary>
        const float ROUNDING = 1.1f, ROUNDING_PACE = 9, OVER_HEAD = 0.35f;

        /// <summary>Metres at either end of the pass over which a detour fades in and out, and the length below which a pass makes none.</summary>
        const float AT_HANDS = 0.4f, SHORT = 1.4f;

        /// <summary>
        /// Metres from the path within which the pass goes over a player, its greatest lift in metres and per metre of its length, and
        /// metres a second at which it rises.
        /// </summary>
        const float IN_WAY = 0.8f, HIGHEST = 1.3f, STEEPEST = 0.35f, LIFTING = 8;

        /// <summary>Metres that a passer's or catcher's hands have to be behind his own body for the pass to go round him, too.</summary>
        const float BEHIND_BACK = 0.1f;

        /// <summary>Part of its path before which the pass can't have risen over anybody.</summary>
        const float FIRST_OVER = 0.2f;

        /// <summary>Metres by which the middle of the path is lifted now, and should be.</summary>
        float arc, highest;

        /// <summary>Metres to the side of its path, to go round a player.</summary>
        float aside;

        /// <summary>The side on which it passes each player, -1 or 1; 0 until it comes near him.</summary>
        readonly int[] sides = new int[Player.MAX_COUNT];
        readonly Vector3 start = view.seenAt;
        readonly UBasketball ball = view._ball;

        /// <summary>Offset from the pass's own path to where the ball is drawn.</summary>
        public Vector3 From(Vector3 place, Vector3 target, float deltaTime)
        {
            var way = (target - start) with { Y = 0 };
            var length = way.Length();
            if (length < SHORT || Camera.Main is not { } camera)
                return Vector3.Zero;
            way /= length;
            var part = Math.Clamp(Vector3.Dot(place - start, way) / length, 0, 1);
            var right = Vector3.Cross(Vector3.UnitY, way);
            // 1: towards the camera or away from it, where a detour is only visible to the side, not over a head.
            var seenInto = Math.Clamp((MathF.Abs(Vector3.Dot(way, Vector3.Normalize(camera.Object.Forward with { Y = 0 }))) - ACROSS) / (INTO - ACROSS), 0, 1);
            var room = float.Lerp(BODY_ROOM, BODY_ROOM_INTO, seenInto);
            var inFront = room * (ball.passType == UBasketball.PassType.Ground ? float.Lerp(BOUNCE_IN_FRONT, IN_FRONT, seenInto) : IN_FRONT);
            var around = 0f;
            foreach (var player in view._matchView.match.playerMgr.m_Players)
                if (view._matchView.GetPlayerView(player.index) is { gameObject: not null, model.head: { } head } body)
                {
                    var isHis = player == ball.m_passer || player == ball.m_catcher || player == ball.m_interceptor;
                    if (isHis && (Vector3.Dot(body.Feet - start, way) < BEHIND_BACK || Vector3.Dot(target - body.Feet, way) < BEHIND_BACK))
                        continue;
                    var over = head.Position.Y + OVER_HEAD;
                    var from = place - body.Feet;
                    float along = Vector3.Dot(from, way), off = Vector3.Dot(from, right);
                    var there = part - along / length;
                    if (!isHis && there is > FIRST_OVER and < 1 && MathF.Abs(off) < IN_WAY && ball.passType != UBasketball.PassType.Ground)
                        highest = Math.Max(highest, (over - place.Y) * (1 - seenInto) / Bow(there));
                    if (MathF.Abs(along) < ROUNDING && Detour(player.index, room, inFront, off, along / ROUNDING, Vector3.Dot(camera.Object.Position - place, right))
                        * Math.Clamp((over - place.Y - arc * Bow(part)) / OVER_HEAD, 0, 1) is var detour && MathF.Abs(detour) > MathF.Abs(around))
                        around = detour;
                }
            arc = Move.Towards(arc, Math.Min(highest, Math.Min(HIGHEST, length * STEEPEST)), LIFTING * deltaTime);
            aside = Move.Towards(aside, around, ROUNDING_PACE * deltaTime);
            var fromHands = Math.Min(part, 1 - part) * length;
            return right * aside * Math.Min(fromHands / AT_HANDS, 1) + Vector3.UnitY * arc * Bow(part);
        }

        /// <summary>0 at both ends, 1 in the middle.</summary>
        static float Bow(float part) => 4 * part * (1 - part);

        /// <summary>A player right in its path is passed on the camera's side.</summary>
        float Detour(int index, float room, float inFront, float off, float along, float towardsEye)
        {
            ref var side = ref sides[index];
            if (side == 0)
                side = (MathF.Abs(off) > inFront ? off : towardsEye) < 0 ? -1 : 1;
            return side * Math.Max(room - off * side, 0) * (1 - along * along) * (1 - along * along);
        }
    }
}
