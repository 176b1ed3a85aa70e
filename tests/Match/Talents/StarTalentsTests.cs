using static Courtlark.Match.SkillBuff;

namespace Courtlark.Match.Tests;

public class StarTalentsTests : TalentTest
{
    /// <summary>Rivals have to lead by 5 within 60 seconds.</summary>
    [Theory]
    [InlineData(true, 3, 2)]
    [InlineData(false, 3)]
    [InlineData(false, 3, -2, 2)]
    [InlineData(true, 3, -2, 2, 2)]
    public void A_run_of_the_rivals_calls_for_a_star(bool expected, params int[] scores)
    {
        var talent = Mate.m_buffSystem.Get<TalentBuff_SuperStarPrepare>()!;
        foreach (var score in scores)
            talent.OnScoreChanged(score < 0, Math.Abs(score));
        Assert.Equal(expected, talent.ConditionMatched == TalentBuff_SuperStarPrepare.ConditionType.Score);
        if (!expected)
            return;

        var begin = match.m_stateMachine.GetState(MatchState.State.eBegin)!;
        for (var play = 0; play < 50 && talent.ConditionMatched != TalentBuff_SuperStarPrepare.ConditionType.None; play++)
            talent.OnEnterMatchState(null, begin);
        var star = Assert.Single(match.m_homeTeam, player => player.m_buffSystem.CheckSkillBuffActive(BName.SuperStar));
        Assert.Equal(1.5, Ask(star, BName.SuperStar));
        star.m_buffSystem.Update(Number.half);
        Assert.Equal(1, Ask(star, BName.SuperStar));
    }

    [Theory]
    [InlineData(4, 0, false)]
    [InlineData(7, 2, false)]
    [InlineData(10, 3, true)]
    public void The_MVP_score_unlocks_skills(int score, int skills, bool highest)
    {
        var talent = Give<TalentBuff_TopBattle>(BName.TopBattle);
        talent.CheckSkillActive(score);
        Assert.Equal((skills, highest), (talent.GetCurSkillList().Count, talent.HasHighestMvpSkill()));
    }
}
