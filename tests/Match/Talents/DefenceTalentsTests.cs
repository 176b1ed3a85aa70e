using static Courtlark.Match.SkillBuff;
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Match.Tests;

public class DefenceTalentsTests : TalentTest
{
    [Fact]
    public void Blocks_add_up_to_five()
    {
        var talent = Give<TalentBuff_ChafingFeast>(BName.ChafingFeast);
        for (var block = 0; block < 7; block++)
            talent.OnEvent(AnimEvent.eBlock, Holder, true);
        Assert.Equal(3.5, Ask(Holder, BName.ChafingFeast));
    }

    [Fact]
    public void Passes_near_a_defender_count_until_he_attacks()
    {
        var talent = Give<TalentBuff_ChaosSubsides>(BName.ChaosSubsides);
        Holder.m_team.m_role = GameMatch.MatchRole.eDefense;
        Place(Holder, Rival, 4);
        talent.TryActiveBuff(Rival);
        Assert.Equal(1, Ask(Holder, BName.ChaosSubsides));
        Place(Holder, Rival, 3);
        for (var pass = 0; pass < 5; pass++)
            talent.TryActiveBuff(Rival);
        Assert.Equal(2.5, Ask(Holder, BName.ChaosSubsides));
        Holder.m_team.m_role = GameMatch.MatchRole.eOffense;
        talent.GameUpdate(Number.half);
        Assert.Equal(1, Ask(Holder, BName.ChaosSubsides));
    }

    /// <summary>The row's factor for speed is 1.5: after two crossovers it counts as 3, twice.</summary>
    [Fact]
    public void Crossovers_wear_on_the_crosser()
    {
        Give<TalentBuff_DefendPose>(BName.DefendPose);
        var feedback = Rival.m_buffSystem.Get<FeedBackBuff_DefendPose>()!;
        feedback.OnEvent(AnimEvent.eCrossOver, Rival, null);
        feedback.OnEvent(AnimEvent.eCrossOver, Rival, null);
        Assert.Equal([2.0, 9.0], [Ask(Rival, BName.FeedBack_DefendPose), Ask(Rival, BName.FeedBack_DefendPose, SkillSpecParam.eRunSpeed)]);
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

    [Fact]
    public void A_failed_block_near_by_changes_one_attempt()
    {
        Give<TalentBuff_FailBlock>(BName.BlockFail).SetState(BState.Active);
        var feedback = Rival.m_buffSystem.Get<FeedBackBuff_FailBlock>()!;
        List<double> rates = [];
        foreach (var distance in new Number[] { 3, 2 })
        {
            Place(Holder, Rival, distance);
            feedback.PreEvent(AnimEvent.eLayup, Rival, null);
            rates.Add(Ask(Rival, BName.FeedBack_BlockFail));
        }
        rates.Add(Ask(Rival, BName.FeedBack_BlockFail));
        Assert.Equal([1.0, 1.5, 1.0], rates);
    }
}
