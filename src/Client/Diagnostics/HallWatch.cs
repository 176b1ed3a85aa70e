namespace Courtlark.Client;

/// <summary>Watches the log for the first error, and shows it when the hall does not come. It needs no template, table or script, since any of them may be at fault.</summary>
public sealed class HallWatch : Component
{
    /// <summary>Seconds without a screen, while nothing loads.</summary>
    const float PATIENCE = 5;
    const int MARGIN = 40;

    volatile string? firstError, firstException;

    /// <summary>Negative: no hall is expected.</summary>
    float waited = -1;

    /// <summary>Null while all is well.</summary>
    public string? Failure => waited > PATIENCE ? firstException ?? firstError ?? "Nothing was logged." : null;

    static bool IsHallThere => Scenes.Active != GlobalConst.SCENE_STARTUP
        && UIManager.Instance?.m_uiRootBasePanel?.AllBelow<LuaComponent>().Exists(screen => screen.table != null) == true;

    public void ExpectHall() => waited = 0;

    protected override void OnCreated() => Log.Written += Note;

    protected override void OnDestroyed() => Log.Written -= Note;

    void Note(string text, string stack, LogKind kind)
    {
        if (kind == LogKind.Exception)
            firstException ??= text;
        else if (kind == LogKind.Error)
            firstError ??= text;
    }

    protected override void OnFrame()
    {
        if (waited >= 0 && !SceneManager.Instance.IsLoading)
            waited = IsHallThere || UILogin.Instance != null ? -1 : waited + Clock.RealDelta;
    }

    protected override void OnOverlay()
    {
        if (Failure is not { } failure)
            return;
        using var area = Overlay.Area(new(MARGIN, MARGIN, Device.Width - 2 * MARGIN, Device.Height - 2 * MARGIN), Color.Parse("#17132E"));
        Overlay.Label($"The hall cannot be built. Please close the game and install it again.\n\n{failure}", new(22, Width: Device.Width - 3 * MARGIN, Wrap: true));
    }
}
