namespace Courtlark.Client.Tests;

public sealed class MatchCounterTests : ClientTest
{
    sealed class Ear : UTimeCounter.Listener
    {
        public int Told { get; private set; }
        public void OnTimeUp() => Told++;
    }

    static SceneObject Build(params string[] sprites)
    {
        SceneObject root = new("Counter");
        foreach (var name in sprites)
            new SceneObject(name, root).Add<Sprite>();
        return root;
    }

    [Fact]
    public void The_last_ten_seconds_show_hundredths()
    {
        var root = Build("M1", "M2", "S1", "S2", "dot", "colon");
        var counter = root.Add<UTimeCounter>();
        foreach (var (time, digits, isCalm) in (ReadOnlySpan<(float, string, bool)>)[(75.4f, "0115", true), (9.5f, "0950", false), (10, "0010", true)])
        {
            counter.time = time;
            Step();
            var shown = new[] { "M1", "M2", "S1", "S2" }.Select(name => root.Need<Sprite>(name));
            Assert.Equal(digits, string.Concat(shown.Select(digit => digit.Image[^1])));
            Assert.Equal((isCalm, !isCalm), (root.Need("colon").Active, root.Need("dot").Active));
        }

        var ear = new Ear();
        counter.AddListener(ear);
        counter.AddListener(ear);
        (counter.time, counter.stop) = (0.05f, false);
        Step(10);
        Assert.Equal(1, ear.Told);
    }

    [Fact]
    public void The_attack_clock_turns_red_at_three()
    {
        SceneObject root = new("TimeCounter24");
        foreach (var side in (string[])["S1", "S2"])
        {
            SceneObject part = new(side, root);
            new SceneObject($"{side}_E", part).Add<Label>();
            new SceneObject("BG", part).Add<Sprite>();
        }
        var clock = root.Add<UTimeCounter24>();
        var (label, back) = (root.Need<Label>("S1/S1_E"), root.Need<Sprite>("S1/BG"));
        foreach (var (time, text, isRed) in (ReadOnlySpan<(float, string, bool)>)[(7.2f, "8", false), (3.9f, "4", false), (3, "3", true), (0, "0", true)])
        {
            clock.UpdateTime(time, false, false);
            Assert.Equal((text, isRed), (label.Text, label.Color == new Color(1, 0, 0)));
        }

        // A side that was hidden is whole again when its team attacks next.
        clock.RightOrLeft(false);
        Assert.Equal((0, 0), (label.Color.A, back.Color.A));
        clock.RightOrLeft(true);
        clock.UpdateTime(14, false, true);
        Assert.Equal((1, 1), (label.Color.A, back.Color.A));
    }
}
