namespace Courtlark.Client;

/// <summary>How the computer players of drills and courses pass.</summary>
static class PracticePass
{
    /// <summary>Names the target and chooses the pass skill for his direction. Without a target no skill is chosen.</summary>
    public static void Choose(Player passer, Player? target)
    {
        passer.m_passTarget = target;
        if (target == null)
            return;
        var direction = InputDispatcher.GetMoveDirection(passer.forward, passer.GetDirToOther(target));
        passer.m_toSkillInstance = passer.m_skillSystem.GetValidSkillInMatch(Command.Pass, direction);
        if (passer.m_toSkillInstance == null && passer.m_StateMachine.m_curState?.IsCommandValid(Command.Pass) == true)
            Log.Error($"No valid pass skill. {passer} dir:{direction} dist:{passer.GetDistToOther(target)}");
    }
}
