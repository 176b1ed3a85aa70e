namespace Courtlark.Engine;

/// <summary>Scales the widgets below it down on a window that is narrower than what they were laid out for.</summary>
public sealed class FitScreen : Component
{
    /// <summary>In units of the interface.</summary>
    [Setting] public float Width { get; set; } = 1280;

    protected override void OnLateFrame()
    {
        if (Object.GetAbove<InterfaceRoot>() is not { } root)
            return;
        // A screen inside another one is scaled with that.
        var scale = Object.Parent?.GetAbove<FitScreen>() is null ? MathF.Min(root.Screen.Width / Width, 1) : 1;
        if (Object.Scale.X != scale)
            Object.Scale = new(scale);
    }
}
