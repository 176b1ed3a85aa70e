using BName = Courtlark.Match.SkillBuff.BName;
using BState = Courtlark.Match.SkillBuff.BState;

namespace Courtlark.Match;

[Kind(BName.ChafingFeast, starts: BState.Active)]
public sealed class TalentBuff_ChafingFeast(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.ChaosSubsides, starts: BState.None)]
public sealed class TalentBuff_ChaosSubsides(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public void TryActiveBuff(Player passer)
    {
    }
}

[Kind(BName.CloseMarking, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_CloseMarking(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBackBuff_CloseMarking, starts: BState.None)]
public sealed class FeedBackBuff_CloseMarking(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public void TryActiveBuff(Player player)
    {
    }
}

[Kind(BName.CostStaminaInAOD, starts: BState.Active, resets: false), Gives(To.Rivals, credited: true)]
public sealed class TalentBuff_CostStaminaInAOD(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_CostStaminaInAOD, starts: BState.None)]
public sealed class FeedBackBuff_CostStaminaInAOD(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.DefendPose, starts: BState.None), Gives(To.Rivals)]
public sealed class TalentBuff_DefendPose(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_DefendPose, starts: BState.Active)]
public sealed class FeedBackBuff_DefendPose(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.DefenseCrossSteal, starts: BState.Active)]
public sealed class TalentBuff_DefenseCrossSteal(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.DefenseCrossStealEarly, starts: BState.Active)]
public sealed class TalentBuff_DefenseCrossStealEarly(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter Dist = new(TalentConditionParamID.DistToPlayer);
    public static readonly SharedParameter Angle = new(TalentConditionParamID.MaxAngle);
}

[Kind(BName.Demoralize, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_Demoralize(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBackBuff_Demoralize, starts: BState.Active)]
public sealed class FeedBackBuff_Demoralize(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.EnterHoldLuck, starts: BState.Active)]
public sealed class TalentBuff_EnterHoldLuck(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.BlockFail, starts: BState.None), Gives(To.Rivals)]
public sealed class TalentBuff_FailBlock(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_BlockFail, starts: BState.None)]
public sealed class FeedBackBuff_FailBlock(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.HurricaneBreakthrough, starts: BState.Active)]
public sealed class TalentBuff_HurricaneBreakthrough(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public void ActiveTalent()
    {
    }
}

[Kind(BName.InsidePlayMaker, starts: BState.InActive)]
public sealed class TalentBuff_InsidePlayeMaker(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.IronCurtain, starts: BState.InActive), Gives(To.Rivals)]
public sealed class TalentBuff_IronCurtain(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBackBuff_IronCurtain, starts: BState.None, timed: true)]
public sealed class FeedBackBuff_IronCurtain(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);
