namespace Courtlark.Client;

public sealed class UIManager
{
    public static UIManager? Instance => GameSystem.Instance.mClient?.mUIManager;

    public InterfaceRoot? m_uiRoot;
    public SceneObject? m_uiRootBasePanel;
    public EventCamera? m_uiCamera;

    public bool IsUIActived => false;

    public void CreateUIRoot(bool forceRecreate) { }
    public SceneObject? CreateUI(string path, SceneObject? parent = null, ResourceTag tag = ResourceTag.etDefault) => null;
    public void JumpToUI(string sceneName) { }
    public void BringPanelForward(SceneObject what) { }
    public void OnUpdate(float deltaTime) { }
    public void OnLevelWasLoaded(int index) { }
    public void RemoveAll() { }
    public void Destroy() { }
    public static void AdaptiveUI() { }
}
