using System.Reflection;
using static Courtlark.Match.SkillBuff;
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Match.Tests;

public class SkillBuffSystemTests
{
    readonly GameMatch match = TestMatch.Create(TestMatch.Data(MatchType.MT_NORMAL, 3, 3));

    Player Player => match.m_homeTeam.m_members[1];

    SkillBuffSystem Buffs => Player.m_buffSystem;

    public static TheoryData<BName> Kinds => [.. typeof(SkillBuff).Assembly.GetTypes()
        .Select(type => type.GetCustomAttribute<KindAttribute>()).OfType<KindAttribute>().Select(kind => kind.Name)
        .Except([BName.AlleyoopPass, BName.AlleyoopRequire, BName.SuperStar, BName.AddBallOwnerSpeedAfterCrossOver, BName.AddSpeedAfterCatchBall, BName.BoxoutAddHedgingDist])];

    [Theory]
    [MemberData(nameof(Kinds))]
    public void Every_kind_is_built_from_its_row(BName kind)
    {
        using var log = new LogCapture();
        if (Buffs.GetSkillBuff(kind) == null)
        {
            Buffs.AddTalentBuff((uint)kind);
            Buffs.AddFeedBackBuff((uint)kind, Player, Number.one);
        }
        var buff = Buffs.GetSkillBuff(kind);
        Assert.Empty(log.Errors);
        Assert.Equal(kind, buff?.m_name);

        // And lives through whatever a match tells it.
        buff!.GameUpdate(Number.half);
        foreach (var animEvent in Enum.GetValues<AnimEvent>())
            buff.OnEvent(animEvent, Player, animEvent == AnimEvent.eDunk ? true : new List<bool> { true, true, true, false });
        foreach (var state in Player.m_StateMachine.m_arStateList.OfType<PlayerState>())
        {
            buff.OnPreEnterState(null, state);
            buff.OnEnterState(null, state);
            buff.OnExitState(state);
        }
        foreach (var param in Enum.GetValues<SkillSpecParam>())
        {
            Buffs.ApplyTalentBuff(kind, param, PrecNumber.one, 0);
            Buffs.ApplyTalentFeedBackBUff(kind, param, PrecNumber.one, 1);
        }
    }

    [Fact]
    public void A_second_talent_of_a_kind_is_refused_but_its_numbers_count()
    {
        using var log = new LogCapture();
        Buffs.AddTalentBuff(2041);
        Buffs.AddTalentBuff(3041);
        Assert.Single(Buffs.m_skillBuffs, buff => buff.m_name == BName.AddBlockArea);
        Assert.Single(log.Warnings);
        Assert.Equal([2041u, 3041u], Buffs.m_talentID.TakeLast(2));
        Assert.Equal(5.0, (double)Buffs.ApplyTalentBuff(BName.AddBlockArea, SkillSpecParam.eShoot_rate, PrecNumber.one, 0));
    }

    [Theory]
    [InlineData(3100u)]
    [InlineData(3101u)]
    public void A_malformed_row_gives_nothing_and_names_itself(uint id)
    {
        using var log = new LogCapture();
        Buffs.AddTalentBuff(id);
        Assert.Null(Buffs.GetSkillBuff(BName.AccurateShoot));
        Assert.Contains($"{id}", Assert.Single(log.Errors));
        Assert.DoesNotContain(id, Buffs.m_talentID);
    }

    [Theory]
    [InlineData(10027u, true)]
    [InlineData(2041u, false)]
    [InlineData(2054u, true)]
    [InlineData(2054u, false)]
    [InlineData(2099u, true)]
    [InlineData(1u, true)]
    public void The_factories_build_only_their_own_kinds(uint talentId, bool asTalent)
    {
        var before = Buffs.m_skillBuffs.Count;
        if (asTalent)
            Buffs.AddTalentBuff(talentId);
        else
            Buffs.AddFeedBackBuff(talentId, Player, Number.one);
        Assert.Equal(before, Buffs.m_skillBuffs.Count);
    }

    [Fact]
    public void Feedback_goes_to_rivals_before_team_mates()
    {
        Buffs.AddTalentBuff((uint)BName.Ostrel);
        Assert.All(match.playerMgr, player => Assert.NotNull(player.m_buffSystem.Get<FeedBack_Ostrel>()));
        Buffs.AddTalentBuff((uint)BName.BestAssist);
        Assert.Equal([true, false, true], match.m_homeTeam.m_members.Select(player => player.m_buffSystem.Get<FeedBack_BestAssist>() != null));
        Buffs.AddTalentBuff((uint)BName.Demoralize);
        Assert.Equal([Player], match.m_homeTeam.m_members.Where(player => player.m_buffSystem.Get<TalentBuff_Demoralize>() != null));
        Assert.All(match.m_awayTeam.m_members, player => Assert.NotNull(player.m_buffSystem.Get<FeedBackBuff_Demoralize>()));
    }

    /// <summary>The row's first threshold is 30 seconds; its only extra talent ends with its own first step.</summary>
    [Fact]
    public void A_buff_that_is_added_during_a_step_waits_for_the_next()
    {
        Buffs.AddTalentBuff((uint)BName.QuennorTime);
        match.m_gameTime._leftGameTimeSec = 30;
        Buffs.Update(Number.half);
        Assert.True(Buffs.CheckSkillBuffActive(BName.BestAssist));
        Buffs.Update(Number.half);
        Assert.False(Buffs.CheckSkillBuffActive(BName.BestAssist));
    }

    [Fact]
    public void A_new_attack_resets_timed_buffs_only()
    {
        Buffs.AddFeedBackBuff((uint)BName.FeedBack_Tamsk, Player, Number.one);
        Buffs.AddTalentBuff((uint)BName.AtAnyTime);
        Buffs.Get<FeedBackBuff_Tamsk>()!.SetState(BState.Active, 100);
        Buffs.ResetSystem();
        Assert.False(Buffs.CheckSkillBuffActive(BName.FeedBack_Tamsk));
        Assert.True(Buffs.CheckSkillBuffActive(BName.AtAnyTime));
    }

    /// <summary>Otherwise a device that played before would compute other rates.</summary>
    [Fact]
    public void What_holders_share_starts_anew_in_each_match()
    {
        Buffs.AddTalentBuff((uint)BName.InsidePlayMaker);
        Assert.Equal((Number)4, TalentBuff_InsidePlayeMaker.MaxDist.Value);
        TestMatch.Create(TestMatch.Data(MatchType.MT_NORMAL));
        Assert.Equal(Number.max, TalentBuff_InsidePlayeMaker.MaxDist.Value);
    }

    [Theory]
    [InlineData("4:dunk_near*80", "dunk_near=80")]
    [InlineData("1:pass*1&4:dunk_near*80#pass*70", "dunk_near=80,pass=70")]
    [InlineData("4:pass*1&4:speed*2", "speed=2")]
    [InlineData("4&4:pass#speed*x#block*3", "block=3")]
    [InlineData("5:pass*1", "")]
    [InlineData("", "")]
    public void Alleyoop_conditions_are_read_for_one_position(string text, string expected) =>
        Assert.Equal(expected, string.Join(',', SkillBuffSystem.AlleyoopConditions(text, PositionType.PT_PG).Select(item => $"{item.Key}={item.Value}")));
}
