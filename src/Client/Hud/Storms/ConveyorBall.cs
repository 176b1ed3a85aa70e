namespace Courtlark.Client;

/// <summary>In the storm modes, a ball that waits its turn: it runs down a path to the exit and queues behind the one ahead.</summary>
public sealed class ConveyorBall : Component
{
    const string PATH = "Conveyor";

    /// <summary>The waiting balls, from the exit backwards.</summary>
    static readonly List<ConveyorBall> ballQ = [];

    /// <summary>Comes with the conveyor; the others are copies.</summary>
    public static ConveyorBall? firstBall;
    static uint currIndex;

    [Setting] public string normalBallSprite = "";
    [Setting] public string specialBallSprite = "";

    /// <summary>Seconds of the path's clip that play in a second.</summary>
    [Setting] public float animSpeed = 1;

    /// <summary>Seconds of the path between two balls.</summary>
    [Setting] public float ballInterval = 0.43f;

    float reachExitTime;
    float time;
    ConveyorBall? prev;
    ClipState? path;

    public uint index { get; private set; }

    /// <summary>There is one conveyor at a time.</summary>
    public static void Clear()
    {
        currIndex = 0;
        firstBall = null;
        ballQ.Clear();
    }

    public static void AddNewBall(bool isSpecial)
    {
        var last = ballQ.LastOrDefault();
        if ((last == null ? firstBall : last.Object.Copy(last.Object.Parent).Get<ConveyorBall>()) is not { } ball)
            return;
        ball.prev = last;
        ball.Object.Get<Sprite>()?.Image = isSpecial ? ball.specialBallSprite : ball.normalBallSprite;
        ballQ.Add(ball);
    }

    public static void DestroyFront()
    {
        if (ballQ.Count == 0)
            return;
        ballQ[0].Object.Destroy();
        ballQ.RemoveAt(0);
        if (ballQ.Count > 0)
            ballQ[0].prev = null;
    }

    protected override void OnCreated()
    {
        index = currIndex++;
        Object.Name = $"Ball{index}";
        if (Object.Get<ClipPlayer>() is not { } clips || clips.State(PATH) is not { } state)
            return;
        path = state;
        path.Speed = 0;
        reachExitTime = path.Clip.Length;
        clips.Play(PATH);
    }

    protected override void OnFrame()
    {
        var end = prev == null ? reachExitTime : prev.time - ballInterval;
        if (time >= end)
            return;
        time = Math.Min(time + Clock.Delta * animSpeed, end);
        path?.Time = time;
    }
}
