using BName = Courtlark.Match.SkillBuff.BName;
using BState = Courtlark.Match.SkillBuff.BState;

namespace Courtlark.Match;

[Kind(BName.AccurateShoot, starts: BState.Active)]
public sealed class TalentBuff_AccurateShoot(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public int SuccessCount;

    public void ActiveTalent(int condition)
    {
    }
}

[Kind(BName.AccuarteControl, starts: BState.Active)]
public sealed class TalentBuff_AcurrateControl(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.AddSelfShootRate, starts: BState.Active, resets: false)]
public sealed class TalentBuff_AddSelfShootRate(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public void ResetActive()
    {
    }
}

[Kind(BName.AddSelfFarShootRate, starts: BState.Active, resets: false)]
public sealed class TalentBuff_AddSelfFarShootRate(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public void ResetActive()
    {
    }
}

[Kind(BName.AddShootRateByPass, starts: BState.Active, resets: false), Gives(To.Team, credited: true)]
public sealed class TalentBuff_AddShootRateByPass(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_AddShootRateByPass, starts: BState.None, timed: true)]
public sealed class FeedBackBuff_AddShootRateByPass(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.AtAnyTime, starts: BState.Active)]
public sealed class TalentBuff_AtAnyTime(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.BestAssist, starts: BState.Active, timed: true), Gives(To.Mates)]
public sealed class TalentBuff_BestAssist(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_BestAssist, starts: BState.InActive, timed: true)]
public sealed class FeedBack_BestAssist(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.BestDisturb, starts: BState.Active)]
public sealed class TalentBuff_BestDisturb(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.BasketExpert, starts: BState.Active)]
public sealed class TalentBuff_BasketExpert(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public void GetAttrAddValue(Player player)
    {
    }
}

[Kind(BName.AddBallOwnerSpeed, starts: BState.InActive)]
public sealed class TalentBuff_AddBallOwnerSpeed(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.AddBallOwnerSpeedAfterCrossOver, starts: BState.None, timed: true)]
public sealed class TalentBuff_AddBallOwnerSpeedAfterCrossOver(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public void ActiveTalent()
    {
    }
}

[Kind(BName.AddSpeedAfterCatchBall, starts: BState.None, timed: true)]
public sealed class TalentBuff_AddSpeedAfterCatchBall(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public void ActiveTalent()
    {
    }
}

[Kind(BName.AddBackToBack, starts: BState.Active, resets: false)]
public sealed class TalentBuff_AddBackToBack(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.AddBackToBackNew, starts: BState.Active, resets: false)]
public sealed class TalentBuff_AddBackToBackNew(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);
