namespace Courtlark.Client;

public sealed class TurnController : Singleton<TurnController>
{
    public enum PlayMode
    {
        Normal,
        Replay,
        FastReplay,
        Watch,
    }

    public GameMatch? match { get; set; }
    public PlayMode playMode { get; set; }

    public void Update(float deltaTime) { }
    public void Reset() => match = null;
}
