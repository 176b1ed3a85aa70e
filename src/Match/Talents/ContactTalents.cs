using BName = Courtlark.Match.SkillBuff.BName;
using BState = Courtlark.Match.SkillBuff.BState;

namespace Courtlark.Match;

[Kind(BName.Tamsk, starts: BState.InActive), Gives(To.Rivals)]
public sealed class TalentBuff_Tamsk(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public void ActiveTalent()
    {
    }
}

[Kind(BName.FeedBack_Tamsk, starts: BState.None, timed: true)]
public sealed class FeedBackBuff_Tamsk(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.StrongAfterCrossOver, starts: BState.None, timed: true), Gives(To.Rivals)]
public sealed class TalentBuff_StrongAfterCrossOver(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public void ActiveTalent()
    {
    }
}

[Kind(BName.FeedBack_StrongAfterCrossOver, starts: BState.None, timed: true)]
public sealed class FeedBackBuff_StrongAfterCrossOver(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.VollerballPlayer, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_VollerballPlayer(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public void ActiveTalent()
    {
    }

    public bool CheckSkill() => default;

    public Player? CheckDefender() => default;
}

[Kind(BName.FeedBack_VollerballPlayer, starts: BState.Active)]
public sealed class FeedBack_VollerballPlayer(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.RushHit, starts: BState.Active, resets: false)]
public sealed class TalentBuff_RushHit(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.StealMaster, starts: BState.Active)]
public sealed class TalentBuff_StealMaster(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.StrongerBack, starts: BState.InActive), Gives(To.Rivals)]
public sealed class TalentBuff_StrongerBack(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_StrongerBack, starts: BState.InActive)]
public sealed class FeedBack_StrongerBack(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.StrongBodyToBoxout, starts: BState.Active, resets: false)]
public sealed class TalentBuff_StrongBodyToBoxout(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public static bool CheckSkillBuffActive(Player? player, Player? opponent) => default;
}

[Kind(BName.StrongerSanctions, starts: BState.InActive)]
public sealed class TalentBuff_StrongerSanctions(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public bool GetActiveRate(Player winner, UBasketball ball) => default;

    public bool IsGrabBall() => default;
}

[Kind(BName.ShootHitFallDown, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_ShootHitFallDown(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    /// <summary>Distance and angles within which the shooter is hit, by <see cref="TalentConditionParamID"/>.</summary>
    public static readonly PerMatch<OrderedDictionary<uint, TalentCondtionParam>?> condition = new((OrderedDictionary<uint, TalentCondtionParam>?)null);
}

[Kind(BName.FeedBack_ShootHitFallDown, starts: BState.None)]
public sealed class FeedBackBuff_ShootHitFallDown(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.SpiritOppression, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_SpiritOppression(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_SpiritOppression, starts: BState.None)]
public sealed class FeedBackBuff_SpiritOppression(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.limitPass, starts: BState.None)]
public sealed class TalentBuff_limitPass(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public Player? CurPassTartget;

    public Player? GetCurPassTartget() => CurPassTartget;

    public bool TryActiveBuff() => default;
}

[Kind(BName.SwampPickAndRoll, starts: BState.Active)]
public sealed class TalentBuff_SwampPickAndRoll(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.Teamgeist, starts: BState.Active), Gives(To.Mates, credited: true)]
public sealed class TalentBuff_Teamgeist(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_Teamgeist, starts: BState.None)]
public sealed class FeedBackBuff_Teamgeist(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);
