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

        readonly Evasion evasion = new(view);

        /// <summary>Where it is on its way, and where the match last had it.</summary>
        Vector3 at = IM.Utils.Convert(view._ball.position), told = IM.Utils.Convert(view._ball.position);

        public override Vector3? Move(Vector3 place, float deltaTime)
        {
            var aim = Aim(at, deltaTime);
            isAimed = aim != null;
            at = aim is var (target, speed) ? FlyOn(at, target, speed, deltaTime) : Follow(at, told, deltaTime);
            var left = Math.Max(1 - flown / LEAVING_TIME, 0);
            flown += deltaTime;
            return at + gap * left + (aim is var (hands, _) ? evasion.From(at, hands, deltaTime) : Vector3.Zero);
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
