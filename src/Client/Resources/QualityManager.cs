namespace Courtlark.Client;

public static class QualityManager
{
    public static void SetSyncInfo() { }

    /// <summary>Applies the player's choice of frames in a second.</summary>
    public static void FPS() => SetFrameRate(GameSystem.Instance.vSyncCount);

    /// <summary>1: 30 frames in a second, 2: 60, 3: 120; anything else leaves what is.</summary>
    public static void SetFrameRate(int choice) => App.FramesPerSecond = choice switch { 1 => 30, 2 => 60, 3 => 120, _ => App.FramesPerSecond };
}
