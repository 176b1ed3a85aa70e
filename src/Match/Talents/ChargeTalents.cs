namespace Courtlark.Match;

/// <summary>Active while a charge is full. A pass hands it over to the team-mate who gets the ball.</summary>
[Kind(BName.AccumulatePowerHit, starts: BState.None), Gives(To.Mates)]
public sealed class TalentBuff_AccumulatePowerHit : AffectTalentBuff
{
    /// <summary>A charge waits to be handed over; one for all holders, on whatever side.</summary>
    internal static readonly PerMatch<bool> curState = new(false);

    public TalentBuff_AccumulatePowerHit(Player player, uint talentId, Number factor) : base(player, talentId, factor) =>
        PowerManager = new(player, this, new TalentRow(talentId).Value(TalentConditionParamID.MultCondition));

    public AccumulatePowerManager PowerManager { get; set; }

    public bool IsActiveBuff() => IsActive;

    public void TryActiveBuff()
    {
        curState.Value = true;
        SetState(BState.Active);
    }

    public void TryInActiveBuff()
    {
        curState.Value = false;
        SetState(BState.InActive);
    }

    public override void GameUpdate(Number dt) => PowerManager.Update(dt);

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        if (!IsActive)
            return value;
        Debug.LogFormat("--2212-生效前- {0}  值-{1}", param, value);
        var result = base.ApplyTalent(param, talentId, value, 0);
        Debug.LogFormat("--2212-生效后--{0}", result);
        return result;
    }
}

/// <summary>A charge that came with a pass, until its holder loses the ball.</summary>
[Kind(BName.FeedBackBuff_AccumulatePowerHit, starts: BState.None)]
public sealed class FeedBackBuff_AccumulatePowerHit(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public void TryActiveBuff()
    {
        if (!TalentBuff_AccumulatePowerHit.curState.Value)
            return;
        Debug.Log("-2212-TryActiveBuff 当前持球者" + m_player.m_name);
        SetState(BState.Active);
        TalentBuff_AccumulatePowerHit.curState.Value = false;
    }

    public override void OnDropBall(UBasketball ball)
    {
        if (!IsActive)
            return;
        Debug.LogFormat("-2212-OnDropBall 当前持球者{0}", ball.m_owner);
        SetState(BState.InActive);
    }

    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount)
    {
        if (!IsActive)
            return value;
        Debug.LogFormat("--2212-传球给队友buff  生效前- {0}  值-{1}", param, value);
        var result = base.ApplyFeedBackTalent(param, value, index, 1);
        Debug.LogFormat("--2212-传球给队友buff  生效后-  值-{0}", result);
        return result;
    }
}
