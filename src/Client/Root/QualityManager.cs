namespace Courtlark.Client;

/// <summary>How many frames there are in a second.</summary>
public static class QualityManager
{
    /// <summary>Without a choice, every second picture of the display.</summary>
    const int USUAL_VSYNC = 2;

    /// <summary>Whether the display sets the pace: the table has one number for emulated devices, and one for all others.</summary>
    public static void SetSyncInfo()
    {
        var numbers = GameSystem.Instance.CommonConfig.GetString("gVSyncContPlatInfo").Split(',');
        GameSystem.Instance.openVSyncCount = TableCell.Int(numbers.ElementAtOrDefault(1) ?? "");
    }

    /// <summary>Applies the player's choice.</summary>
    public static void FPS()
    {
        var system = GameSystem.Instance;
        if (system.openVSyncCount == 1)
            App.VSync = system.vSyncCount == 0 ? USUAL_VSYNC : system.vSyncCount;
        else
            SetFrameRate(system.vSyncCount);
    }

    /// <summary>1: 30 frames in a second, 2: 60, 3: 120; anything else leaves what is.</summary>
    public static void SetFrameRate(int choice) => App.FramesPerSecond = choice switch { 1 => 30, 2 => 60, 3 => 120, _ => App.FramesPerSecond };
}
