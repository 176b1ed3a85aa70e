using System.Collections;

namespace Courtlark.Match.Tests;

public class MatchCoroutineCenterTests
{
    sealed class Passes(int count) : MatchCoroutineInstruction
    {
        int left = count;
        public override bool MoveNext() => --left > 0;
    }

    readonly MatchCoroutineCenter center = new();
    string told = "";

    IEnumerator Say(string words, Func<object?> pause)
    {
        foreach (var word in words)
        {
            told += word;
            yield return pause();
        }
    }

    string Pass()
    {
        told = "";
        center.Update();
        return told;
    }

    [Fact]
    public void Routines_go_on_in_the_order_of_their_start()
    {
        center.StartCoroutine(Say("ab", () => null));
        center.StartCoroutine(Say("123", () => new Passes(2)));
        center.StartCoroutine(Say("xyz", () => null));
        Assert.Equal(["a1x", "by", "2z", "", "3", ""], Enumerable.Range(0, 6).Select(_ => Pass()));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1536, 31)]
    public void Waits_count_match_time(int raw, int passes)
    {
        var match = TestMatch.Create(TestMatch.Data(MatchType.MT_NORMAL));
        Assert.Equal(51, match.deltaTime.raw);
        center.StartCoroutine(Say("ab", () => new WaitMatchTime(match, new(raw))));
        Assert.Equal("a", Pass());
        Assert.Equal(passes, 1 + Enumerable.Range(0, 100).TakeWhile(_ => Pass() == "").Count());
    }

    [Fact]
    public void A_routine_started_during_a_pass_may_join_it()
    {
        center.StartCoroutine(Say("a", () =>
        {
            center.StartCoroutine(Say("b", () => null));
            return null;
        }));
        Assert.Equal("ab", Pass());
    }

    [Fact]
    public void Other_yields_are_reported_and_wait_a_pass()
    {
        using var log = new LogCapture();
        center.StartCoroutine(Say("ab", () => 5));
        Assert.Equal(["a", "b"], [Pass(), Pass()]);
        Assert.All(log.Errors, line => Assert.EndsWith(" Type:Int32", line));
        Assert.Equal(2, log.Errors.Count);
    }
}
