namespace Courtlark.Match.Tests;

public class GameTimeTests
{
    sealed class Listener : GameTime.IListener
    {
        public readonly List<string> Told = [];
        public void OnToggleMatchTimeEnable(bool enable) => Told.Add("match " + enable);
        public void OnToggleAttackTimeEnable(bool enable) => Told.Add("attack " + enable);
        public void OnSetAttackTime(Number attackTime) => Told.Add("set " + attackTime.raw);
        public void OnMatchTimeUp() => Told.Add("match time up");
        public void OnAttackTimeUp() => Told.Add("attack time up");
    }

    readonly GameTime clock = TestMatch.Create(TestMatch.Data(MatchType.MT_NORMAL)).m_gameTime;
    readonly Number step = new(102);

    [Fact]
    public void The_match_time_is_up_in_the_step_that_passes_zero()
    {
        var listener = new Listener();
        clock.AddListener(listener);
        clock.OnGameTimeUp += () => listener.Told.Add("game time up");
        clock.remainingTime = new Number(300);
        clock.m_gameMatchCountStop = false;
        clock.UpdateTime(step);
        clock.UpdateTime(step);
        Assert.Equal(96, clock.remainingTime.raw);
        clock.UpdateTime(step);
        Assert.Equal(["match time up", "game time up"], listener.Told);
        Assert.True(clock.m_bTimeUp && clock.m_gameMatchCountStop && clock.m_count24TimeStop);
        Assert.Equal(Number.zero, clock.remainingTime);
    }

    [Fact]
    public void The_attack_clock_stops_at_its_bound_and_never_exceeds_the_match()
    {
        clock.remainingTime = 9;
        clock.ResetCount24Time();
        Assert.Equal(9, clock.m_count24Time);
        clock.remainingTime = 40;
        clock.ResetCount24Time();
        Assert.Equal(14, clock.m_count24Time);

        clock.m_game24CountEnable = false;
        clock.UpdateTime(20);
        Assert.False(clock.m_b24TimeUp);
        clock.m_game24CountEnable = true;
        clock.UpdateTime(20);
        Assert.True(clock.m_b24TimeUp);
    }

    [Fact]
    public void Switches_tell_only_changes()
    {
        var listener = new Listener();
        clock.AddListener(listener);
        clock.m_game24CountEnable = true;
        clock.m_gameMatchCountEnable = false;
        clock.m_gameMatchCountEnable = false;
        Assert.Equal(["match False"], listener.Told);
    }
}
