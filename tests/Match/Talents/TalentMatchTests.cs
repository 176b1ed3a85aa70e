namespace Courtlark.Match.Tests;

/// <summary>A match in which everybody has every talent.</summary>
public class TalentMatchTests
{
    static (List<int> Trace, List<string> Errors) Play()
    {
        using var log = new LogCapture();
        var match = TestMatch.Begin(TestMatch.Data(MatchType.MT_NORMAL, 3, 3));
        foreach (var player in match.playerMgr)
            foreach (var kind in Enum.GetValues<SkillBuff.BName>().Distinct().Where(kind => player.m_buffSystem.GetSkillBuff(kind) == null))
                player.m_buffSystem.AddTalentBuff((uint)kind);

        for (var step = 0; step < 1200; step++)
        {
            var cmd = step % 20 == 0 ? (Command)(step / 20 % 43) : Command.None;
            match.Step(cmd, (InputDirection)(step / 25 % 18), step / 20 % 6);
        }
        match.OnDestroy();
        match.tracer.Assemble();
        return ([.. match.tracer.traceData.trace_data.SelectMany(entry => entry.values.Prepend(entry.frame_and_type))], log.Errors);
    }

    [Fact]
    public void Talents_keep_two_matches_the_same()
    {
        var (first, errors) = Play();
        var (second, _) = Play();
        Assert.Equal(first, second);
        Assert.Contains(first, value => (value & 0xFFFF) == (int)TraceType.ApplyTalent);
        Assert.DoesNotContain(errors, error => error.Contains("Exception"));
    }
}
