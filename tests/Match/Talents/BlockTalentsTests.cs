using static Courtlark.Match.SkillBuff;
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Match.Tests;

public class BlockTalentsTests : TalentTest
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
    public void Failed_blocks_count_up_to_the_limit()
    {
        var talent = Give<TalentBuff_BackboardFool>(BName.BackboardFool);
        foreach (var success in new[] { false, false, true, false, false })
            talent.ActiveTalent(success);
        Assert.Equal(2.5, Ask(Holder, BName.BackboardFool));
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

    [Fact]
    public void A_block_is_avenged_by_a_goal()
    {
        var talent = Give<TalentBuff_TitForTat>(BName.TitForTat);
        List<BState> states = [];
        void Step()
        {
            talent.GameUpdate(Number.half);
            states.Add(talent.m_state);
        }
        talent.TryActiveTalent(match.m_awayTeam.First(player => player.m_position == PositionType.PT_C));
        Step();
        talent.TryActiveTalent(match.m_awayTeam.First(player => player.m_position == PositionType.PT_SF));
        Step();
        Goal(talent, Rival);
        Step();
        Goal(talent, Holder);
        Step();
        Assert.Equal([BState.InActive, BState.Active, BState.Active, BState.InActive], states);
    }
}
