namespace Courtlark.Client;

/// <summary>A ball that somebody waits for.</summary>
public sealed partial class BallView
{
    /// <summary>Towards hands that move: gravity is tuned on the way, so that the ball arrives at their height.</summary>
    class Pass(BallView view) : Flight(view)
    {
        /// <summary>Metres above its radius at which a falling pass bounces.</summary>
        const float BOUNCE_HEIGHT = 0.1f;

        /// <summary>Seconds in which it comes from the hand that is seen to its own way.</summary>
        const float LEAVING_TIME = 0.2f;

        /// <summary>How much of what the match says otherwise is taken over with each of its steps, and metres from which on it is right at once.</summary>
        const float CORRECTION = 0.3f, ELSEWHERE = 1;

        /// <summary>Of the way to hands that the ball waits for, a second: they move in the match's steps.</summary>
        const float FOLLOWING_SHARE = 20;

        float rise = (float)view._ball.verticalVel, gravity = (float)view._ball.gravity;
        bool hasBounced, isAimed;
        float flown;
        readonly Vector3 gap = view.SeenFrom(IM.Utils.Convert(view._ball.position));

        /// <summary>Metres from the middle of a body that no pass comes nearer to, across the picture and into it, where it would seem to go through him.</summary>
        const float BODY_ROOM = 0.5f, BODY_ROOM_INTO = 0.9f;

        /// <summary>How much of a way goes into the picture until it is one across, and from where on it is one into it.</summary>
        const float ACROSS = 0.7f, INTO = 0.9f;

        /// <summary>Metres along its way from where on it goes round somebody, and over his head.</summary>
        const float ROUNDING = 1.1f, OVER_HEAD = 0.35f;

        /// <summary>Metres from the hands that throw and from those that wait in which it comes to its way round a body.</summary>
        const float AT_HANDS = 0.7f;

        /// <summary>Metres to the side of its way in which it goes over a body instead, of which it is lifted at most, and a second.</summary>
        const float IN_WAY = 0.8f, HIGHEST = 1.3f, LIFTING = 8;

        /// <summary>Of its way, from where on it can have come over somebody.</summary>
        const float FIRST_OVER = 0.3f;

        /// <summary>By which the middle of its way is higher than it was thrown.</summary>
        float arc, highest;

        /// <summary>On which side it goes round each player; 0 while he is far away.</summary>
        readonly int[] sides = new int[Player.MAX_COUNT];
        readonly Vector3 start = view.seenAt;

        /// <summary>Where it is on its way, and where the match last had it.</summary>
        Vector3 at = IM.Utils.Convert(view._ball.position), told = IM.Utils.Convert(view._ball.position);

        public override Vector3? Move(Vector3 place, float deltaTime)
        {
            var aim = Aim(at, deltaTime);
            isAimed = aim != null;
            at = aim is var (target, speed) ? FlyOn(at, target, speed, deltaTime) : Follow(at, told, deltaTime);
            var left = Math.Max(1 - flown / LEAVING_TIME, 0);
            flown += deltaTime;
            return at + gap * left + (aim is var (hands, _) ? Evade(at, hands, deltaTime) : Vector3.Zero);
        }

        /// <summary>In the match a pass flies through whoever doesn't catch it. Here it goes over him, or round him where that is too near.</summary>
        Vector3 Evade(Vector3 place, Vector3 target, float deltaTime)
        {
            var way = (target - start) with { Y = 0 };
            var length = way.Length();
            if (length < 2 * AT_HANDS || Camera.Main is not { } camera)
                return Vector3.Zero;
            way /= length;
            var part = Math.Clamp(Vector3.Dot(place - start, way) / length, 0, 1);
            var right = Vector3.Cross(Vector3.UnitY, way);
            // 1: towards the camera or away from it. There only a way round is seen, not one over a head.
            var seenInto = Math.Clamp((MathF.Abs(Vector3.Dot(way, Vector3.Normalize(camera.Object.Forward with { Y = 0 }))) - ACROSS) / (INTO - ACROSS), 0, 1);
            var room = float.Lerp(BODY_ROOM, BODY_ROOM_INTO, seenInto);
            var aside = 0f;
            foreach (var player in view._matchView.match.playerMgr.m_Players)
                if (player != ball.m_passer && player != ball.m_catcher && player != ball.m_interceptor
                    && view._matchView.GetPlayerView(player.index) is { gameObject: not null, model.head: { } head } body)
                {
                    var over = head.Position.Y + OVER_HEAD;
                    var from = place - body.Feet;
                    float along = Vector3.Dot(from, way), off = Vector3.Dot(from, right);
                    var there = part - along / length;
                    if (there is > FIRST_OVER and < 1 && MathF.Abs(off) < IN_WAY && ball.passType != UBasketball.PassType.Ground)
                        highest = Math.Max(highest, (over - place.Y) * (1 - seenInto) / Bow(there));
                    if (MathF.Abs(along) < ROUNDING && Detour(player.index, room, off, along / ROUNDING, Vector3.Dot(camera.Object.Position - place, right))
                        * Math.Clamp((over - place.Y - arc * Bow(part)) / OVER_HEAD, 0, 1) is var detour && MathF.Abs(detour) > MathF.Abs(aside))
                        aside = detour;
                }
            arc = Engine.Move.Towards(arc, Math.Min(highest, HIGHEST), LIFTING * deltaTime);
            var fromHands = Math.Min(part, 1 - part) * length;
            return right * aside * Math.Min(fromHands / AT_HANDS, 1) + Vector3.UnitY * arc * Bow(part);
        }

        /// <summary>0 at both ends, 1 in the middle.</summary>
        static float Bow(float part) => 4 * part * (1 - part);

        /// <summary>Whoever stands right in its way is passed on the side where one sees it.</summary>
        float Detour(int index, float room, float off, float along, float towardsEye)
        {
            ref var side = ref sides[index];
            if (side == 0)
                side = (MathF.Abs(off) > room / 4 ? off : towardsEye) < 0 ? -1 : 1;
            return side * Math.Max(room - off * side, 0) * (1 - along * along) * (1 - along * along);
        }

        /// <summary>The match moves it in steps, which need not fall together with the pictures.</summary>
        public virtual void Correct(Vector3 place)
        {
            told = place;
            if (Vector3.Distance(at, place) > ELSEWHERE)
                at = place;
            else if (isAimed)
                at = Vector3.Lerp(at, place, CORRECTION);
        }

        static Vector3 Follow(Vector3 place, Vector3 target, float deltaTime) => Vector3.Lerp(place, target, Math.Min(deltaTime * FOLLOWING_SHARE, 1));

        Vector3 FlyOn(Vector3 place, Vector3 target, float speed, float deltaTime)
        {
            var way = (target - place) with { Y = 0 };
            var distance = way.Length();
            var reach = speed * deltaTime;
            if (distance <= 2 * reach)
            {
                // As in the match: gravity tuned for so short a way would throw the ball past the hands. It goes straight there and waits.
                rise = gravity = 0;
                return Engine.Move.Towards(place, Follow(place, target, deltaTime), reach);
            }
            var radius = (float)ball.m_ballRadius;
            place += way / distance * reach + new Vector3(0, rise * deltaTime + gravity * deltaTime * deltaTime / 2, 0);
            place.Y = Math.Max(place.Y, radius);
            if (place.Y - radius <= BOUNCE_HEIGHT && rise <= 0)
                Bounce(place);
            if (ball.passType == UBasketball.PassType.Ground ? rise >= 0 : rise <= 0)
                gravity = Tune(target.Y - place.Y, ((target - place) with { Y = 0 }).Length() / speed);
            gravity = Math.Min(0, gravity);
            rise += gravity * deltaTime;
            return place;
        }

        void Bounce(Vector3 place)
        {
            if (rise < 0 && !hasBounced)
                MatchSoundPlayer.Instance.PlaySound(MatchSoundEvent.BallOnGround, side: MatchSoundPlayer.SideOf(place));
            hasBounced |= rise < 0;
            rise = -rise;
        }

        /// <summary>What brings the ball to a height in a time.</summary>
        float Tune(float height, float time) => Engine.Move.Same(time * time, 0) ? 0 : 2 * (height - time * rise) / (time * time);

        /// <summary>None while it isn't known how the ball will be caught.</summary>
        protected virtual (Vector3 Target, float Speed)? Aim(Vector3 place, float deltaTime)
        {
            var target = ball.m_interceptedPos;
            if (ball.m_interceptor == null && (ball.m_catcher is not { m_catchHelper: { catchAnimType: not 0 and var kind } hands } catcher
                || catcher.m_StateMachine.GetState(PlayerState.State.eCatch)?.m_mapAnimType.GetValueOrDefault(kind) is not { } clip
                || !hands.GetCatchAnimBeginPos(clip, out target, out _)))
                return null;
            return (IM.Utils.Convert(target), (float)ball.m_passSpeed);
        }
    }

    /// <summary>At the speed that brings it into the dunker's hands at the moment of the catch.</summary>
    sealed class Lob(BallView view) : Pass(view)
    {
        float time;

        /// <summary>It keeps to its own flight, which ends in the hands.</summary>
        public override void Correct(Vector3 place) { }

        protected override (Vector3 Target, float Speed)? Aim(Vector3 place, float deltaTime)
        {
            if (ball.m_catcher is not { m_StateMachine.m_curState: PlayerState_AlleyoopDunk dunk } catcher)
                return null;
            var clip = dunk.curAction;
            var caught = dunk.CatchBallSucess
                ? catcher.GetAnimKeyFrameTime(dunk.m_eState, clip, "OnCatchBall")
                : catcher.GetAnimKeyFrameTime(PlayerState.State.eCatch, clip, "OnCatch");
            if (!catcher.animMgr.GetComingNodePos(SampleNode.Ball, clip, caught, out var exact))
                return null;
            var hands = IM.Utils.Convert(exact);
            if (view._matchView.GetPlayerView(catcher.index) is { gameObject: not null } body)
                hands += body.Displacement with { Y = 0 };
            var left = Math.Max((float)dunk.PassTimeFromPasser - time, deltaTime);
            time += deltaTime;
            var way = hands - place;
            return (hands, (left <= 2 * deltaTime ? way : way with { Y = 0 }).Length() / left);
        }
    }
}
