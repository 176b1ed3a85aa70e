using static Courtlark.Match.SkillBuff;
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Match.Tests;

public class PassTalentsTests : TalentTest
{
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

    /// <summary>Each assist after the first makes the leader's bonus count once more.</summary>
    [Fact]
    public void Assists_make_a_leader()
    {
        var talent = Give<TalentBuff_LeaderTime>(BName.LeaderTime);
        List<double> rates = [];
        for (var assist = 0; assist < 3; assist++)
        {
            talent.OnPlayerEvent(Player.EventType.Assist);
            rates.Add(Ask(Holder, BName.FeedBack_LeaderTimeSelf));
        }
        Assert.Equal([1.5, 2.0, 2.5], rates);
    }

    [Fact]
    public void A_leader_built_before_the_ball_helps_whoever_catches_his_pass()
    {
        Assert.Null(match.mCurScene.mBall);
        Give<TalentBuff_LeaderTime>(BName.LeaderTime);
        (Ball.m_passer, Ball.m_catcher) = (Holder, Mate);
        Ball.onCatch?.Invoke(Ball);
        Assert.NotNull(Mate.Buff<FeedBack_LeaderTimeCatcher>());
    }

    /// <summary>The row pairs 30 with 0.2 and 10 with 0.5; the thresholds are sorted, the chances are not.</summary>
    [Theory]
    [InlineData(5u, 0.2)]
    [InlineData(20u, 0.5)]
    [InlineData(90u, 0.5)]
    public void A_falling_player_may_still_pass(uint control, double expected)
    {
        var talent = Give<TalentBuff_limitPass>(BName.limitPass);
        Assert.False(talent.TryActiveBuff());
        Holder.m_finalAttrs!["control"] = control;
        Holder.m_ball = Ball;
        Place(Holder, Mate, 2);
        var passes = Enumerable.Range(0, 1000).Count(_ => talent.TryActiveBuff());
        Assert.Equal(expected, passes / 1000.0, 0.06);
        Assert.Equal(Mate, talent.CurPassTartget);
    }
}
