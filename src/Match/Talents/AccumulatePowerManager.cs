namespace Courtlark.Match;

/// <summary>Charges a shot: its player has to stand still with the ball outside the near area until the time is full.</summary>
public sealed class AccumulatePowerManager(Player player, TalentBuff_AccumulatePowerHit talent, Number duration)
{
    public enum AccumulatePowerHitEnum
    {
        None = 1,
        Wait,
        Charging,
        Finish,
    }

    readonly Player _player = player;

    public AccumulatePowerHitEnum State { get; set; } = AccumulatePowerHitEnum.Wait;

    /// <summary>Seconds of standing still that a full charge takes.</summary>
    public Number ChargeDuration { get; set; } = duration;
    public Number CurrentChargeTime { get; private set; }

    /// <summary>Where the charge has begun.</summary>
    public Vector3 CurrentPosition { get; private set; }
    public bool IsChargeComplete { get; private set; }

    public void Update(Number dt)
    {
        if (State == AccumulatePowerHitEnum.Wait && !TryStart())
            return;
        if (State == AccumulatePowerHitEnum.Charging)
            Charge(dt);
        else if (State == AccumulatePowerHitEnum.Finish && !KeepsCharge)
            CancelCharge();
    }

    /// <summary>A full charge survives steps and fakes, but not a pass, a layup or the loss of the ball.</summary>
    bool KeepsCharge => _player.m_bWithBall && _player.CurState()
        is PlayerState.State.eStand or PlayerState.State.eHold or PlayerState.State.eRun or PlayerState.State.eCrossOver
        or PlayerState.State.ePrepareToShoot or PlayerState.State.eShoot;

    bool TryStart()
    {
        if (!_player.m_bWithBall || _player.area is not (Area.eFar or Area.eMiddle))
        {
            IsChargeComplete = false;
            CurrentChargeTime = Number.zero;
            return false;
        }
        State = AccumulatePowerHitEnum.Charging;
        CurrentPosition = _player.position;
        return true;
    }

    void Charge(Number dt)
    {
        if (_player.match.IsInState(MatchState.State.eBegin))
            return;
        if (_player.position != CurrentPosition || !_player.m_bWithBall)
        {
            Reset();
            return;
        }
        CurrentChargeTime += dt;
        if (CurrentChargeTime >= ChargeDuration && !IsChargeComplete)
            CompleteCharge();
    }

    public void CompleteCharge()
    {
        Debug.Log("---2212--- 蓄力完成");
        State = AccumulatePowerHitEnum.Finish;
        IsChargeComplete = true;
        talent.TryActiveBuff();
    }

    public void CancelCharge() => Reset();

    public void Reset()
    {
        Debug.Log("---2212--- 重置蓄力状态");
        State = AccumulatePowerHitEnum.Wait;
        CurrentChargeTime = Number.zero;
        IsChargeComplete = false;
        CurrentPosition = Vector3.zero;
        talent.TryInActiveBuff();
    }
}
