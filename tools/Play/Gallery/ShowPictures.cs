using Courtlark.Client;
using Courtlark.Engine;
using Courtlark.Match;

namespace Courtlark.Play;

/// <summary>Saves pictures of goal shows, from the first moment of each to its last.</summary>
static class ShowPictures
{
    /// <param name="shows">Rows of GoalShowAttr; all when there is none.</param>
    /// <param name="every">Steps from picture to picture.</param>
    public static void Film(string folder, uint[] shows, int every)
    {
        Directory.CreateDirectory(folder);
        App.DrawsOnlyPictures = true;
        var match = Rehearsal.Client.mCurMatch!;
        foreach (var id in shows.Length > 0 ? shows : [.. GameSystem.Instance.goalShowConfig.GoalShowDatas.Keys])
        {
            Score(match, id);
            for (var step = 0; match.IsInState(MatchState.State.eGoalSpecial); step++, App.Step(Rehearsal.SECONDS))
                if (step % every == 0)
                    App.SavePicture(Path.Combine(folder, $"{id:00}-{step:000}.png"));
        }
    }

    /// <summary>Whoever attacks scores, and his show begins.</summary>
    static void Score(GameMatch match, uint show)
    {
        while (!match.IsInState(MatchState.State.ePlaying))
            App.Step(Rehearsal.SECONDS);
        var scorer = match.m_offenseTeam!.m_members[0];
        scorer.gShowList = [show];
        match.mCurScene.mBall!.m_actor = scorer;
        match.m_stateMachine.SetState(MatchState.State.eGoalSpecial);
        while (match.m_stateMachine.m_curState is MatchStateGoalSpecial { waitUntil: false })
            App.Step(Rehearsal.SECONDS);
    }
}
