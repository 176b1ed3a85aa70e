namespace Courtlark.Engine;

/// <summary>A page or a window that can be worked by keyboard and gamepad. Of all open frames, the topmost has the keys; see <see cref="Focus"/>.</summary>
public sealed class FocusFrame : Component
{
    const float FADE_SECONDS = 0.1f;

    /// <summary>In the order of opening.</summary>
    static readonly List<FocusFrame> open = [];

    /// <summary>Where the focus starts. Unset: on the first text field, else on the next step.</summary>
    [Setting] public SceneObject? First { get; set; }

    /// <summary>What the back key does while the frame shows no button for it.</summary>
    [Setting] public WithoutBack WithoutBack { get; set; }

    /// <summary>The focused object; kept while another frame lies above.</summary>
    public SceneObject? Current { get; set; }

    /// <summary>By the depth of their panels; of equals, the one that was opened last.</summary>
    public static FocusFrame? Topmost
    {
        get
        {
            FocusFrame? top = null;
            foreach (var frame in open)
                if (top is null || LevelOf(frame.Object).CompareTo(LevelOf(top.Object)) >= 0)
                    top = frame;
            return top;
        }
    }

    /// <summary>Takes a screen away: it accepts no more input, fades and is destroyed.</summary>
    public static void Close(SceneObject screen)
    {
        foreach (var frame in screen.AllBelow<FocusFrame>(true))
            frame.Enabled = false;
        foreach (var box in screen.AllBelow<HitBox>(true))
            box.Enabled = false;
        if (!screen.ActiveInScene)
        {
            screen.Destroy();
            return;
        }
        var fade = screen.GetOrAdd<AlphaTween>();
        (fade.Delay, fade.Finished) = (0, screen.Destroy);
        AlphaTween.Start(screen, FADE_SECONDS, 0);
    }

    /// <summary>What can be pressed in it, in the order of the tree.</summary>
    internal List<SceneObject> Targets() => [.. Object.AllBelow<HitBox>().Select(box => box.Object).Where(Offers)];

    internal bool Offers(SceneObject? target) =>
        target != null && target.Get<HitBox>() is { Running: true } && target.GetAbove<FocusFrame>() == this && TakesClicks(target);

    /// <summary>A mask that keeps fingers from a place of the frame keeps the keys from it too.</summary>
    internal bool IsCoveredAt(SceneObject place)
    {
        if (EventCamera.Current is not { Running: true, Camera: { } camera } events)
            return true;
        var view = camera.WorldToView(place.Position);
        return events.Hit(new(view.X * camera.PixelWidth, view.Y * camera.PixelHeight)) is { } hit
            && hit.Object.GetAbove<FocusFrame>() != this && LevelOf(hit.Object).CompareTo(LevelOf(place)) > 0;
    }

    internal override void JoinArea() => open.Add(this);
    internal override void LeaveArea() => open.Remove(this);

    static (int SortingOrder, int Depth) LevelOf(SceneObject at) => at.GetAbove<Panel>() is { } panel ? (panel.SortingOrder, panel.Depth) : default;

    internal static bool TakesClicks(SceneObject target) => target.Get<Button>() is { } button ? button.Running
        : target.Get<Toggle>() is { Running: true } || target.Get<TextInput>() is { Running: true } || target.Get<PointerEvents>() is { Click: not null };
}

public enum WithoutBack
{
    /// <summary>Ignores the key: the player has to decide or to wait.</summary>
    Stays,

    /// <summary>Presses the next step, as for a message with one answer.</summary>
    GoesOn,

    /// <summary>Leaves the key to the game: there is nothing to close.</summary>
    PassesKey,
}
