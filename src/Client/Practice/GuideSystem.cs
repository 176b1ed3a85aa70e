namespace Courtlark.Client;

public sealed class GuideSystem : Singleton<GuideSystem>
{
    public void Update() { }
    public void OnLevelWasLoaded(int index) { }
}
