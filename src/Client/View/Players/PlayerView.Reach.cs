namespace Courtlark.Client;

/// <summary>
/// The match measures a block, a steal or a dive by reach, so the hand of the clip may pass the ball at some distance.
/// The body leans towards it meanwhile, but never so far that it would mislead an opponent about where he is.
/// </summary>
public sealed partial class PlayerView
{
    /// <summary>Metres between where he is and where he is shown, at most.</summary>
    const float LONGEST_REACH = 0.5f;

    /// <summary>Metres to the ball holder beyond which a steal goes into the air.</summary>
    const float STEAL_DISTANCE = 2.2f;

    /// <summary>Of the way back to his place, a second.</summary>
    const float RETURN_SHARE = 7;

    /// <summary>From his place to where he is shown.</summary>
    Vector3 _reach;

    void ReachForBall(float deltaTime)
    {
        // The offset is added to a root that was just placed; during a pose nothing places it.
        if (!m_applyLogicPostion || model?.root is not { } root)
        {
            _reach = Vector3.Zero;
            return;
        }
        if (FindTouch() is var (hand, left) && _matchView.sceneView?.GetBallView(_player.match.mCurScene.mBall!.m_id)?.gameObject is { } ball)
        {
            var missing = ball.Position - hand.Position;
            if (_player.m_bOnGround)
                missing.Y = 0;
            missing = Move.Towards(Vector3.Zero, missing, LONGEST_REACH);
            _reach += (missing - _reach) * Math.Min(deltaTime / Math.Max(left, deltaTime), 1);
        }
        else
            _reach *= Math.Max(1 - RETURN_SHARE * deltaTime, 0);
        root.Position += _reach;
    }

    /// <summary>What is about to touch the ball, and in how many seconds.</summary>
    (SceneObject Hand, float Left)? FindTouch()
    {
        if (_player.animMgr.curPlayInfo is not { } playing)
            return null;
        var (hand, time) = _player.m_StateMachine?.m_curState switch
        {
            PlayerState_Block { m_success: true } block => (block.m_blockAndGrabBall ? model!.ball : model!.hand, KeyTime(PlayerState.State.eBlock, "OnBlock")),
            PlayerState_BodyThrowCatch { m_result: PlayerState_BodyThrowCatch.CatchResult.Success } => (model!.catchBall, KeyTime(PlayerState.State.eCatch, "OnCatch")),
            PlayerState_Steal when IsNearHolder => (model!.hand, EventTime("OnSteal")),
            _ => default,
        };
        var left = (float)(time - playing.realTime);
        return hand != null && left > 0 ? (hand, left) : null;

        Number KeyTime(PlayerState.State state, string key) =>
            _player.m_animAttributes.GetAnimAttrById(state, playing.clipName)?.GetKeyFrame(key) is { } touch
                ? touch.frame / _player.animMgr.GetFrameRate(playing.clipName) : Number.zero;

        Number EventTime(string name)
        {
            foreach (var item in playing.animData?.eventDatas ?? [])
                if (item.funcName == name)
                    return item.time;
            return Number.zero;
        }
    }

    bool IsNearHolder => _player.match.mCurScene.mBall?.m_owner is { } holder && holder.m_team != _player.m_team
        && (float)_player.GetDistToOther(holder) < STEAL_DISTANCE;
}
