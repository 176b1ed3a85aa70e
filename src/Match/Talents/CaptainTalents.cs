using BName = Courtlark.Match.SkillBuff.BName;
using BState = Courtlark.Match.SkillBuff.BState;

namespace Courtlark.Match;

[Kind(BName.CaptainTalentOverMatchTime, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_CaptainTalentOverMatchTime(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.CaptainTalentShootSkill, starts: BState.InActive)]
public sealed class TalentBuff_CaptainTalentShootSkill(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.CaptainTalentOnCrossSuccess, starts: BState.None, timed: true)]
public sealed class TalentBuff_CaptainTalentOnCrossSuccess(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public void ActiveTalent(Player defender)
    {
    }
}

[Kind(BName.CaptainTalentOnCrossFail, starts: BState.None, timed: true)]
public sealed class TalentBuff_CaptainTalentOnCrossFail(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public void ActiveTalent()
    {
    }
}

[Kind(BName.CaptainTalentWithoutBall, starts: BState.None)]
public sealed class TalentBuff_CaptainTalentWithoutBall(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.CaptainTalentBlockSuccess, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_CaptainTalentBlockSuccess(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public void ActiveTalent(bool active, Player? player)
    {
    }
}

[Kind(BName.CaptainTalentPickAndRoll, starts: BState.None, timed: true), Gives(To.Team)]
public sealed class TalentBuff_CaptainTalentPickAndRoll(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public void ActiveTalent()
    {
    }
}

[Kind(BName.CaptainTalentOnGoal, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_CaptainTalentOnGoal(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.CaptainTalentBlockNear, starts: BState.Active)]
public sealed class TalentBuff_CaptainTalentBlockNear(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.CaptainTalentOnPGCrossOver, starts: BState.Active)]
public sealed class TalentBuff_CaptainTalentOnPGCrossOver(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public Player? CheckDefender() => default;

    public Number GetControlRate() => default;
}

[Kind(BName.CaptainTalentOnSFRigidityBack, starts: BState.Active)]
public sealed class TalentBuff_CaptainTalentOnSFRigidityBack(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.CaptainTalentDefenseSpeed, starts: BState.Active)]
public sealed class TalentBuff_CaptainTalentDefenseSpeed(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.CaptainTalentOnBoxout, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_CaptainTalentOnBoxout(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public void CheckTalentActive(Player player)
    {
    }
}

[Kind(BName.CaptainTalentOnRigidityRun, starts: BState.None, timed: true)]
public sealed class TalentBuff_CaptainTalentOnRigidityRun(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.CaptainTalentReboundingBallHeigh, starts: BState.Active)]
public sealed class TalentBuff_CaptainTalentReboundingBallHeigh(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.CaptainTalentReboundingPassAndBoxout, starts: BState.Active)]
public sealed class TalentBuff_CaptainTalentReboundingPassAndBoxout(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public Number conditionParm = Number.one;

    public Number GetConditionParms() => conditionParm;
}

[Kind(BName.CaptainTalentReverseBlockade, starts: BState.Active)]
public sealed class TalentBuff_CaptainTalentReverseBlockade(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.CaptainTalentBasketExpert, starts: BState.Active)]
public sealed class TalentBuff_CaptainTalentBasketExpert(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_CaptainTalentOverMatchTime, starts: BState.Active)]
public sealed class FeedBack_CaptainTalentOverMatchTime(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_CaptainTalentOnCrossSuccess, starts: BState.None, timed: true)]
public sealed class FeedBack_CaptainTalentOnCrossSuccess(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_CaptainTalentBlockSuccess, starts: BState.None)]
public sealed class FeedBack_CaptainTalentBlockSuccess(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_CaptainTalentPickAndRoll, starts: BState.None)]
public sealed class FeedBack_CaptainTalentPickAndRoll(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_CaptainTalentOnGoal, starts: BState.Active, timed: true)]
public sealed class FeedBack_CaptainTalentOnGoal(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_CaptainTalentOnBoxout, starts: BState.None)]
public sealed class FeedBack_CaptainTalentOnBoxout(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);
