namespace Courtlark.Client;

/// <summary>What scripts call to open, find and close screens.</summary>
public static class LuaUIManager
{
    static UIManager Screens => UIManager.Instance!;

    public static SceneObject? RootBasePanel => Screens.m_uiRootBasePanel;
    public static EventCamera? Camera => Screens.m_uiCamera;
    public static float AvgFPS => Screens.AvgFPS;

    public static bool ShowTeamUpgrade2
    {
        get => Screens.showTeamUpgrade2;
        set => Screens.showTeamUpgrade2 = value;
    }

    public static void BringPanelForward(SceneObject what) => Screens.BringPanelForward(what);
    public static void CreateUIRoot(bool force) => Screens.CreateUIRoot(force);
    public static void JumpToUI(string sceneName) => Screens.JumpToUI(sceneName);
    public static void NormalizePanelDepths() => Screens.NormalizePanelDepths();
    public static void DestroyBasePanelObjects() => UIManager.Instance?.DestroyBasePanelObjects();
    public static void ClearPopups() => UIManager.Instance?.ClearPopups();
}
