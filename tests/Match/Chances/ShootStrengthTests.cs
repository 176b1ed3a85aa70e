namespace Courtlark.Match.Tests;

/// <summary>The bands of a power forward: red to 0.65, yellow to 0.75, green to 0.85, yellow to 0.95, red.</summary>
public class ShootStrengthTests
{
    readonly Player player = TestMatch.Create(TestMatch.Data(MatchType.MT_NORMAL)).playerMgr.m_Players[0];

    ShootStrength Meter => player.shootStrength!;

    void Shoot(int steps)
    {
        Meter.total_seconds = Number.one;
        Meter.Begin();
        for (var step = 0; step < steps; step++)
            Meter.Update(new Number(0, 100));
        Meter.Stop();
        Meter.End();
    }

    [Theory]
    [InlineData(3, ShootStrength.Opportunity.Bad, -125, "red")]
    [InlineData(7, ShootStrength.Opportunity.Normal, 0, "yellow")]
    [InlineData(8, ShootStrength.Opportunity.Perfect, 125, "green")]
    [InlineData(9, ShootStrength.Opportunity.Normal, 0, "yellow")]
    [InlineData(40, ShootStrength.Opportunity.Bad, -125, "red")]
    public void Where_it_stops_decides(int steps, ShootStrength.Opportunity opportunity, int rate, string icon)
    {
        Shoot(steps);
        Assert.Equal((opportunity, new Number(0, rate), icon),
            (Meter.GetShootOpportunity(player), Meter.rate_adjustment, Meter.GetShootTipsIcon()));
    }

    [Fact]
    public void Letting_go_before_the_wind_up_stops_it_at_the_start()
    {
        Meter.Stop();
        Shoot(8);
        Assert.Equal((Number.zero, ShootStrength.Opportunity.Bad), (Meter.ratio, Meter.GetShootOpportunity(player)));
        Shoot(8);
        Assert.Equal(ShootStrength.Opportunity.Perfect, Meter.GetShootOpportunity(player));
    }

    [Fact]
    public void Drills_know_only_hit_and_miss()
    {
        Meter.mode = ShootStrength.Mode.Absolute;
        Shoot(3);
        Assert.Equal(Number.minus_one, Meter.rate_adjustment);
        Shoot(7);
        Assert.Equal(Number.one, Meter.rate_adjustment);
    }

    [Fact]
    public void A_skill_that_widens_green_past_yellow_leaves_three_bands()
    {
        var level = new SkillLevel();
        level.parameters.Add((uint)SkillSpecParam.eShootStrength_green, new SkillSpec { value = new(0, 100) });
        var skill = new SkillAttr();
        skill.levels.Add(1, level);
        player.StrengthSkill = new SkillInstance(skill);
        var bands = Meter.GetPlayerShootStrengthInfo(player);
        Assert.Equal([1, 3, 1], bands.Select(band => band.clolor));
        Assert.Equal(Number.one, bands.Aggregate(Number.zero, (sum, band) => sum + band.range));
    }
}
