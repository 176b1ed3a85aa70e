namespace Courtlark.Engine.Tests;

public sealed class OverlayTests : InterfaceTest
{
    readonly Console console = new SceneObject("Console").Add<Console>();

    [Fact]
    public void A_developer_window_takes_fingers_and_text()
    {
        var behind = Make<Shape>(Screen, 0, 0, 1280, 720).Object;
        behind.Add<HitBox>();
        var reached = 0;
        behind.On.Press = (_, down) => reached += down ? 1 : 0;
        Step();
        TapAt(console.Places["Clear"]);
        Assert.Equal((1, false), (console.Clears, console.Frozen));
        TapAt(console.Places["Frozen"]);
        Assert.Equal((1, true), (console.Clears, console.Frozen));
        Assert.Equal(0, reached);

        TapAt(console.Places["Find"]);
        Input.Send("err球");
        Step();
        Assert.Equal("err球", console.Search);
        Tap(600, -300);
        Assert.Equal((1, false), (reached, Input.Typing));
    }

    [Fact]
    public void A_long_log_stays_at_its_end_and_a_window_is_dragged()
    {
        Step(2);
        Assert.Equal(100 * 20 - 4 - 200, console.At.Y);
        Assert.Equal(32, Overlay.HeightOf("two\nlines", 100));
        Assert.True(Overlay.HeightOf("many words that need more room", 60) > 40);

        Touch(-640 + 700, 360 - 110, TouchPhase.Began);
        Touch(-640 + 720, 360 - 150, TouchPhase.Moved);
        Touch(-640 + 720, 360 - 150, TouchPhase.Ended);
        Assert.Equal(new(670, 140, 200, 100), console.Window);
    }

    static void TapAt(Vector2 place) => Tap(-640 + place.X, 360 - place.Y);

    sealed class Console : Component
    {
        public readonly Dictionary<string, Vector2> Places = [];
        public int Clears;
        public bool Frozen;
        public string Search = "";
        public Vector2 At;
        public Rect Window = new(650, 100, 200, 100);

        protected override void OnOverlay()
        {
            using (Overlay.Area(new(100, 50, 500, 400), new(0, 0, 0, 0.9f)))
            {
                using (Overlay.Row())
                {
                    Clears += Overlay.Button("Clear", new(Width: 80, Height: 30)) ? 1 : 0;
                    Frozen = Overlay.Toggle(Frozen, "Frozen", new(Width: 100, Height: 30));
                }
                Search = Overlay.TextField(Search, new(Width: 200, Height: 30));
                At.Y = float.MaxValue;
                using (Overlay.Scroll(ref At, 0, 200))
                    for (var i = 0; i < 100; i++)
                        Overlay.Label("entry", new(Height: 16));
            }
            Window = Overlay.Window(0, Window, "", () => Overlay.Label("2"));
            (Places["Clear"], Places["Frozen"], Places["Find"]) = (new(140, 65), new(230, 65), new(140, 99));
        }
    }
}
