namespace Courtlark.Client;

/// <summary>A code-driven screen with a roll-in and a roll-out animation.</summary>
public class UIForm : Component
{
    public enum ShowHideDirection
    {
        none,
        left,
        right,
    }

    /// <summary>Seconds that rolling out takes at most.</summary>
    const float ROLL_OUT = 1;

    public Action? onShow;
    bool mShow;

    protected virtual void _OnAwake() { }
    protected virtual void _OnShow() { }
    protected virtual void _OnHide() { }

    protected override void OnCreated() => _OnAwake();

    public void DoShowUI(ShowHideDirection direction)
    {
        if (mShow)
            return;
        mShow = true;
        StopRoutines();
        Object.Active = true;
        foreach (var child in Object.Children)
            child.Active = true;
        Object.GetOrAdd<UIManagedPanel>();
        DepthOrder.BringForward(Object);
        Roll("In", direction);
        _OnShow();
        onShow?.Invoke();
    }

    public void DoHideUI(ShowHideDirection direction)
    {
        if (!mShow)
            return;
        mShow = false;
        if (direction != ShowHideDirection.none && Object.Get<ClipPlayer>() is { Enabled: true })
            Run(RollOut(direction));
        else
            Object.Active = false;
        _OnHide();
    }

    IEnumerator<Wait> RollOut(ShowHideDirection direction)
    {
        Roll("Out", direction);
        // Real time, so that a form also closes over a paused match.
        yield return Wait.RealSeconds(ROLL_OUT);
        Object.Active = false;
    }

    void Roll(string way, ShowHideDirection direction)
    {
        if (Object.Get<ClipPlayer>() is not { Enabled: true } player)
            return;
        player.Stop();
        if (direction == ShowHideDirection.none)
            return;
        var name = $"UIRoll{way}{(direction == ShowHideDirection.right ? 'R' : 'L')}";
        if (player.State(name) == null && Assets.Load<Clip>($"UI/{name}") is { } clip)
            player.Add(clip, name);
        player.Play(name);
    }
}
