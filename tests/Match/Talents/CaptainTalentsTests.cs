using static Courtlark.Match.SkillBuff;
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Match.Tests;

public class CaptainTalentsTests : TalentTest
{
    [Fact]
    public void The_captain_answers_the_rivals_goals()
    {
        var captain = Give<TalentBuff_CaptainTalentOnGoal>(BName.CaptainTalentOnGoal);
        var counter = Rival.m_buffSystem.Get<FeedBack_CaptainTalentOnGoal>()!;
        Shoot(counter, Rival, false);
        for (var goal = 0; goal < 5; goal++)
            Shoot(counter, Rival, true);
        Assert.Equal(2.5, Ask(Holder, BName.CaptainTalentOnGoal));
        captain.OnEvent(AnimEvent.eDunk, Holder, true);
        Assert.Equal([1.0, 0.0], [Ask(Holder, BName.CaptainTalentOnGoal), Ask(Holder, BName.CaptainTalentOnGoal, SkillSpecParam.eRunSpeed)]);
    }

    /// <summary>Up to 5 metres 1.25, up to 3 metres 1.5.</summary>
    [Theory]
    [InlineData(2, 1.5)]
    [InlineData(3, 1.5)]
    [InlineData(4, 1.25)]
    [InlineData(6, 1.0)]
    public void A_defender_runs_faster_near_the_ball(int distance, double expected)
    {
        Give<TalentBuff_CaptainTalentDefenseSpeed>(BName.CaptainTalentDefenseSpeed);
        Place(Holder, Rival, distance);
        Rival.m_ball = Ball;
        Holder.m_team.m_role = GameMatch.MatchRole.eDefense;
        Assert.Equal(expected, Ask(Holder, BName.CaptainTalentDefenseSpeed));
        Holder.m_team.m_role = GameMatch.MatchRole.eOffense;
        Assert.Equal(1, Ask(Holder, BName.CaptainTalentDefenseSpeed));
    }

    /// <summary>The row lists 80 before 50: the last entry that is reached counts.</summary>
    [Theory]
    [InlineData(90u, 0.3)]
    [InlineData(60u, 0.3)]
    [InlineData(40u, 0.0)]
    public void Control_decides_the_captains_crossover(uint control, double expected)
    {
        Holder.m_finalAttrs!["control"] = control;
        Assert.Equal(expected, (double)Give<TalentBuff_CaptainTalentOnPGCrossOver>(BName.CaptainTalentOnPGCrossOver).GetControlRate(), 0.01);
    }
}
