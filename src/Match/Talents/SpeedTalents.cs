using BName = Courtlark.Match.SkillBuff.BName;
using BState = Courtlark.Match.SkillBuff.BState;

namespace Courtlark.Match;

[Kind(BName.AlleyoopPass, starts: BState.None, timed: true)]
public sealed class TalentBuff_PassAlleyoop(Player player) : SkillBuff(player, 0, Number.one);

[Kind(BName.AlleyoopRequire, starts: BState.None, timed: true)]
public sealed class TalentBuff_RequireAlleyoop(Player player) : SkillBuff(player, 0, Number.one)
{
    public bool InsidePlayerMatchCondition(Player player) => default;
}

[Kind(BName.PassAfterBlock, starts: BState.Active)]
public sealed class TalentBuff_PassAfterBlock(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public readonly Number skillActiveReate;
}

[Kind(BName.RequireBallRush, starts: BState.InActive, timed: true)]
public sealed class TalentBuff_RequireBallRush(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public void ActiveTalent(PositionType position)
    {
    }
}

[Kind(BName.Corvalt, starts: BState.Active), Gives(To.Team)]
public sealed class TalentBuff_Corvalt(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_Corvalt, starts: BState.None)]
public sealed class FeedBackBuff_Corvalt(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.OppositesAttract, starts: BState.Active), Gives(To.Team)]
public sealed class TalentBuff_OppositesAttract(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_OppositesAttract, starts: BState.None, timed: true)]
public sealed class FeedBackBuff_OppositesAttract(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.Durrowen, starts: BState.InActive)]
public sealed class TalentBuff_Durrowen(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.ReduceBallOwnerSpeed, starts: BState.Active, resets: false), Gives(To.Rivals)]
public sealed class TalentBuff_ReduceBallOwnerSpeed(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_ReduceBallOwnerSpeed, starts: BState.None)]
public sealed class FeedBackBuff_ReduceBallOwnerSpeed(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.ReducePlayerSpeed, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_ReducePlayerSpeed(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_ReducePlayerSpeed, starts: BState.None)]
public sealed class FeedBackBuff_ReducePlayerSpeed(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.RetreatCrossBuff, starts: BState.InActive, timed: true)]
public sealed class TalentBuff_RetreatCrossBuff(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.InstantCrossOver, starts: BState.None, timed: true)]
public sealed class TalentBuff_InstantCrossOver(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public bool TryActiveBuff(Player? target, Action<Player>? callback) => default;
}

[Kind(BName.ReduceBlockRateAfterCrossOver, starts: BState.None, timed: true)]
public sealed class TalentBuff_ReduceBlockRateAfterCrossOver(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public void ActiveTalent()
    {
    }
}
