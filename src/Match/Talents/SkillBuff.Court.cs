namespace Courtlark.Match;

/// <summary>A talent at work on a player: what it asks about the players around him.</summary>
public abstract partial class SkillBuff
{
    protected Number DistanceToBasket => MatchUtils.HorizonalDistance(m_player.position, match.mCurScene.mBasket.m_vShootTarget);

    protected Number DistanceToThreePointLine => Math.Abs(match.mCurScene.mGround.GetDistTo3PTLine(m_player.position.xz));

    /// <summary>The phase that the match is in now.</summary>
    protected MatchState.State MatchPhase => match.m_stateMachine.m_curState?.m_eState ?? MatchState.State.eNone;

    protected bool HasRivalWithin(Number distance)
    {
        foreach (var rival in m_player.rivalTeam)
            if (m_player.GetDistToOther(rival) <= distance)
                return true;
        return false;
    }

    /// <summary>The first rival who has the talent, in whatever state, and is nearer than the distance.</summary>
    protected Player? FindRival<T>(Number nearerThan) where T : TalentBuff
    {
        foreach (var rival in m_player.rivalTeam)
            if (rival.Buff<T>() != null && m_player.GetDistToOther(rival) < nearerThan)
                return rival;
        return null;
    }

    /// <summary>The member of a team who is nearest to the holder, the holder left out. The first of equals wins.</summary>
    protected Player? FindNearest(Team team)
    {
        Player? nearest = null;
        var best = Number.max;
        foreach (var member in team)
        {
            var distance = MatchUtils.HorizonalDistance(m_player.position, member.position);
            if (member == m_player || distance >= best)
                continue;
            nearest = member;
            best = distance;
        }
        return nearest;
    }

    /// <summary>Puts the feedback of that class into a state on every member of a team who has it.</summary>
    protected static void Switch<T>(Team team, BState state) where T : FeedBackTalentBuff
    {
        foreach (var member in team)
            member.Buff<T>()?.SetState(state);
    }

    /// <summary>Anything that the player does with the ball other than shooting at once.</summary>
    protected static bool IsMoveWithBall(PlayerState state) => state.m_eState is PlayerState.State.eRun or PlayerState.State.eCrossOver
        or PlayerState.State.ePass or PlayerState.State.eLayup or PlayerState.State.eDunk;

    /// <summary>The rate held between the lowest and the highest result of a contest.</summary>
    protected static Number Bounded(Number rate, HedgingHelper contest) => Math.Max(Math.Min(rate, contest.resultMax), contest.resultMin);

    protected int AttributeById(uint id) => m_player.Attribute(ConfigManager.Instance.GetConfig<AttrNameConfig>().GetAttrSymbol(id));
}
