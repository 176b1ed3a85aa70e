namespace Courtlark.Client;

/// <summary>The match takes a dribble or a pass from a rival at a moment, wherever the ball is drawn. Here a hand is on it by then.</summary>
public sealed partial class PlayerView
{
    /// <summary>Metres to the ball holder beyond which a steal grabs at nothing.</summary>
    const float STEAL_DISTANCE = 2.2f;

    /// <summary>Seconds in which a thief stretches his arm, and in which the dribbler's hands bring the ball closer to him.</summary>
    const float STEAL_TIME = 0.2f, LOSING_TIME = 0.16f;

    /// <summary>Seconds in which his arm comes back.</summary>
    const float GIVE_UP_TIME = 0.35f;

    /// <summary>Most metres that a dribbler moves the ball to the thief.</summary>
    const float LONGEST_LOSS = 0.5f;

    /// <summary>Most metres that his hand moves away from its clip.</summary>
    const float LONGEST_GRAB = 0.9f;

    /// <summary>Metres across the picture from his middle to a pass that he touches, so that he doesn't hide it.</summary>
    const float BESIDE_BODY = 0.5f;

    /// <summary>Metres from his palm to the centre of the ball as he tries to win it: only if he does, he touches it.</summary>
    const float TRYING = 0.3f;

    /// <summary>Metres and degrees by which a dribbler turns the ball away from a hand that goes for it; seconds in which he does so, in which he comes back, and for which he waits after a try that has failed.</summary>
    const float SHIELDED = 0.28f, SHIELDING_TURN = 30, SHIELDING_TIME = 0.14f, TRUSTING_TIME = 0.35f, WARY = 0.25f;

    /// <summary>Blend weight of shielding the ball, 0 to 1, and the way from the hand that he shields it from.</summary>
    float shielding;
    Vector3 fromThief;

    /// <summary>The palm that goes for a rival's ball: the nearer one when he begins.</summary>
    SceneObject? stealingHand;

    /// <summary>The palm that did so last, and its blend weight, 0 to 1.</summary>
    SceneObject? outstretched;
    float stealing;

    void ChooseStealingHand()
    {
        if (SecondsToSteal() <= 0)
        {
            if (!standstill.IsOn)
                stealingHand = null;
        }
        else if (stealingHand == null && PlayedBall is { } ball && model is { palms: [{ } right, { } left] })
            stealingHand = Vector3.Distance(right.Position, ball) < Vector3.Distance(left.Position, ball) ? right : left;
    }

    /// <summary>The hand that is about to touch a rival's ball, and in how many seconds. It stays there while the two stand still.</summary>
    (SceneObject Hand, float Left)? FindSteal()
    {
        if (stealingHand is not { } hand)
            return null;
        var left = SecondsToSteal();
        return left > 0 ? (hand, left) : standstill.IsOn ? (hand, POINT_TIME / 10) : null;
    }

    float SecondsToSteal() => _player.m_StateMachine?.m_curState switch
    {
        PlayerState_Steal when Holder is { } holder && (float)_player.GetDistToOther(holder) < STEAL_DISTANCE => SecondsToEvent("OnSteal"),
        DefenseCrossSteal { crosser.m_bWithBall: true } slide => SecondsToSteal(slide),
        PlayerState_DefenseCross { crosser: { m_bWithBall: true } crosser } when crosser.CurState() == PlayerState.State.eFallLostBall =>
            _matchView.ViewOf(crosser)?.SecondsToEvent("OnLostBall") ?? 0,
        PlayerState_Interception when IsIntercepting => Math.Max(SecondsTo(PlayerState.State.eInterception, "OnBlock"), POINT_TIME / 10),
        _ => 0,
    };

    bool IsIntercepting => _player.CurState() == PlayerState.State.eInterception
        && _player.match.mCurScene.mBall is { m_owner: null, m_ballState: BallState.eUseBall_Pass } ball && ball.m_interceptor == _player;

    /// <summary>Where he touches a pass: beside his body in the picture, on the side from which it comes.</summary>
    public Vector3 PlaceToIntercept(UBasketball pass)
    {
        var place = IM.Utils.Convert(pass.m_interceptedPos);
        var side = pass.m_passer is { } passer && (float)passer.position.x < Feet.X ? -1 : 1;
        place.X = Feet.X + side * Math.Max(side * (place.X - Feet.X), BESIDE_BODY);
        return place;
    }

    /// <summary>The match counts from the beginning of the slide, however fast its clip plays, and takes the ball in its next step.</summary>
    float SecondsToSteal(DefenseCrossSteal slide) => Math.Max((float)(StealTime(slide) - ((PlayerState)slide).time), POINT_TIME / 10);

    Number StealTime(DefenseCrossSteal slide) => KeyTime(slide.m_eState, slide is PlayerState_DefenseCrossStealBallEarly ? "OnSteal" : "OnCatchBall");

    Player? Holder => _player.match.mCurScene.mBall?.m_owner is { } holder && holder.m_team != _player.m_team ? holder : null;

    /// <summary>Plays the clip of a steal during a slide so that the hands close at the right moment.</summary>
    void KeepStealInTime()
    {
        if (_player.m_StateMachine?.m_curState is DefenseCrossSteal slide && animView?.animation?.State(slide.curAction) is { } clip)
            clip.Speed = slide.crosser.m_bWithBall ? Math.Max((float)StealTime(slide) - clip.Time, 0) / SecondsToSteal(slide) : 1;
    }

    /// <summary>A thief who can't quite get to the ball meets it on the way.</summary>
    void LoseToThief()
    {
        if (!_player.m_bWithBall || !_player.m_bOnGround || model is not { ball: { } ball })
            return;
        foreach (var rival in _player.rivalTeam.m_members)
        {
            if (rival.m_StateMachine?.m_curState is not DefenseCrossSlide || _matchView.GetPlayerView(rival.index)?.FindSteal() is not var (hand, left) || left >= LOSING_TIME)
                continue;
            var way = Beyond(ON_PALM, hand.Position - ball.Position) * (1 - left / LOSING_TIME);
            Carry.Bring(model, ball.Position + Move.Towards(Vector3.Zero, way, LONGEST_LOSS), 0);
        }
    }

    /// <summary>Stretches the arm out to the ball, and takes it back.</summary>
    void Steal(Vector3? ball, float deltaTime)
    {
        var isNear = FindSteal() is { Left: < STEAL_TIME };
        if (isNear)
            outstretched = stealingHand;
        stealing = Move.Towards(stealing, isNear ? 1 : 0, deltaTime / (isNear ? POINT_TIME : GIVE_UP_TIME));
        if (stealing > 0 && ball != null)
            Lay(outstretched!, ball.Value, stealing, LONGEST_GRAB, _player.CurState() == PlayerState.State.eSteal && !standstill.IsOn ? TRYING : GRIP);
    }

    /// <summary>He turns the ball away from whoever grabs at it.</summary>
    void ShieldBall(float deltaTime)
    {
        if (!_player.m_bWithBall || model is not { ball: { } ball })
        {
            shielding = 0;
            return;
        }
        var thief = CanShield ? FindThief() : null;
        shielding = Move.Towards(shielding, thief != null ? 1 : 0, deltaTime / (thief != null ? SHIELDING_TIME : TRUSTING_TIME));
        if (thief != null)
            fromThief = Vector3.Normalize((Feet - thief.Feet) with { Y = 0 });
        if (shielding == 0)
            return;
        var share = Move.Smooth(shielding);
        var side = MathF.Sign(Vector3.Cross(ball.Position - Feet, fromThief).Y);
        Carry.Bring(model, ball.Position + fromThief * SHIELDED * share, side * SHIELDING_TURN * share);
    }

    bool CanShield => _player.m_bOnGround && _player.CurState() is PlayerState.State.eStand or PlayerState.State.eHold or PlayerState.State.eRun
        or PlayerState.State.eRush or PlayerState.State.eCrossOver or PlayerState.State.ePrepareToShoot;

    PlayerView? FindThief()
    {
        foreach (var rival in _player.rivalTeam.m_members)
            if (rival.CurState() == PlayerState.State.eSteal && (float)rival.GetDistToOther(_player) < STEAL_DISTANCE
                && _matchView.GetPlayerView(rival.index) is { gameObject: not null } thief && thief.SecondsToEvent("OnSteal") > -WARY)
                return thief;
        return null;
    }
}
