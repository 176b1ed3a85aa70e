namespace Courtlark.Match;

/// <summary>Whether a player stands where a block is possible.</summary>
public static class BlockHelper
{
    public static bool BlockAreaFiltering(UBasketball ball, Player blocker, SkillInstance? skillInstance,
        out PlayerState_Block.FailReason failReason)
    {
        failReason = PlayerState_Block.FailReason.None;
        return false;
    }

    public static bool CanBlockInAreaWithCurrentSkills(Player player, Player target, UBasketball ball,
        out SkillInstance? blockSkill)
    {
        blockSkill = null;
        return false;
    }
}
