namespace ClientGame;

/// <summary>For developers: switches parts of a running match off, to see what they cost. Both mouse buttons together open it, or three fingers.</summary>
public sealed class TestScene : Component
{
    const int WIN_WIDTH = 200;

    /// <summary>Room for the title and five buttons: a window of the overlay does not grow with its content.</summary>
    const int WIN_HEIGHT = 160;
    const int FINGERS = 3;

    /// <summary>Seconds between two gestures.</summary>
    const float PATIENCE = 1;

    bool m_IsShowUI;
    bool m_IsShowNpc = true;
    bool m_IsShowPlayer = true;
    bool m_IsShowNpcShadow = true;
    bool m_IsShowRuntimeShadow;
    bool m_IsShowLight = true;
    float CoolDown_;

    static MatchView? View => GameSystem.Instance.mClient?.mCurMatchView;

    protected override void OnFrame()
    {
        var isGesture = Input.Held(Key.Mouse0) && Input.Held(Key.Mouse1) || Input.Touches.Count >= FINGERS;
        if (!isGesture || Clock.RealNow - CoolDown_ <= PATIENCE)
            return;
        m_IsShowUI = !m_IsShowUI;
        CoolDown_ = Clock.RealNow;
    }

    protected override void OnOverlay()
    {
        if (m_IsShowUI)
            Overlay.Window(0, new((Device.Width - WIN_WIDTH) / 2, 0, WIN_WIDTH, WIN_HEIGHT), "TestScene", DrawButtons);
    }

    void DrawButtons()
    {
        if (Overlay.Button($"{m_IsShowNpc}观众") && View?.sceneView is { } audience)
            audience.ShowAudiences(m_IsShowNpc = !m_IsShowNpc);
        if (Overlay.Button($"{m_IsShowPlayer}玩家") && View is { } players)
            players.ShowPlayers(m_IsShowPlayer = !m_IsShowPlayer);
        if (Overlay.Button($"{m_IsShowNpcShadow}观众影子") && View?.sceneView is { } shadows)
            shadows.ShowAudiencesShadows(m_IsShowNpcShadow = !m_IsShowNpcShadow);
        if (Overlay.Button($"{m_IsShowRuntimeShadow}实际影子"))
            ShowRuntimeShadow(m_IsShowRuntimeShadow = !m_IsShowRuntimeShadow);
        if (Overlay.Button($"{m_IsShowLight}灯光"))
            ShowLight(m_IsShowLight = !m_IsShowLight);
    }

    public static void ShowRuntimeShadow(bool show)
    {
        foreach (var light in Scenes.All<Light>())
            light.Shadows = show;
    }

    public static void ShowLight(bool show)
    {
        foreach (var light in Scenes.All<Light>())
            light.Enabled = show;
    }
}
