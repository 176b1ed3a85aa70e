namespace Courtlark.Client;

public sealed class GuideSystem : Singleton<GuideSystem>
{
    /// <summary>None while nothing is taught.</summary>
    public object? curModule;

    public void Init() { }
    public void ModuleClear() => curModule = null;
    public void ReqBeginGuide(string uiName) { } // TODO
    public void BeginPractiseGuide() { } // TODO
    public void Update() { }
    public void OnLevelWasLoaded(int index) { }

    // TODO
    public object? curStep;
    public void BeginGuideHandler(Pack pack) { }
    public void EndGuideHandler(Pack pack) { }
}
