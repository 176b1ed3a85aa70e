namespace Courtlark.Match;

/// <summary>A talent whose bonus is used up by the first number that asks for it.</summary>
public abstract class OneUseTalent(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        var result = base.ApplyTalent(param, talentId, value, 0);
        SetState(BState.InActive);
        return result;
    }
}

/// <summary>A feedback that is used up by the first number that asks for it.</summary>
public abstract class OneUseFeedback(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount)
    {
        var result = base.ApplyFeedBackTalent(param, value, index, 1);
        SetState(BState.InActive);
        return result;
    }
}
