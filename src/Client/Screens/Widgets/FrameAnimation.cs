namespace Courtlark.Client;

/// <summary>Shows numbered pictures one after another on a sprite. It keeps its pace when the game is slowed or paused.</summary>
public sealed class FrameAnimation : Component
{
    [Setting] public string spritePrefix = "";
    [Setting] public int beginFrame;
    [Setting] public int endFrame;

    /// <summary>Pictures in a second.</summary>
    [Setting] public float frameRate = 10;
    [Setting] public bool makePixelPerfect;
    [Setting] public bool loop = true;
    [Setting] public bool autoStart = true;

    Sprite? sprite;
    string originSprite = "";
    float duration;
    DateTime startTime;
    int? shownFrame;

    public bool playing { get; private set; }
    public int currFrame { get; private set; }

    protected override void OnCreated()
    {
        sprite = Object.Get<Sprite>();
        if (sprite == null)
            Log.Error("The frame animation component rely on UISpite.");
        if (endFrame < beginFrame)
            Log.Error("End frame must larger than begin frame.");
        duration = (endFrame - beginFrame + 1) / frameRate;
    }

    protected override void OnStarted()
    {
        if (autoStart)
            Play();
    }

    public void Play()
    {
        playing = true;
        currFrame = beginFrame;
        shownFrame = null;
        startTime = DateTime.UtcNow;
        originSprite = sprite?.Image ?? "";
        duration = (endFrame - beginFrame + 1) / frameRate;
    }

    public void Stop()
    {
        playing = false;
        if (originSprite != "")
            sprite?.Image = originSprite;
    }

    protected override void OnFrame()
    {
        if (playing)
            Show((float)((DateTime.UtcNow - startTime).TotalMilliseconds / 1000));
    }

    internal void Show(float elapsed)
    {
        if (loop && duration > 0)
            elapsed %= duration;
        if (elapsed > duration)
        {
            playing = false;
            currFrame = endFrame;
        }
        else
            currFrame = Math.Min((int)(elapsed * frameRate + beginFrame), endFrame);
        if (sprite == null || currFrame == shownFrame)
            return;
        shownFrame = currFrame;
        sprite.Image = $"{spritePrefix}{currFrame}";
        if (makePixelPerfect)
            sprite.NaturalSize();
    }
}
