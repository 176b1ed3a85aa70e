using System.Collections;

namespace Courtlark.Match;

/// <summary>The celebration after a special goal. A tap skips it.</summary>
public class MatchStateGoalSpecial(MatchStateMachine owner) : MatchStateScored(owner, State.eGoalSpecial)
{
    /// <summary>Seconds.</summary>
    public Number duration = 5;
    readonly Number waitTime = new(1, 500);

    /// <summary>The animation may start.</summary>
    public bool waitUntil;
    public GShowAnimData? animationData;
    public List<Player> m_teamMates = [];
    public List<Player> m_defenderTeamMates = [];

    public override void OnEnter(MatchState? lastState)
    {
        foreach (var player in Players)
        {
            SetCatching(player, false);
            Freeze(player);
            ResetAI(player);
            if (player.m_inputDispatcher is not { } dispatcher)
                continue;
            dispatcher.onScreenTouched += MatchBegin;
            dispatcher.m_enable = false;
        }
        m_goalOwner = m_match.mCurScene.mBall?.m_actor;
        if (m_goalOwner is { } scorer)
        {
            m_teamMates = scorer.m_team.GetTeamMates(scorer);
            if (scorer.m_defenseTarget is { } target)
                m_defenderTeamMates = target.m_team.GetTeamMates(target);
        }
        Score(keyShots: false);
        animationData = m_goalOwner == null ? null : GetPlayerAnim(m_goalOwner);
        duration = animationData?.duration ?? Number.zero;
        m_match.StartCoroutine(Show());
    }

    IEnumerator Show()
    {
        yield return new WaitMatchTime(m_match, waitTime);
        if (!IsCurrent)
            yield break;
        foreach (var player in Players)
        {
            player.m_StateMachine.SetState(PlayerState.State.eStand);
            player.m_StateMachine.SetState(PlayerState.State.eNone);
        }
        waitUntil = true;
        yield return new WaitMatchTime(m_match, duration);
        if (IsCurrent)
            MatchBegin();
    }

    GShowAnimData? GetPlayerAnim(Player scorer)
    {
        var shows = scorer.m_team.GetMemberCount() == 1 ? scorer.gSingleShowList : scorer.gShowList;
        var draw = m_match.m_random.RandomInt();
        return shows.Count == 0 ? null : ConfigManager.Instance.GetConfig<GoalShowConfig>().GetAnimDataByID(shows[(int)(draw % shows.Count)]);
    }

    public override void OnExit()
    {
        waitUntil = false;
        base.OnExit();
        foreach (var player in Players)
        {
            if (player.m_inputDispatcher is not { } dispatcher)
                continue;
            dispatcher.onScreenTouched -= MatchBegin;
            dispatcher.m_enable = true;
        }
        m_teamMates = [];
        m_defenderTeamMates = [];
    }

    public void MatchBegin() => LineUp();
}
