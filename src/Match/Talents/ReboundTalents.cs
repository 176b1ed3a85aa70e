using BName = Courtlark.Match.SkillBuff.BName;
using BState = Courtlark.Match.SkillBuff.BState;

namespace Courtlark.Match;

[Kind(BName.DominateRebound, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_DominateRebound(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBackBuff_DominateRebound, starts: BState.Active)]
public sealed class FeedBackBuff_DominateRebound(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.EnlargeReboundArea, starts: BState.Active, resets: false), Gives(To.Self)]
public sealed class TalentBuff_EnlargeReboundArea(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_EnlargeReboundArea, starts: BState.None)]
public sealed class FeedBackBuff_EnlargeReboundArea(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.EnlargeReboundingArea, starts: BState.Active, resets: false)]
public sealed class TalentBuff_EnlargeReboundingArea(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.EnlargeReboundHeight, starts: BState.Active, resets: false)]
public sealed class TalentBuff_EnlargeRebounH(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.Ostrel, starts: BState.Active), Gives(To.Rivals | To.Team)]
public sealed class TalentBuff_Ostrel(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public bool CalPlayersDis(Number distance) => default;
}

[Kind(BName.FeedBack_Ostrel, starts: BState.Active)]
public sealed class FeedBack_Ostrel(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public void SetBuffActive(bool on)
    {
    }
}

[Kind(BName.DestructionPass, starts: BState.InActive), Gives(To.Team)]
public sealed class TalentBuff_DestructionPass(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public Number hitTime;
    public Player? hitDefender;

    public bool JudgePassDist(Player? target) => default;

    public bool TryActiveBuff() => default;

    public bool IsDefenderFacing(Player? catcher) => default;

    public void SetTalentActive(bool active)
    {
    }

    public bool GetTalentActive() => default;

    public bool FindAndHitDefender(Player? catcher, out Player? defender)
    {
        defender = null;
        return false;
    }

    public bool ProcessDestructionPass(Player? catcher, Player? defender, UBasketball? ball) => default;

    public Number GetDestructionPassTime() => hitTime;

    public Player? GetHitDefender() => hitDefender;
}

[Kind(BName.FeedBackBuff_DestructionPass, starts: BState.None, timed: true)]
public sealed class FeedBackBuff_DestructionPass(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.ExtremeOverdraft, starts: BState.None, timed: true)]
public sealed class TalentBuff_ExtremeOverdraft(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);
