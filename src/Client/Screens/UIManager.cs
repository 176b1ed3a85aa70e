namespace Courtlark.Client;

public enum UILayers
{
    Login,
    LoginLoading,
    Hall,
}

public sealed class UIManager
{
    public static UIManager? Instance => GameSystem.Instance.mClient?.mUIManager;

    public InterfaceRoot? m_uiRoot;
    public SceneObject? m_uiRootBasePanel;
    public EventCamera? m_uiCamera;
    SceneObject? layer;

    public bool IsUIActived => false;

    public void CreateUIRoot(bool forceRecreate)
    {
        if (m_uiRoot != null)
            return;
        var root = Scenes.FindTagged("UIRoot") ?? ResourceLoadManager.Instance.LoadPrefab("Prefab/GUI/UIRoot")!.Copy();
        root.SurvivesScenes = true;
        m_uiRoot = root.GetOrAdd<InterfaceRoot>();
        m_uiCamera = root.GetBelow<EventCamera>();
        m_uiRootBasePanel = GameUtils.FindChildRecursive(root, "BasePanel");
    }

    public SceneObject? CreateUI(string path, SceneObject? parent = null, ResourceTag tag = ResourceTag.etDefault)
    {
        CreateUIRoot(false);
        var screen = ResourceLoadManager.Instance.LoadPrefab(path.Contains("Prefab/GUI/") ? path : $"Prefab/GUI/{path}", tag)?.Copy(parent ?? m_uiRootBasePanel);
        if (screen == null)
            Log.Info($"create ui 【{path}】 faild!");
        return screen;
    }

    public SceneObject? ShowUI(UILayers which)
    {
        if (layer != null)
            layer.Destroy();
        var client = GameSystem.Instance.mClient!;
        if (which != UILayers.LoginLoading)
            return layer = null;
        layer = CreateUI("UILoading", null, ResourceTag.etUILoadingControl);
        client.curClientState = Client.State.loginLoading;
        GameSystemSateManager.GameState = GameSystemSateManager.GameSystemSate.GAME_STATE_LOAD_CONFIG;
        return layer;
    }

    /// <summary>Stands in for the scripts that show screens.</summary>
    public void ShowUI(string name)
    {
        if (layer != null)
            layer.Destroy();
        layer = CreateUI(name);
    }

    public void JumpToUI(string sceneName) { }
    public void BringPanelForward(SceneObject what) => Ui.BringForward(what);
    public void OnUpdate(float deltaTime) { }
    public void OnLevelWasLoaded(int index) { }
    public void RemoveAll() { }
    public void Destroy() { }
    public static void AdaptiveUI() { }
}
