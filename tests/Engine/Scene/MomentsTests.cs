namespace Courtlark.Engine.Tests;

public sealed class MomentsTests : EngineTest
{
    readonly List<string> told = [];

    string Told
    {
        get
        {
            var text = string.Join(' ', told);
            told.Clear();
            return text;
        }
    }

    [Fact]
    public void A_screen_is_copied_hidden_shown_and_destroyed()
    {
        var template = SceneObject.Asleep("Screen");
        new SceneObject("Title", template).Add<Teller>();
        new SceneObject("OK", template).Add<Teller>();
        template.Add<Teller>();
        Teller.Told = told;
        Step();
        Assert.Equal("", Told);

        var screen = template.Copy();
        Assert.Equal("Screen(Clone)", screen.Name);
        Assert.Equal("Title+ OK+ Screen(Clone)+ Title:on OK:on Screen(Clone):on", Told);

        Step();
        Assert.Equal("Title:start OK:start Screen(Clone):start Title:fixed OK:fixed Screen(Clone):fixed "
            + "Title:frame OK:frame Screen(Clone):frame Title:late OK:late Screen(Clone):late "
            + "Title:overlay OK:overlay Screen(Clone):overlay Title:overlay OK:overlay Screen(Clone):overlay", Told);

        screen.Active = false;
        Assert.Equal("Screen(Clone):off Title:off OK:off", Told);
        Step();
        Assert.Equal("", Told);

        screen.Active = true;
        Assert.Equal("Title:on OK:on Screen(Clone):on", Told);
        Step(seconds: 0.01f);
        Assert.StartsWith("Title:frame OK:frame", Told);

        screen.Destroy();
        Assert.True(screen != null);
        Assert.Equal("", Told);
        Step(seconds: 0);
        Assert.EndsWith("Screen(Clone):off Title:off OK:off Screen(Clone)- Title- OK-", Told);
        Assert.True(screen == null);
        Assert.Empty(Scenes.Roots);
    }

    [Fact]
    public void What_is_made_in_a_frame_is_started_before_it_is_seen()
    {
        Teller.Told = told;
        var maker = new SceneObject("maker").Add<Maker>();
        maker.Act = () =>
        {
            new SceneObject("new").Add<Teller>();
            maker.Act = null;
        };
        Step(seconds: 0.01f);
        Assert.Equal("new+ new:on new:start new:late new:overlay new:overlay", Told);
        Step(seconds: 0);
        Assert.StartsWith("new:frame new:late", Told);
    }

    [Fact]
    public void An_exception_ends_only_its_own_call()
    {
        Teller.Told = told;
        new SceneObject("broken").Add<Maker>().Act = () => throw new InvalidOperationException("out of paint");
        new SceneObject("next").Add<Teller>();
        Step(seconds: 0);
        Assert.Contains("next:frame", Told);
        Assert.Equal(["Exception: InvalidOperationException: out of paint"], Lines);
    }

    [Fact]
    public void Children_may_leave_while_their_parent_goes()
    {
        Teller.Told = told;
        var pool = new SceneObject("pool");
        var going = new SceneObject("going");
        var ball = new SceneObject("ball", going);
        ball.Add<Teller>();
        going.Add<Saver>().Save = () => ball.Parent = pool;
        told.Clear();
        going.DestroyNow();
        Assert.Equal("ball:off ball:on", Told);
        Assert.True(ball != null && ball.Parent == pool && ball.ActiveInScene);
    }

    sealed class Teller : Component
    {
        public static List<string> Told = [];

        protected override void OnCreated() => Told.Add($"{Name}+");
        protected override void OnEnabled() => Told.Add($"{Name}:on");
        protected override void OnStarted() => Told.Add($"{Name}:start");
        protected override void OnFixedStep() => Told.Add($"{Name}:fixed");
        protected override void OnFrame() => Told.Add($"{Name}:frame");
        protected override void OnLateFrame() => Told.Add($"{Name}:late");
        protected override void OnOverlay() => Told.Add($"{Name}:overlay");
        protected override void OnDisabled() => Told.Add($"{Name}:off");
        protected override void OnDestroyed() => Told.Add($"{Name}-");
    }

    sealed class Maker : Component
    {
        public Action? Act;
        protected override void OnFrame() => Act?.Invoke();
    }

    sealed class Saver : Component
    {
        public Action? Save;
        protected override void OnDestroyed() => Save?.Invoke();
    }
}
