using System.Text.RegularExpressions;

namespace Courtlark.Client;

/// <summary>Frame pacing and the quality level, from the player's choice and the device.</summary>
public static partial class QualityManager
{
    // Megabytes.
    public const int HIGH_MEMORY_ANDROID_TAG = 1400, HIGH_MEMORY_IOS_TAG = 1000, LOW_MEMORY_ANDROID_TAG = 1000, LOW_MEMORY_IOS_TAG = 512, LOW_GPU_TAG = 100;
    public const int OPEN_VSYNC_COUNT = 0;

    /// <summary>Without a choice, every second picture of the display.</summary>
    const int USUAL_VSYNC = 2;

    static readonly string[] oldAppleModels = ["iPhone1,", "iPhone2,", "iPhone3,", "iPhone4,", "iPod2,", "iPod3,", "iPod4,", "iPod5,", "iPad1,"];

    [GeneratedRegex("[0-9]+")]
    private static partial Regex Digits { get; }

    /// <summary>Whether the display sets the pace: the table has one number for x86 processors, and one for all others.</summary>
    public static void SetSyncInfo()
    {
        var numbers = GameSystem.Instance.CommonConfig.GetString("gVSyncContPlatInfo").Split(',');
        GameSystem.Instance.openVSyncCount = int.TryParse(numbers.ElementAtOrDefault(IsSimulator() ? 0 : 1), out var number) ? number : 0;
    }

    /// <summary>An x86 processor, which on a phone means an emulator.</summary>
    public static bool IsSimulator() =>
        Device.Processor.Contains("intel", StringComparison.OrdinalIgnoreCase) || Device.Processor.Contains("amd", StringComparison.OrdinalIgnoreCase);

    /// <summary>Applies the player's choice, and the quality level of the device.</summary>
    public static void FPS()
    {
        var system = GameSystem.Instance;
        if (system.openVSyncCount == 1)
            App.VSync = system.vSyncCount == 0 ? USUAL_VSYNC : system.vSyncCount;
        else
            SetFrameRate(system.vSyncCount);
        var isLow = OperatingSystem.IsAndroid() ? IsLowAndroid(Device.MemoryMb, Device.Graphics, Device.GraphicsMb)
            : OperatingSystem.IsIOS() && IsLowIOS(Device.MemoryMb, Device.Model);
        App.Quality = isLow ? 0 : 1;
        Log.Warning($"[COMMON] QualityLevel={(isLow ? "LOW" : "HIGH")}");
    }

    /// <summary>1: 30 frames a second, 2: 60, 3: 120; any other value keeps the current rate.</summary>
    public static void SetFrameRate(int choice) => App.FramesPerSecond = choice switch { 1 => 30, 2 => 60, 3 => 120, _ => App.FramesPerSecond };

    /// <summary>A size of 0 is unknown, not small.</summary>
    internal static bool IsLowAndroid(int memory, string graphics, int graphicsMemory) =>
        memory is > 0 and <= LOW_MEMORY_ANDROID_TAG || GetIntFromString(graphics, 0) switch
        {
            >= 0 and var model when graphics.Contains("Adreno") => model < 320,
            >= 0 and var model when graphics.Contains("PowerVR SGX") => model <= 540,
            >= 0 and var model when graphics.Contains("Mali") => model is 200 or 300,
            _ => graphicsMemory is > 0 and <= LOW_GPU_TAG,
        };

    internal static bool IsLowIOS(int memory, string model) => memory is > 0 and <= LOW_MEMORY_IOS_TAG || oldAppleModels.Any(model.Contains);

    /// <summary>The run of digits with that index, counted from 0; -1 when there are fewer.</summary>
    public static int GetIntFromString(string str, int index) => int.TryParse(Digits.Matches(str).ElementAtOrDefault(index)?.Value, out var number) ? number : -1;
}
