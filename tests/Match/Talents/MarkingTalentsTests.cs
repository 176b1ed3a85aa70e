using static Courtlark.Match.SkillBuff;

namespace Courtlark.Match.Tests;

public class MarkingTalentsTests : TalentTest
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
}
