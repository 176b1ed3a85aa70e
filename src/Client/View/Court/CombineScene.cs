namespace ClientGame;

/// <summary>Asks for static batching of a court's scenery, which lies below its object.</summary>
public sealed class CombineScene : Component
{
    public bool isInit { get; private set; }

    protected override void OnStarted() => GameUtils.CombineScene(Object);
    protected override void OnFrame() => isInit = true;
}
