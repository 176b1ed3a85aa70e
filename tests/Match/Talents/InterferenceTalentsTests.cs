using static Courtlark.Match.SkillBuff;

namespace Courtlark.Match.Tests;

public class InterferenceTalentsTests : TalentTest
{
    /// <summary>The number of rivals squared, times 0.1 for each rival after the first.</summary>
    [Theory]
    [InlineData(0, 1.0)]
    [InlineData(1, 1.0)]
    [InlineData(2, 1.4)]
    [InlineData(3, 2.8)]
    public void A_crowd_disturbs_more(int near, double expected)
    {
        Give<TalentBuff_MultipleInterfere>(BName.MultipleInterfere);
        foreach (var rival in match.m_awayTeam)
            Place(Holder, rival, near-- > 0 ? 3 : 4);
        Assert.Equal(expected, Ask(Holder, BName.MultipleInterfere, SkillSpecParam.eDisturb), 0.02);
    }

    [Fact]
    public void Far_from_rivals_shots_are_spared()
    {
        Give<TalentBuff_Vardun>(BName.Vardun);
        foreach (var player in match.m_homeTeam)
            Place(player, Rival, 4);
        Assert.Equal((1.0, 1.5), (Ask(Rival, BName.FeedBack_Vardun), Ask(Rival, BName.FeedBack_Vardun, SkillSpecParam.eDisturb)));
        Place(Holder, Rival, 3);
        Assert.Equal(1.5, Ask(Rival, BName.FeedBack_Vardun));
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
    public void An_attempt_that_starts_near_the_talent_is_spoilt_once()
    {
        Give<TalentBuff_ReduceShootRate>(BName.ReduceShootRate);
        var feedback = Rival.m_buffSystem.Get<FeedBackBuff_ReduceShootRate>()!;
        var shoot = Rival.m_StateMachine.GetState(PlayerState.State.eShoot)!;
        List<double> rates = [];
        foreach (var distance in new Number[] { 3, 2 })
        {
            Place(Holder, Rival, distance);
            feedback.OnPreEnterState(null, shoot);
            rates.AddRange([Ask(Rival, BName.FeedBack_ReduceShootRate), Ask(Rival, BName.FeedBack_ReduceShootRate)]);
        }
        Assert.Equal([1.0, 1.0, 1.5, 1.0], rates);
    }

    /// <summary>Two conditions fit the shot rate, plus 0.25 and times 1.5.</summary>
    [Theory]
    [InlineData(60u, 60u, 1.5)]
    [InlineData(60u, 40u, 1.25)]
    [InlineData(40u, 40u, 1.0)]
    public void The_last_attribute_that_reaches_its_threshold_counts(uint first, uint second, double expected)
    {
        Give<TalentBuff_PlayerAddBuff_One>(BName.PlayerAddBuff_One);
        Holder.m_finalAttrs!["anti_disturb"] = first;
        Holder.m_finalAttrs!["control"] = second;
        Assert.Equal(expected, Ask(Holder, BName.PlayerAddBuff_One));
    }
}
