/*
 * Checks the rival's state, the angle between the basket and the rival, and last a contest of
 * strength, so an earlier refusal uses up no random draw here.
 */
namespace Courtlark.Match;

/// <summary>Decides whether a player can turn round a rival in a box-out.</summary>
public static class BoxoutTurnRoundHelper
{
    static readonly PerMatch<HedgingHelper> boxoutHedging = new(() => new("BoxoutTurnRound", ""));

    public static bool MatchConditon(Player player, Player oppo)
    {
        if (oppo.CurState() == PlayerState.State.eBoxoutTrunRound
            || player.m_skillSystem.GetSkillList(Command.BoxoutTurnRound) is not [var skill, ..] skills)
            return false;

        // With the buff, the special skill replaces the first one if the player has it. Its own
        // angle limits still apply, but it skips the contest.
        var around = player.HasBuff(SkillBuff.BName.ReboundingPassAndBoxout) ? skills.Find(GameConst.BOXOUT_AROUND) : null;
        skill = around ?? skill;
        var angle = Vector3.Angle(player.dirToBasket, player.GetDirToOther(oppo));
        if (angle < skill.Spec(SkillSpecParam.eBoxoutTurnRound_minAngle) || angle > skill.Spec(SkillSpecParam.eBoxoutTurnRound_maxAngle))
            return false;
        if (around != null)
            return true;

        var rate = boxoutHedging.Value.Calc(player.WholeAttribute("strength"), oppo.WholeAttribute("strength"), player.match);
        return player.match.m_random.DrawSecond() <= rate;
    }
}
