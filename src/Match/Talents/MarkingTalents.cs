using System.Globalization;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

[Kind(BName.StrongDisturb, starts: BState.Active, resets: false)]
public sealed class TalentBuff_StrongDisturb(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Between the shooter and the basket, the holder disturbs from a few steps away as much as from close up.</summary>
[Kind(BName.BestDisturb, starts: BState.Active)]
public sealed class TalentBuff_BestDisturb(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>Disturbs shots more strongly the more rivals are near.</summary>
[Kind(BName.MultipleInterfere, starts: BState.Active)]
public sealed class TalentBuff_MultipleInterfere(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    /// <summary>The number of rivals is squared <c>One</c> - 1 times; <c>Two</c> is the share that each rival after the first adds.</summary>
    readonly (int One, Number Two) pow = new TalentRow(talentId).Pieces(TalentConditionParamID.MultCondition, TalentRow.ERROR) is [var one, var two, ..]
        ? (int.Parse(one, CultureInfo.InvariantCulture), Number.Parse(two))
        : default;

    SpecialParameters specials;

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        if (param != SkillSpecParam.eDisturb)
            return base.ApplyTalent(param, talentId, value, index);
        if (!IsActive || specials.List(talentId, index) == null)
            return value;

        var rivals = 0;
        foreach (var rival in m_player.rivalTeam)
            if (m_player.GetDistToOther(rival) <= workDistance)
                rivals++;
        var crowd = rivals;
        for (var i = 1; i < pow.One; i++)
            crowd *= crowd;
        return value * (PrecNumber.one + crowd * (pow.Two * (rivals - 1))) * m_fixed;
    }
}

/// <summary>Rivals miss more often near the holder.</summary>
[Kind(BName.ReduceShootRate, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_ReduceShootRate(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.two);
}

/// <summary>Spoils one attempt that starts near a rival with the talent.</summary>
[Kind(BName.FeedBack_ReduceShootRate, starts: BState.None)]
public sealed class FeedBackBuff_ReduceShootRate(Player player, uint talentId, Number factor) : OneUseFeedback(player, talentId, factor)
{
    public override void OnPreEnterState(PlayerState? last, PlayerState state)
    {
        var rival = state.m_eState is State.eLayup or State.ePrepareToShoot or State.eShoot or State.eDunk
            ? FindRival<TalentBuff_ReduceShootRate>(TalentBuff_ReduceShootRate.workDistance)
            : null;
        if (rival != null)
            m_player.m_buffSystem.SetAddBuffPlayer(rival, m_name);
        SetActive(rival != null);
    }
}

/// <summary>Rivals finish worse near the holder, and steal and intercept worse wherever they are.</summary>
[Kind(BName.Vardun, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_Vardun(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>Shots and dunks suffer near a rival only, everything else always.</summary>
[Kind(BName.FeedBack_Vardun, starts: BState.Active)]
public sealed class FeedBack_Vardun(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount) =>
        param is SkillSpecParam.eShoot_rate or SkillSpecParam.eDunkCastRate && !HasRivalWithin(workDistance)
            ? value
            : base.ApplyFeedBackTalent(param, value, index, 1);
}

/// <summary>Every pass that a rival makes near the defending holder makes him faster and his reach for blocks longer, until his team attacks again.</summary>
[Kind(BName.ChaosSubsides, starts: BState.None)]
public sealed class TalentBuff_ChaosSubsides(Player player, uint talentId, Number factor) : CountingTalent(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer);
    public static readonly SharedParameter maxTimes = new(TalentConditionParamID.MultCondition);

    /// <summary>One count for all holders, on whatever side.</summary>
    static readonly PerMatch<int> curPassTimes = new(0);

    protected override int Count => curPassTimes;

    public void TryActiveBuff(Player passer)
    {
        var distance = m_player.GetDistToOther(passer);
        if (distance > workDistance || !Defends)
            return;
        if (curPassTimes.Value < maxTimes.Value)
            curPassTimes.Value++;
        Debug.LogFormat("防守回合 2205 球员距离:{0} ,{1} 进行传球，当前传球次数 {2} 激活 最大次数为{3}", passer.m_name, distance, curPassTimes.Value,
            maxTimes.Value);
        SetState(BState.Active);
    }

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        if (!Attacks || curPassTimes.Value == 0)
            return;
        curPassTimes.Value = 0;
        SetState(BState.InActive);
        Debug.Log("进攻回合 2205 失效");
    }

    protected override void Record(SkillSpecParam param, SkillSpec spec, PrecNumber value, PrecNumber result)
    {
        if (spec.paramOp != SkillSpecParamOp.eMulti)
            return;
        Debug.LogFormat("---------ApplyFeedBackTalent-eMulti -2205-：{0} 前的值：{1} ---- {2} ", param, value, spec.value);
        Debug.LogFormat("---------ApplyFeedBackTalent--2205-：{0} 后的值{1} ----", param, result);
    }
}

/// <summary>The holder disturbs attempts more, runs faster, and reaches further for blocks.</summary>
[Kind(BName.ColdBloodTime, starts: BState.Active, greeting: ">>>>>, ColdBloodTime.ctor")]
public sealed class TalentBuff_ColdBloodTime(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);
