namespace Courtlark.Client;

/// <summary>
/// The match measures a block, a steal or a dive by reach, so the hand of the clip may pass the ball at some distance.
/// The body is drawn to it meanwhile: whoever gets the ball is seen to touch it.
/// </summary>
public sealed partial class PlayerView
{
    /// <summary>Metres, for one who jumps and for one who stands.</summary>
    const float LONGEST_JUMP = 2.2f, HIGHEST_JUMP = 0.7f, LONGEST_STEP = 1.2f;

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
            missing.Y = _player.m_bOnGround ? 0 : Math.Min(missing.Y, HIGHEST_JUMP);
            var longest = _player.m_bOnGround ? LONGEST_STEP : LONGEST_JUMP;
            if (missing.Length() > longest)
                missing *= longest / missing.Length();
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
        && (float)_player.GetDistToOther(holder) < LONGEST_JUMP;
}
