namespace Courtlark.Client;

/// <summary>The last few messages of the match, in a corner of the screen.</summary>
public class DebugStreamer : Component, Debugger.ISteamer
{
    const int WIDTH = 600;
    const string PATTERN = "-\\|/";

    static readonly Color ground = new(0, 0, 0, 0.6f);

    public string message = "";

    /// <summary>Each line ends with a sign that turns, so that one sees it change.</summary>
    [Setting] public bool showLineMovement;
    [Setting] public Pivot anchorAt = Pivot.BottomLeft;
    [Setting] public int numberOfLines = 5;

    /// <summary>From the edges of the screen.</summary>
    [Setting] public int pixelOffset = 5;

    /// <summary>The newest is the first.</summary>
    readonly List<string> messageHistory = [];
    string _message = "";
    int patternIndex;

    /// <summary>The newest line is the last.</summary>
    public string displayText { get; private set; } = "";

    public virtual void SetMessage(string format, params object?[] args)
    {
        if (Debugger.Instance.EnableDebugMsg)
            message = LoggerCoreAdapter.Format(format, args);
    }

    public virtual void AppendMessage(string format, params object?[] args)
    {
        if (Debugger.Instance.EnableDebugMsg)
            message += LoggerCoreAdapter.Format(format, args);
    }

    protected override void OnCreated() => Object.SurvivesScenes = true;

    protected override void OnFrame()
    {
        if (message == _message)
            return;
        _message = message;
        messageHistory.Insert(0, showLineMovement ? $"{message}\t{PATTERN[patternIndex]}" : message);
        patternIndex = (patternIndex + 1) % PATTERN.Length;
        if (messageHistory.Count > numberOfLines)
            messageHistory.RemoveRange(numberOfLines, messageHistory.Count - numberOfLines);
        displayText = string.Join('\n', Enumerable.Reverse(messageHistory));
    }

    protected override void OnOverlay()
    {
        if (displayText.Length == 0)
            return;
        var size = new Vector2(WIDTH, Overlay.HeightOf(displayText, WIDTH) + pixelOffset);
        var part = anchorAt.Part();
        var room = new Vector2(Device.Width, Device.Height) - size - new Vector2(2 * pixelOffset);
        using (Overlay.Area(new(pixelOffset + part.X * room.X, pixelOffset + (1 - part.Y) * room.Y, size.X, size.Y), ground, solid: false))
            Overlay.Label(displayText);
    }
}
