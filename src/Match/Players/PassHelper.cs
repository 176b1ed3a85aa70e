namespace Courtlark.Match;

/// <summary>Chooses to whom a player passes.</summary>
public static class PassHelper
{
    /// <summary>The team-mate that a pass without a named target goes to: the one that the passer moves towards most.</summary>
    public static Player? ChoosePassTarget(Player passer)
    {
        if (passer.CurState() == PlayerState.State.eReboundingBall
            && passer.Buff<TalentBuff_ReboundingPassAndBoxout>() is { } talent)
            return talent.CheckDefender();

        Player? target = null;
        var takesNearest = passer.m_skillSystem.GetCurSkill()?.skill.id == GameConst.DEXTEROUS_FAKE_ATTACK_PASS;
        var best = Number.max;
        foreach (var mate in passer.m_team.m_members)
        {
            if (mate == passer
                || mate.CurState() is PlayerState.State.eFallGround or PlayerState.State.eRebound or PlayerState.State.eBlock)
                continue;

            // Of two equal distances the first counts, of two equal angles the last.
            var value = takesNearest
                ? MatchUtils.HorizonalDistance(passer.position, mate.position)
                : Vector3.Angle(passer.moveDirection, passer.GetDirToOther(mate));
            if (takesNearest ? value >= best : value > best)
                continue;
            best = value;
            target = mate;
        }
        return target;
    }
}
