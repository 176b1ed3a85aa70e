namespace Courtlark.Client;

/// <summary>Seconds that a staged moment lasts.</summary>
public sealed class UTrack : Component
{
    [Setting] public float time;

    /// <summary>Takes the last picture of the show.</summary>
    [Setting] public Camera? ScreenShotCam;
}
