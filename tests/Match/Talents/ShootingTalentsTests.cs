using static Courtlark.Match.SkillBuff;
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Match.Tests;

public class ShootingTalentsTests : TalentTest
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

    [Fact]
    public void A_passed_bonus_is_good_for_one_shot()
    {
        Give<TalentBuff_AddShootRateByPass>(BName.AddShootRateByPass);
        var bonus = Mate.m_buffSystem.Get<FeedBackBuff_AddShootRateByPass>()!;
        Ball.m_passer = Rival;
        bonus.OnEvent(AnimEvent.eCatchPassBall, Mate, null);
        Assert.Equal(1, Ask(Mate, BName.FeedBack_AddShootRateByPass));
        Ball.m_passer = Holder;
        bonus.OnEvent(AnimEvent.eCatchPassBall, Mate, null);
        Assert.Equal([1.5, 1.0], [Ask(Mate, BName.FeedBack_AddShootRateByPass), Ask(Mate, BName.FeedBack_AddShootRateByPass)]);
        bonus.OnEvent(AnimEvent.eCatchPassBall, Mate, null);
        bonus.OnEvent(AnimEvent.ePass, Mate, null);
        Assert.Equal(BState.None, bonus.m_state);
    }

    /// <summary>Forwards in the own team: shots times 1.5; a small forward: anti-disturbance plus 20; two of the rivals' centres and guards: not there.</summary>
    [Fact]
    public void The_make_up_of_the_teams_counts()
    {
        var talent = Give<TalentBuff_BasketExpert>(BName.BasketExpert);
        var before = Holder.m_finalAttrs!["anti_disturb"];
        talent.GetAttrAddValue(Holder);
        Assert.Equal(before + 20, Holder.m_finalAttrs!["anti_disturb"]);
        Assert.Equal([1.5, 1.0], [Ask(Holder, BName.BasketExpert), Ask(Holder, BName.BasketExpert, SkillSpecParam.eRunSpeed)]);
    }
}
