using BName = Courtlark.Match.SkillBuff.BName;
using BState = Courtlark.Match.SkillBuff.BState;

namespace Courtlark.Match;

[Kind(BName.AddSpeedAfterOutAOD, starts: BState.InActive)]
public sealed class TalentBuff_AddSpeedOutOfAOD(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.AddMalPosition, starts: BState.None)]
public sealed class TalentBuff_AddMalPosition(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.AddBlockArea, starts: BState.Active, resets: false)]
public sealed class TalentBuff_AddBlockArea(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.AddBlockRateInNear, starts: BState.None)]
public sealed class TalentBuff_AddBlockRateInNear(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.BackboardFool, starts: BState.Active)]
public sealed class TalentBuff_BackboardFool(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public void ActiveTalent(bool success)
    {
    }
}

[Kind(BName.BallMaster, starts: BState.InActive), Gives(To.Rivals, optional: true)]
public sealed class TalentBuff_BallMaster(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public bool CheckBuffState() => m_state == BState.Active;
}

[Kind(BName.FeedBack_BallMaster, starts: BState.Active)]
public sealed class FeedBack_BallMaster(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public bool CheckBuffActive(Number distance) => default;
}

[Kind(BName.AddInterceptionBallDist, starts: BState.Active, resets: false)]
public sealed class TalentBuff_AddInterceptionBallDist(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.AddReboundByShoot, starts: BState.None)]
public sealed class TalentBuff_AddReboundByShoot(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.AddReboundDefend, starts: BState.None)]
public sealed class TalentBuff_AddReboundDefend(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.AddBodyThrowCatchDist, starts: BState.Active, resets: false)]
public sealed class TalentBuff_AddBodyThrowCatchDist(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.BodyThrowCatchNoCost, starts: BState.Active, resets: false)]
public sealed class TalentBuff_BodyThrowCatchNoCost(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.BoxoutAddHedgingDist, starts: BState.None, timed: true)]
public sealed class TalentBuff_BoxoutAddHedgingDist(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public void ActiveTalent()
    {
    }

    public void DisActiveTalent()
    {
    }
}

[Kind(BName.BoxoutFallDown, starts: BState.Active, resets: false)]
public sealed class TalentBuff_BoxoutFallDown(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.BoxoutPush, starts: BState.Active, resets: false)]
public sealed class TalentBuff_BoxoutPush(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);
