using static Courtlark.Match.SkillBuff;
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Match.Tests;

public class StreakTalentsTests : TalentTest
{
    /// <summary>A perfect shot counts 1, a bad one -1, a blocked one -3; three are the most.</summary>
    [Theory]
    [InlineData(2, 7, 7)]
    [InlineData(3, 7, 7, 7, 7, 7)]
    [InlineData(0, 7, 8, 8)]
    [InlineData(1, 7, 7, 1, 7)]
    [InlineData(1, 7, 2, 4)]
    public void The_streak_of_good_shots_stays_in_its_limits(int expected, params int[] conditions)
    {
        var talent = Give<TalentBuff_AccurateShoot>(BName.AccurateShoot);
        foreach (var condition in conditions)
            talent.ActiveTalent(condition);
        Assert.Equal(expected, talent.SuccessCount);
        Assert.Equal(1 + 0.5 * expected, Ask(Holder, BName.AccurateShoot));
    }

    [Fact]
    public void Near_and_far_streaks_watch_their_own_shots()
    {
        var near = Give<TalentBuff_AddSelfShootRate>(BName.AddSelfShootRate);
        var far = Give<TalentBuff_AddSelfFarShootRate>(BName.AddSelfFarShootRate);
        List<(int, int)> counts = [];
        foreach (var (scores, area) in new[] { (true, Area.eFar), (true, Area.eFar), (true, Area.eMiddle), (false, Area.eNear) })
        {
            Shoot(near, Holder, scores, area);
            Shoot(far, Holder, scores, area);
            counts.Add((near.SuccessCount, far.SuccessCount));
        }
        Assert.Equal([(0, 1), (0, 2), (1, 2), (0, 2)], counts);
        Assert.Equal((BState.InActive, BState.Active), (near.m_state, far.m_state));
    }

    /// <summary>About one draw in a thousand is 0, which a chance of 0 must not meet.</summary>
    [Fact]
    public void A_talent_without_its_skill_never_fires()
    {
        var talent = Give<TalentBuff_DetonationTime>(BName.DetonationTime);
        for (var shot = 0; shot < 10000; shot++)
        {
            Shoot(talent, Holder, scores: true);
            Assert.Equal(BState.InActive, talent.m_state);
        }
    }

    [Fact]
    public void Dunks_make_the_next_dunk_harder_to_block()
    {
        var talent = Give<TalentBuff_FlyAttacker>(BName.FlyingAttacker);
        for (var goal = 0; goal < 6; goal++)
            Goal(talent, Holder, dunk: true);
        Goal(talent, Holder);
        Goal(talent, Rival);
        Assert.Equal([1.5, 1.1], [Ask(Holder, BName.FlyingAttacker, SkillSpecParam.eIgnore_Block), Ask(Holder, BName.FlyingAttacker, SkillSpecParam.eIgnore_Disturb)]);
    }

    [Fact]
    public void Goals_feed_vengeance_whatever_the_row_says()
    {
        var talent = Give<TalentBuff_Vengeance>(BName.Vengeance);
        Shoot(talent, Holder, true);
        Shoot(talent, Holder, false);
        talent.OnEvent(AnimEvent.eDunk, Holder, true);
        Assert.Equal([2.0, 4.0], [Ask(Holder, BName.Vengeance), Ask(Holder, BName.Vengeance, SkillSpecParam.eRunSpeed)]);
    }

    /// <summary>Each goal of the one mate who shoots adds 0.5, each miss 0.125. A factor counts as many times as there were goals: none, nothing is left.</summary>
    [Fact]
    public void Team_mates_attempts_carry_over()
    {
        Give<TalentBuff_NewFennit>(BName.NewFennit);
        Assert.Equal([1.0, 0.0], [Ask(Holder, BName.NewFennit), Ask(Holder, BName.NewFennit, SkillSpecParam.eRunSpeed)]);
        var attempts = Mate.m_buffSystem.Get<FeedBack_NewFennit>()!;
        foreach (var scores in new[] { true, true, false, false })
            Shoot(attempts, Mate, scores);
        Assert.Equal(2.25, Ask(Holder, BName.NewFennit));
    }

    [Fact]
    public void Only_goals_of_the_talented_rival_demoralize()
    {
        Give<TalentBuff_Demoralize>(BName.Demoralize);
        var feedback = Rival.m_buffSystem.Get<FeedBackBuff_Demoralize>()!;
        Goal(feedback, Mate);
        Assert.Equal(1, Ask(Rival, BName.FeedBackBuff_Demoralize));
        for (var goal = 0; goal < 5; goal++)
            Goal(feedback, Holder);
        Assert.Equal([2.5, 1.0], [Ask(Rival, BName.FeedBackBuff_Demoralize), Ask(Rival, BName.FeedBackBuff_Demoralize, SkillSpecParam.eRunSpeed)]);
    }
}
