namespace Courtlark.Client;

/// <summary>Flights to a player who waits for the ball.</summary>
public sealed partial class BallView
{
    /// <summary>Seconds until a pass is in this player's hands; null if none flies to him.</summary>
    public float? ArrivesIn(Player player) => flight is Pass pass && _ball.m_interceptor == null && _ball.m_catcher == player ? pass.Left : null;

    /// <summary>He has won the ball, and it is still on its way into his hands.</summary>
    public bool FliesInto(Player player) => flight is IntoHands { Left: > 0 } && _ball.m_owner == player;

    /// <summary>Whose pass it is, or was last.</summary>
    public Team? PassingTeam => (_ball.m_owner ?? _ball.m_passer)?.m_team;

    /// <summary>Where a pass that flies, or is about to leave the hands, is nearest to this point, and in how many seconds; null if it doesn't get there, or is the player's own.</summary>
    public (Vector3 Place, float Left)? PassesBy(Player player, Vector3 point)
    {
        if (FindPass() is not var (catcher, hands, leaving, pace) || catcher == player)
            return null;
        var way = hands - seenAt;
        var length = Math.Max((way with { Y = 0 }).Length(), 0.01f);
        var along = Vector3.Dot(point - seenAt, way with { Y = 0 }) / length;
        return along < length ? (seenAt + way * (along / length), leaving + along / pace) : null;
    }

    /// <summary>Who gets it, where, in how many seconds it leaves the hands, and how many metres a second it flies.</summary>
    (Player Catcher, Vector3 Hands, float Leaving, float Pace)? FindPass()
    {
        if (flight is Pass { Hands: { } hands, Pace: { } pace })
            return (_ball.m_interceptor ?? _ball.m_catcher!, hands, 0, pace);
        if (_ball.m_owner is not { m_StateMachine.m_curState: PlayerState_Pass { eventHandled: false, passTarget: { } mate } } passer
            || _matchView.ViewOf(mate)?.model?.chest is not { } chest || _matchView.ViewOf(passer) is not { } thrower)
            return null;
        return (mate, chest.Position, Math.Max(thrower.SecondsTo(PlayerState.State.ePass, "OnPass"), 0), (float)_ball.m_passSpeed);
    }

    /// <summary>
    /// The match throws every pass at the same speed and lets it wait for hands that aren't there yet. Here it flies at one pace from
    /// hands to hands: softly over a short distance, and ahead of a running player. Who turns or stops meanwhile has it a little early.
    /// </summary>
    class Pass(BallView view) : Flight(view)
    {
        /// <summary>Seconds by which the match is late to begin a catch, and to hand over the ball once the catch clip has it.</summary>
        const float BEGINNING = 0.1f, GRABBING = 0.05f;

        /// <summary>Metres a second that any pass flies at least.</summary>
        const float SLOWEST = 3;

        /// <summary>Share of a runner's way that the ball leads him by, as many stop or turn to meet it.</summary>
        const float LEADING = 0.5f;

        /// <summary>Metres to the catcher at which the match lets him begin to catch, at the earliest.</summary>
        const float CATCHING_FROM = 3;

        /// <summary>Part of a bounce pass's flight time that is left when it touches the floor.</summary>
        const float AFTER_BOUNCE = 0.42f;

        /// <summary>Part of the distance to the match's ball that it covers in a second, until it is known how it will be caught.</summary>
        const float FOLLOWING_SHARE = 20;

        readonly Detour detour = new(view);
        readonly Clearance clearance = new(view);
        Vector3 at = view.seenAt;

        /// <summary>Metres a second along the floor, once it is known how the ball will be caught.</summary>
        public float? Pace { get; private set; }

        /// <summary>Where it will be caught.</summary>
        public Vector3? Hands { get; private set; }

        /// <summary>Seconds until it is in the hands; null until it is known how it will be caught.</summary>
        public float? Left { get; private set; }

        /// <summary>Seconds of flight that are left when it bounces; 0 if no bounce is to come.</summary>
        float afterBounce;

        public override Vector3? Move(Vector3 place, float deltaTime)
        {
            if (Aim(deltaTime) is not var (hands, wanted))
            {
                at = Vector3.Lerp(at, IM.Utils.Convert(ball.position), Math.Min(deltaTime * FOLLOWING_SHARE, 1));
                return clearance.Pass(at, deltaTime);
            }
            Hands = hands;
            var distance = GameUtils.HorizonalDistance(at, hands);
            var isThrown = Pace != null;
            Pace ??= Math.Max(distance / wanted, SLOWEST);
            var time = Math.Max(WaitsInHands ? Math.Min(distance / Pace.Value, wanted) : wanted, deltaTime);
            if (!isThrown && ball.passType == UBasketball.PassType.Ground)
                afterBounce = time * AFTER_BOUNCE;
            Way way = new(at, hands, time, afterBounce, (float)ball.m_ballRadius);
            at = way.PlaceIn(deltaTime);
            Left = time - deltaTime;
            if (Left <= afterBounce && afterBounce > 0)
            {
                afterBounce = 0;
                MatchSoundPlayer.Instance.PlaySound(MatchSoundEvent.BallOnGround, side: MatchSoundPlayer.SideOf(at));
            }
            var shown = at + detour.Follow(way, deltaTime);
            return clearance.Pass(shown, deltaTime, Vector3.Distance(shown, hands));
        }

        /// <summary>The hands hold it until the match's catch; otherwise it meets them in that very moment.</summary>
        protected virtual bool WaitsInHands => ball.m_interceptor == null;

        /// <summary>Where the ball will be caught, and in how many seconds; null until that is known.</summary>
        protected virtual (Vector3 Hands, float Left)? Aim(float deltaTime)
        {
            if (ball.m_interceptor is { } interceptor)
            {
                var hands = view._matchView.ViewOf(interceptor)?.Stealing.PlaceToIntercept(ball) ?? IM.Utils.Convert(ball.m_interceptedPos);
                var grasp = SecondsTo(interceptor, PlayerState.State.eInterception, "OnBlock");
                return (hands, grasp > 0 ? grasp + GRABBING : SecondsTo(ball.m_interceptedPos) + BEGINNING);
            }
            if (ball.m_catcher is not { m_catchHelper: { catchAnimType: not 0 and var kind } helper } catcher
                || catcher.m_StateMachine.GetState(PlayerState.State.eCatch)?.m_mapAnimType.GetValueOrDefault(kind) is not { } clip
                || !helper.GetCatchAnimBeginPos(clip, out var place, out var time))
                return null;
            var left = catcher.CurState() == PlayerState.State.eCatch
                ? Math.Max(SecondsTo(catcher, PlayerState.State.eCatch, "OnCatch"), 0) + GRABBING
                : Math.Max(SecondsTo(place), Math.Max(SecondsTo(catcher.position) - CATCHING_FROM / (float)ball.m_passSpeed, 0) + (float)time) + BEGINNING;
            var target = IM.Utils.Convert(place);
            if (view._matchView.GetPlayerView(catcher.index) is { gameObject: not null } body)
                target += (body.Displacement + body.Pace * left * LEADING) with { Y = 0 };
            return (target, left);
        }

        /// <summary>Seconds until the match's ball gets there.</summary>
        float SecondsTo(IM.Vector3 place) => (float)(MatchUtils.HorizonalDistance(place, ball.position) / ball.m_passSpeed);

        /// <summary>Seconds until the clip's event; below 0 when another clip plays.</summary>
        float SecondsTo(Player player, PlayerState.State state, string key) => view._matchView.GetPlayerView(player.index)?.SecondsTo(state, key) ?? 0;
    }

    /// <summary>An alley-oop pass: it reaches the dunker's hands at the moment of the catch.</summary>
    sealed class Lob(BallView view) : Pass(view)
    {
        float time;

        protected override bool WaitsInHands => false;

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
