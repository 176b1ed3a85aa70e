namespace Courtlark.Match;

/// <summary>
/// Chooses how a player catches the pass that flies to him, and starts the catch so that hands and ball meet.
/// </summary>
public sealed class CatchHelper
{
    /// <summary>How likely a catch in the air is fumbled.</summary>
    public static readonly PerMatch<Number> missCatchProb = new(new Number(0, 300));

    /// <summary>Metres to the ball below which the pose of a catch no longer changes.</summary>
    static readonly Number _detectorSize = 3;

    static readonly Number AHEAD_ANGLE = 45;
    static readonly Number BEHIND_ANGLE = 135;

    public bool enabled = true;
    readonly Player _player;
    bool _bDetermineAnimType;

    public CatchHelper(Player player)
    {
        _player = player;
        missCatchProb.Value = ConfigManager.Instance.GetConfig<CommonConfig>().GetNumber("MissCatchProb");
    }

    /// <summary>The clip of the coming catch.</summary>
    public AnimType catchAnimType { get; set; }

    /// <summary>The pass is a long throw, caught in a jump.</summary>
    public bool isJumpCatch { get; private set; }

    /// <summary>A pass leaves the passer's hand, to this player or into it.</summary>
    public void OnPass(UBasketball ball, bool isOnDestructionPas)
    {
        catchAnimType = AnimType.N_TYPE_0;
        if (isOnDestructionPas)
            return;

        _bDetermineAnimType = false;
        isJumpCatch = ball.m_castedSkill is { } skill && PlayerState_Pass.IsFarThrow(skill.skill.id);
        if (!isJumpCatch)
        {
            catchAnimType = _DetermineCatchPose(ball);
            return;
        }
        catchAnimType = DrawJumpCatch(ball.m_actor);
        _bDetermineAnimType = true;
    }

    public void Update(Number deltaTime)
    {
        if (!enabled || !_player.m_bToCatch || _player.match.mCurScene.mBall is not { m_actor: not null } ball
            || _player.m_StateMachine.m_curState?.m_eState is PlayerState.State.eFallGround or PlayerState.State.eCatch
                or PlayerState.State.eCrossedDown or PlayerState.State.eBackDown)
            return;

        if (!_bDetermineAnimType)
        {
            catchAnimType = _DetermineCatchPose(ball);
            if (MatchUtils.HorizonalDistance(ball.position, _player.position) >= _detectorSize)
                return;
            _bDetermineAnimType = true;
        }

        if (_player.m_StateMachine.GetState(PlayerState.State.eCatch) is not { } state
            || !state.m_mapAnimType.TryGetValue(catchAnimType, out var clip)
            || _CalcAnimBeginTime(clip, ball, out var eventTime) >= eventTime)
            return;
        if (isJumpCatch)
            _player.m_StateMachine.SetState(PlayerState.State.eCatch);
        else
            _player.m_StateMachine.SetParallalState(PlayerState.State.eCatch);
        _bDetermineAnimType = false;
    }

    /// <summary>Where and when a catch clip takes the ball.</summary>
    public bool GetCatchAnimBeginPos(string anim, out Vector3 outPos, out Number onCatchEventTime)
    {
        outPos = Vector3.zero;
        onCatchEventTime = Number.zero;
        var info = _player.animMgr.GetPlayInfo(anim);
        if (_player.m_animAttributes.GetAnimAttrById(PlayerState.State.eCatch, info.clipName)?.GetKeyFrame("OnCatch") is not { } key)
        {
            Debug.LogErrorFormat("No keyevent:{0} on clip:{1}", "OnCatch", info.clipName);
            return false;
        }

        onCatchEventTime = key.frame / _player.animMgr.GetFrameRate(info.clipName);
        if (_player.animMgr.GetWorldNodePos(SampleNode.Ball, info, onCatchEventTime, out outPos))
            return true;
        Debug.LogErrorFormat("Failed to get world node pos on clip{0}", info.clipName);
        return false;
    }

    /// <summary>How long the ball still flies to where the clip takes it.</summary>
    public Number _CalcAnimBeginTime(string anim, UBasketball ball, out Number eventTime) =>
        GetCatchAnimBeginPos(anim, out var position, out eventTime)
            ? MatchUtils.HorizonalDistance(position, ball.position) / ball.m_passSpeed
            : Number.zero;

    /// <summary>The pose for where the ball comes from.</summary>
    public AnimType _DetermineCatchPose(UBasketball ball)
    {
        var toBall = MatchUtils.HorizonalNormalized(ball.position, _player.position);
        var forward = _player.forward;
        var angle = Vector3.Angle(toBall, forward);
        var isLeft = Vector3.Cross(toBall, forward).y > Number.zero;
        if (GetFumbleRate(ball.m_actor) is { } rate && _player.match.m_random.value < rate)
            return AnimType.N_TYPE_8;

        if (angle < AHEAD_ANGLE)
            return AnimType.N_TYPE_0;
        if (angle <= BEHIND_ANGLE)
            return isLeft ? AnimType.N_TYPE_1 : AnimType.N_TYPE_2;
        return isLeft ? AnimType.N_TYPE_3 : AnimType.N_TYPE_4;
    }

    /// <summary>Does nothing: passers have no influence on the catch.</summary>
    public void SetCatchMotionByPasser(Player passer, Number passSkillValue)
    {
    }

    /// <summary>How likely a pass after a block is fumbled; none without the passer's talent.</summary>
    static Number? GetFumbleRate(Player? passer) =>
        passer is { isAfterBlockPass: true } && passer.Buff<TalentBuff_PassAfterBlock>() is { } talent
            ? talent.skillActiveReate
            : null;

    AnimType DrawJumpCatch(Player? passer)
    {
        var rate = (passer?.m_StateMachine.GetState(PlayerState.State.ePass) as PlayerState_Pass)?.passFactor ?? Number.zero;
        var draw = _player.match.m_random.value;
        if (GetFumbleRate(passer) is { } fumbleRate)
        {
            rate = fumbleRate;
            if (draw < rate)
                return AnimType.N_TYPE_8;
        }
        if (draw < rate)
            return AnimType.N_TYPE_6;
        return draw < rate + (1 - rate) * (1 - missCatchProb.Value) ? AnimType.N_TYPE_7 : AnimType.N_TYPE_8;
    }
}
