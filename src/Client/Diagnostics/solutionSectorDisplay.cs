namespace Courtlark.Client;

/// <summary>A panel for developers who tune the shot simulation without recording.</summary>
public sealed class solutionSectorDisplay() : ShotTuningPanel(gravity: 1)
{
    private protected override Color TextColor => updateColor ? color : Color.White;

    protected override void OnFrame()
    {
        PushFlight();
        PushOutcome(withFallInCount: success);
        FindSector();
    }
}
