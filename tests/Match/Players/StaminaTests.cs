namespace Courtlark.Match.Tests;

public class StaminaTests
{
    static readonly Number STEP = new(0, 250);

    readonly Stamina stamina = TestMatch.Create(TestMatch.Data(MatchType.MT_NORMAL)).playerMgr.m_Players[0].m_stamina;

    public StaminaTests() => stamina.m_maxStamina = stamina.m_curStamina = 100;

    [Fact]
    public void Comes_back_after_a_second_of_rest_and_faster_when_low()
    {
        Assert.True(stamina.ConsumeStamina(60));
        List<int> values = [];
        for (var step = 0; step < 14; step++)
        {
            stamina.RecoverStamina(STEP);
            values.Add((int)stamina.m_curStamina);
        }
        Assert.Equal([40, 40, 40, 40, 40, 42, 44, 46, 48, 50, 51, 52, 53, 54], values);
    }

    [Fact]
    public void Can_be_spent_to_the_last_point_but_not_beyond()
    {
        Assert.True(stamina.ConsumeStamina(100));
        Assert.False(stamina.ConsumeStamina(1));
        Assert.Equal(Number.zero, stamina.m_curStamina);
    }

    [Fact]
    public void A_refused_or_free_use_does_not_cost_the_rest()
    {
        stamina.m_curStamina = 50;
        Assert.False(stamina.ConsumeStamina(51));
        Assert.True(stamina.ConsumeStamina(new Number(1)));
        stamina.RecoverStamina(STEP);
        Assert.Equal(51, stamina.m_curStamina);
    }

    [Fact]
    public void Some_states_give_no_rest_and_a_full_pool_stays_full()
    {
        stamina.m_curStamina = 99;
        stamina.m_bEnableRecover = false;
        stamina.RecoverStamina(10);
        Assert.Equal(99, stamina.m_curStamina);
        stamina.m_bEnableRecover = true;
        stamina.RecoverStamina(10);
        Assert.True(stamina.IsFull);
    }
}
