using BName = Courtlark.Match.SkillBuff.BName;
using BState = Courtlark.Match.SkillBuff.BState;

namespace Courtlark.Match;

[Kind(BName.MiddleShootUngoal, starts: BState.InActive, resets: false)]
public sealed class TalentBuff_MiddleShootUngoal(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.MultipleInterfere, starts: BState.Active)]
public sealed class TalentBuff_MultipleInterfere(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.NoDisturbOnShoot, starts: BState.Active, resets: false)]
public sealed class TalentBuff_NoDisturbOnShoot(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.PowerShooter, starts: BState.InActive)]
public sealed class TalentBuff_PowerShooter(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.PowerOfStrength, starts: BState.Active, resets: false)]
public sealed class TalentBuff_PowerOfStrength(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.ReduceShootRate, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_ReduceShootRate(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.two);
}

[Kind(BName.FeedBack_ReduceShootRate, starts: BState.None)]
public sealed class FeedBackBuff_ReduceShootRate(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.Vardun, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_Vardun(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_Vardun, starts: BState.Active)]
public sealed class FeedBack_Vardun(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.NewFennit, starts: BState.Active), Gives(To.Mates)]
public sealed class TalentBuff_NewFennit(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_NewFennit, starts: BState.Active, timed: true)]
public sealed class FeedBack_NewFennit(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.NewSkarrow, starts: BState.InActive, timed: true), Gives(To.Rivals)]
public sealed class TalentBuff_NewSkarrow(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_NewSkarrow, starts: BState.Active)]
public sealed class FeedBack_NewSkarrow(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public void ActiveTalent(Player attacker)
    {
    }
}

[Kind(BName.PlayerAddBuff_One, starts: BState.Active)]
public sealed class TalentBuff_PlayerAddBuff_One(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.PlayerAddBuff_Two, starts: BState.InActive)]
public sealed class TalentBuff_PlayerAddBuff_Two(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.MisalignmentExpert, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_MisalignmentExpert(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBackBuff_MisalignmentExpert, starts: BState.None)]
public sealed class FeedBackBuff_MisalignmentExpert(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);
