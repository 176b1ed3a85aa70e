namespace Courtlark.Client;

/// <summary>A ball that somebody waits for.</summary>
public sealed partial class BallView
{
    /// <summary>
    /// The match throws every pass at the same pace, and lets it wait at hands that aren't there yet. It is seen to fly evenly and to
    /// come as they close: softly over a short way, in front of somebody who runs.
    /// </summary>
    class Pass(BallView view) : Flight(view)
    {
        /// <summary>Metres a second, each second, by which it falls.</summary>
        const float GRAVITY = 9;

        /// <summary>Seconds until the match begins a catch that is due, and gives him the ball once his clip has it.</summary>
        const float BEGINNING = 0.06f, GRABBING = 0.02f;

        /// <summary>Seconds a second by which it comes sooner or later than it seemed at first.</summary>
        const float CORRECTION = 0.6f;

        /// <summary>Of its time, that is left when a bounce pass touches the floor.</summary>
        const float AFTER_BOUNCE = 0.42f;

        /// <summary>Of the way to where the match has it, a second, while it isn't known how it will be caught.</summary>
        const float FOLLOWING_SHARE = 20;

        readonly Evasion evasion = new(view);
        Vector3 at = view.seenAt;

        /// <summary>Seconds until hands have it, once that is known, and that are left when it bounces; 0 if it doesn't any more.</summary>
        float? left;
        float afterBounce;

        public override Vector3? Move(Vector3 place, float deltaTime)
        {
            if (Aim(deltaTime) is not var (hands, wanted))
                return at = Vector3.Lerp(at, IM.Utils.Convert(ball.position), Math.Min(deltaTime * FOLLOWING_SHARE, 1));
            if (left == null && ball.passType == UBasketball.PassType.Ground)
                afterBounce = wanted * AFTER_BOUNCE;
            var time = Math.Max(Engine.Move.Towards(left ?? wanted, wanted, CORRECTION * deltaTime), deltaTime);
            var height = afterBounce > 0 ? FlyTo((float)ball.m_ballRadius, time - afterBounce, deltaTime) : FlyTo(hands.Y, time, deltaTime);
            at += (hands - at) * (deltaTime / time);
            at.Y = height;
            left = time - deltaTime;
            if (left <= afterBounce && afterBounce > 0)
            {
                afterBounce = 0;
                MatchSoundPlayer.Instance.PlaySound(MatchSoundEvent.BallOnGround, side: MatchSoundPlayer.SideOf(at));
            }
            return at + evasion.From(at, hands, deltaTime);
        }

        /// <summary>How high it is after a frame if it shall be at a height after so many seconds.</summary>
        float FlyTo(float height, float seconds, float deltaTime) =>
            seconds <= deltaTime ? height : at.Y + (height - at.Y) * deltaTime / seconds + GRAVITY * deltaTime * (seconds - deltaTime) / 2;

        /// <summary>Where hands will have it, and in how many seconds; none while it isn't known how.</summary>
        protected virtual (Vector3 Hands, float Left)? Aim(float deltaTime)
        {
            if (ball.m_interceptor is { } interceptor)
                return (IM.Utils.Convert(ball.m_interceptedPos), Math.Max(SecondsTo(interceptor, PlayerState.State.eInterception, "OnBlock"), SecondsTo(ball.m_interceptedPos)) + GRABBING);
            if (ball.m_catcher is not { m_catchHelper: { catchAnimType: not 0 and var kind } hands } catcher
                || catcher.m_StateMachine.GetState(PlayerState.State.eCatch)?.m_mapAnimType.GetValueOrDefault(kind) is not { } clip
                || !hands.GetCatchAnimBeginPos(clip, out var place, out var time))
                return null;
            var left = catcher.CurState() == PlayerState.State.eCatch
                ? Math.Max(SecondsTo(catcher, PlayerState.State.eCatch, "OnCatch"), 0) + GRABBING
                : Math.Max(SecondsTo(place), (float)time) + BEGINNING;
            var target = IM.Utils.Convert(place);
            if (view._matchView.GetPlayerView(catcher.index) is { gameObject: not null } body)
                target += (body.Displacement + body.Pace * left) with { Y = 0 };
            return (target, left);
        }

        /// <summary>The match's ball flies so long.</summary>
        float SecondsTo(IM.Vector3 place) => (float)(MatchUtils.HorizonalDistance(place, ball.position) / ball.m_passSpeed);

        /// <summary>Below 0 when another clip plays.</summary>
        float SecondsTo(Player player, PlayerState.State state, string key) => view._matchView.GetPlayerView(player.index)?.SecondsTo(state, key) ?? 0;
    }

    /// <summary>Into the dunker's hands at the moment of the catch.</summary>
    sealed class Lob(BallView view) : Pass(view)
    {
        float time;

        protected override (Vector3 Hands, float Left)? Aim(float deltaTime)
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
            return (hands, left);
        }
    }
}
