namespace Courtlark.Client;

/// <summary>A small window with the frames in a second of real time.</summary>
public sealed class HUDFPS : Component
{
    const int TEXT_SIZE = 20;
    const int MOST_DECIMALS = 10;

    [Setting] public Rect startRect = new(10, 10, 75, 50);
    [Setting] public bool updateColor = true;
    [Setting] public Color color = Color.White;
    [Setting] public bool allowDrag;

    /// <summary>Seconds from one reading to the next.</summary>
    [Setting] public float frequency = 1;
    [Setting] public int nbDecimal = 1;

    /// <summary>The rates of the frames since the last reading, added up.</summary>
    float accum;
    int frames;

    public string sFPS { get; private set; } = "";

    protected override void OnStarted() => Run(FPS());

    protected override void OnFrame()
    {
        if (Clock.Delta == 0)
            return;
        accum += Clock.Scale / Clock.Delta;
        frames++;
    }

    IEnumerator<Wait> FPS()
    {
        if (frames == 0)
            yield return Wait.Seconds(frequency);
        while (true)
        {
            sFPS = (accum / frames).ToString($"F{Math.Clamp(nbDecimal, 0, MOST_DECIMALS)}");
            accum = 0;
            frames = 0;
            yield return Wait.Seconds(frequency);
        }
    }

    protected override void OnOverlay()
    {
        var style = new TextStyle(TEXT_SIZE, updateColor ? color : Color.White, Height: startRect.Height);
        startRect = Overlay.Window(0, startRect, "", () => Overlay.CenteredLabel($"{sFPS} FPS", style), allowDrag);
    }
}
