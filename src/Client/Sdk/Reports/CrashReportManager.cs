namespace Courtlark.Client;

/// <summary>On iOS, reports the crashes of earlier runs, which the system has stored, as logged exceptions; elsewhere it removes itself.</summary>
public sealed class CrashReportManager : Component
{
    static readonly NativeObject store = new("CrashReport");

    protected override void OnCreated()
    {
        if (OperatingSystem.IsIOS())
            (Object.SurvivesScenes, Object.Tag) = (true, "CrossScene");
        else
            Object.Destroy();
    }

    protected override void OnFrame() => Drain();

    internal static void Drain()
    {
        if (store.Call<(string Text, DateTime Time)[]>("reports") is not { Length: > 0 } reports)
            return;
        foreach (var (text, time) in reports)
            Log.Exception(new Exception($"Ios CrashReport reson:{text},time:{time:d},systeminfo:{Environment.MachineName},{Device.Model}"));
        store.Call("RemoveAll");
    }
}
