using static Courtlark.Match.SkillBuff;

namespace Courtlark.Match.Tests;

/// <summary>What all buffs have in common: states, time and arithmetic.</summary>
public class BuffTests
{
    readonly Player player = TestMatch.Create(TestMatch.Data(MatchType.MT_NORMAL, 3, 3)).m_homeTeam.m_members[1];

    static readonly PrecNumber HALF = Number.half;

    T Give<T>(BName kind) where T : SkillBuff
    {
        player.m_buffSystem.AddTalentBuff((uint)kind);
        player.m_buffSystem.AddFeedBackBuff((uint)kind, player, Number.one);
        return player.m_buffSystem.Get<T>()!;
    }

    /// <summary>The row multiplies the block rate by 50 and adds 0.5 to the shot rate.</summary>
    [Theory]
    [InlineData(SkillSpecParam.eShoot_rate, BState.Active, 1000, 1.0)]
    [InlineData(SkillSpecParam.eShoot_rate, BState.Active, 500, 0.5)]
    [InlineData(SkillSpecParam.eBlock_rate, BState.Active, 1000, 25)]
    [InlineData(SkillSpecParam.eBlock_rate, BState.Active, 500, 12.5)]
    [InlineData(SkillSpecParam.eShoot_rate, BState.InActive, 500, 0.5)]
    [InlineData(SkillSpecParam.eDunk_rate, BState.Active, 500, 0.5)]
    public void A_talent_changes_what_its_row_names(SkillSpecParam param, BState state, int factor, double expected)
    {
        var talent = Give<TalentBuff_AddBlockArea>(BName.AddBlockArea);
        talent.m_fixed = new Number(0, factor);
        talent.SetState(state);
        Assert.Equal(expected, (double)player.m_buffSystem.ApplyTalentBuff(BName.AddBlockArea, param, HALF, 0));
    }

    [Theory]
    [InlineData(SkillSpecParam.eShoot_rate, 3, 2.0)]
    [InlineData(SkillSpecParam.eShoot_rate, 0, 0.5)]
    [InlineData(SkillSpecParam.eRunSpeed, 2, 1.125)]
    [InlineData(SkillSpecParam.eRunSpeed, 0, 0.5)]
    public void Feedback_may_count_several_times(SkillSpecParam param, int times, double expected)
    {
        var feedback = Give<FeedBackBuff_GhostLayup>(BName.FeedBackBuff_GhostLayup);
        feedback.SetState(BState.Active);
        Assert.Equal(expected, (double)feedback.ApplyFeedBackTalent(param, HALF, 0, times));
    }

    [Fact]
    public void The_second_list_counts_for_other_questions_once_it_was_asked_for()
    {
        Give<TalentBuff_AddBlockArea>(BName.AddBlockArea);
        double Ask(int index) => (double)player.m_buffSystem.ApplyTalentBuff(BName.AddBlockArea, SkillSpecParam.eShoot_rate, HALF, index);
        Assert.Equal([0.5, 1.0, 0.625, 0.625], [Ask(2), Ask(0), Ask(1), Ask(2)]);
    }

    [Fact]
    public void A_timed_buff_ends_after_its_time_in_whatever_state()
    {
        var buff = Give<FeedBackBuff_Tamsk>(BName.FeedBack_Tamsk);
        foreach (var state in new[] { BState.Active, BState.InActive })
        {
            buff.SetState(state, Number.two);
            for (var step = 0; step < 4; step++)
                buff.GameUpdate(Number.half);
            Assert.Equal(state, buff.m_state);
            buff.GameUpdate(Number.half);
            Assert.Equal((BState.None, Number.zero), (buff.m_state, buff.m_duration));
        }
    }

    [Fact]
    public void Impossible_times_change_nothing()
    {
        using var log = new LogCapture();
        var buff = Give<FeedBackBuff_Tamsk>(BName.FeedBack_Tamsk);
        buff.SetDuration(Number.one);
        buff.SetState(BState.Active, Number.zero);
        Assert.Equal(BState.None, buff.m_state);
        buff.SetState(BState.Active, Number.one);
        buff.SetState(BState.None, Number.one);
        Assert.Equal(BState.Active, buff.m_state);
        Assert.Equal(3, log.Errors.Count);
    }

    /// <summary>Only kinds that have an error line for it insist on a text.</summary>
    [Fact]
    public void A_list_of_one_stands_in_the_table_as_a_number()
    {
        var row = new TalentRow((uint)BName.ChaosSubsides);
        Assert.Equal([3u], row.Ids(TalentConditionParamID.MultCondition));
        Assert.Equal([(Number)3], row.Numbers(TalentConditionParamID.MultCondition));
        Assert.Empty(row.Ids(TalentConditionParamID.MultCondition, TalentRow.ERROR));
    }
}
