namespace Courtlark.Client;

/// <summary>
/// The match measures a block, a steal or a dive by reach, so the hand of the clip may pass the ball at some distance.
/// The body is drawn to it meanwhile: whoever gets the ball is seen to touch it.
/// </summary>
public sealed partial class PlayerView
{
    /// <summary>Metres.</summary>
    const float LONGEST_REACH = 1.5f;

    /// <summary>Of the way back to his place, a second.</summary>
    const float RETURN_SHARE = 7;

    /// <summary>From his place to where he is shown.</summary>
    Vector3 _reach;

    void ReachForBall(float deltaTime)
    {
        if (deltaTime <= 0 || model?.root is not { } root)
            return;
        if (FindTouch() is var (hand, left) && _matchView.sceneView?.GetBallView(_player.match.mCurScene.mBall!.m_id)?.gameObject is { } ball)
        {
            var missing = ball.Position - hand.Position;
            if (missing.Length() > LONGEST_REACH)
                missing *= LONGEST_REACH / missing.Length();
            _reach += (missing - _reach) * Math.Min(deltaTime / Math.Max(left, deltaTime), 1);
        }
        else
            _reach *= Math.Max(1 - RETURN_SHARE * deltaTime, 0);
        root.Position += _reach;
    }

    /// <summary>What is about to touch the ball, and in how many seconds.</summary>
    (SceneObject Hand, float Left)? FindTouch()
    {
        var (hand, key, clips) = _player.m_StateMachine?.m_curState switch
        {
            PlayerState_Block { m_success: true } block => (block.m_blockAndGrabBall ? model!.ball : model!.hand, "OnBlock", PlayerState.State.eBlock),
            PlayerState_BodyThrowCatch { m_result: PlayerState_BodyThrowCatch.CatchResult.Success } => (model!.catchBall, "OnCatch", PlayerState.State.eCatch),
            PlayerState_Steal { m_curExecSkill: not null } when IsNearHolder => (model!.hand, "OnSteal", PlayerState.State.eSteal),
            _ => default,
        };
        if (hand == null || _player.m_StateMachine!.m_curState is not { } state
            || _player.m_animAttributes.GetAnimAttrById(clips, state.curAction)?.GetKeyFrame(key) is not { } touch)
            return null;
        var left = (float)(touch.frame / _player.animMgr.GetFrameRate(state.curAction) - state.time);
        return left > 0 ? (hand, left) : null;
    }

    bool IsNearHolder => _player.match.mCurScene.mBall?.m_owner is { } holder && holder.m_team != _player.m_team
        && (float)_player.GetDistToOther(holder) < LONGEST_REACH;
}
