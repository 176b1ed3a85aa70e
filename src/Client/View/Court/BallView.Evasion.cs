namespace Courtlark.Client;

public sealed partial class BallView
{
    /// <summary>In the match a pass flies through whoever doesn't catch it. Here it goes over him, or round him where that is too near.</summary>
    sealed class Evasion(BallView view)
    {
        /// <summary>Metres from the middle of a body that no pass comes nearer to, across the picture and into it, where it would seem to go through him.</summary>
        const float BODY_ROOM = 0.5f, BODY_ROOM_INTO = 0.9f;

        /// <summary>Times that room: how far off the middle a pass is still brought to the side where one sees it; a bounce pass across the picture can't go over him.</summary>
        const float IN_FRONT = 0.25f, BOUNCE_IN_FRONT = 2.6f;

        /// <summary>How much of a way goes into the picture until it is one across, and from where on it is one into it.</summary>
        const float ACROSS = 0.7f, INTO = 0.9f;

        /// <summary>Metres along its way from where on it goes round somebody, and a second to the side; and over his head.</summary>
        const float ROUNDING = 1.1f, ROUNDING_PACE = 9, OVER_HEAD = 0.35f;

        /// <summary>Metres from the hands that throw and from those that wait in which it comes to its way round a body, and of a way too short for one.</summary>
        const float AT_HANDS = 0.4f, SHORT = 1.4f;

        /// <summary>Metres to the side of its way in which it goes over a body instead; of which it is lifted at most, also for each metre of its way, and a second.</summary>
        const float IN_WAY = 0.8f, HIGHEST = 1.3f, STEEPEST = 0.35f, LIFTING = 8;

        /// <summary>Metres from the middle of a body to hands at its far side: it also goes round whoever throws or catches with his back to it.</summary>
        const float BEHIND_BACK = 0.1f;

        /// <summary>Of its way, from where on it can have come over somebody.</summary>
        const float FIRST_OVER = 0.2f;

        /// <summary>By which the middle of its way is higher than it was thrown.</summary>
        float arc, highest;

        /// <summary>How far it is off its way, round somebody.</summary>
        float aside;

        /// <summary>On which side it goes round each player; 0 while he is far away.</summary>
        readonly int[] sides = new int[Player.MAX_COUNT];
        readonly Vector3 start = view.seenAt;
        readonly UBasketball ball = view._ball;

        /// <summary>From its own way to where it is seen.</summary>
        public Vector3 From(Vector3 place, Vector3 target, float deltaTime)
        {
            var way = (target - start) with { Y = 0 };
            var length = way.Length();
            if (length < SHORT || Camera.Main is not { } camera)
                return Vector3.Zero;
            way /= length;
            var part = Math.Clamp(Vector3.Dot(place - start, way) / length, 0, 1);
            var right = Vector3.Cross(Vector3.UnitY, way);
            // 1: towards the camera or away from it. There only a way round is seen, not one over a head.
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

        /// <summary>Whoever stands right in its way is passed on the side where one sees it.</summary>
        float Detour(int index, float room, float inFront, float off, float along, float towardsEye)
        {
            ref var side = ref sides[index];
            if (side == 0)
                side = (MathF.Abs(off) > inFront ? off : towardsEye) < 0 ? -1 : 1;
            return side * Math.Max(room - off * side, 0) * (1 - along * along) * (1 - along * along);
        }
    }
}
