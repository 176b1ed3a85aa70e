using BName = Courtlark.Match.SkillBuff.BName;
using BState = Courtlark.Match.SkillBuff.BState;

namespace Courtlark.Match;

[Kind(BName.Brask, starts: BState.Active, resets: false)]
public sealed class TalentBuff_Brask(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.ShootAfterBlock, starts: BState.Active, resets: false)]
public sealed class TalentBuff_ShootAfterBlock(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public readonly Number skillActiveReate;
}

[Kind(BName.ShootStrength, starts: BState.Active, resets: false)]
public sealed class TalentBuff_ShootStrength(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.ShootStrengthChange, starts: BState.Active)]
public sealed class TalentBuff_ShootStrengthChange(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.StrengthenFarShoot, starts: BState.Active, resets: false)]
public sealed class TalentBuff_StrengthenFarShoot(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.StrongDisturb, starts: BState.Active, resets: false)]
public sealed class TalentBuff_StrongDisturb(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.SuicideTime, starts: BState.Active, greeting: ">>>>>, SuicideTime.ctor")]
public sealed class TalentBuff_SuicideTime(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.TruthOfAttack, starts: BState.Active)]
public sealed class TalentBuff_TruthOfAttack(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.TruthOfLastSkill, starts: BState.Active)]
public sealed class TalentBuff_TruthOfLastSkill(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.TruthOfShoot, starts: BState.InActive)]
public sealed class TalentBuff_TruthOfShoot(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.TraditionalCoreOfBack, starts: BState.InActive), Gives(To.Rivals, optional: true)]
public sealed class TalentBuff_TraditionalCoreOfBack(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.TraditionalCoreOfSolo, starts: BState.InActive), Gives(To.Rivals, optional: true)]
public sealed class TalentBuff_TraditionalCoreOfSolo(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_TraditionalCore, starts: BState.InActive)]
public sealed class FeedBack_TraditionalCore(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.UseSkillToAddAntiDiturb, starts: BState.None)]
public sealed class TalentBuff_UseSkillToAddAntiDiturb(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.UnbendingLayUpShot, starts: BState.Active)]
public sealed class TalentBuff_UnbendingLayUpShot(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public readonly Number skillActiveReate;
}

[Kind(BName.WillfulDunk, starts: BState.Active)]
public sealed class TalentBuff_WillfulDunk(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public bool GetActiveRate(Player blocker) => default;
}

[Kind(BName.SolitaryGallbladderBuckle, starts: BState.InActive)]
public sealed class TalentBuff_SolitaryGallbladderBuckle(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public bool IsPlayerIsolatedFlag;

    public bool GetActiveRate() => default;
}

[Kind(BName.UltimateRule, starts: BState.InActive), Gives(To.Rivals)]
public sealed class TalentBuff_UltimateRule(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public bool IsSatisfyStamina() => default;

    public void OnActiveTalent()
    {
    }
}

[Kind(BName.FeedBackBuff_UltimateRule, starts: BState.InActive)]
public sealed class FeedBackBuff_UltimateRule(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.Vengeance, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_Vengeance(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_Vengeance, starts: BState.Active, timed: true)]
public sealed class FeedBackBuff_Vengeance(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);
