namespace Courtlark.Client;

/// <summary>Makes the bar of a loading screen as wide as the window needs.</summary>
public sealed class LoadBarAdaptive : Component
{
    const float WIDTH_FACTOR = 1.33f;

    /// <summary>Pixels; on higher screens the bar is scaled down.</summary>
    const float REFERENCE_HEIGHT = 554;

    protected override void OnCreated() =>
        Object.Need<Widget>().Width = (int)(Device.Width * WIDTH_FACTOR * Math.Min(1, REFERENCE_HEIGHT / Device.Height));
}
