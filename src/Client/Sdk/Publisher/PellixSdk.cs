/*
 * Forwards the game's start, sign-in and pauses to the Java class set in JavaClass, through one
 * shared instance. Calls that need the activity go through CallWithActivity, which fetches it and
 * puts it first; the others go straight to Call.
 */
namespace Tovik;

/// <summary>Tells the publisher's launcher of the game's start, sign-in and pauses. Does nothing until a build that ships the launcher binds its class.</summary>
public sealed class PellixSdk
{
    static readonly PellixSdk sInstance = new();

    NativeObject? playerActivityContext;

    public NativeObject? JavaClass { get; set; }

    public static PellixSdk getInstance() => sInstance;

    public void init() => CallWithActivity("init");
    public void start(int x, int y) => Call("start", x, y);
    public void start(int x, int y, int size) => Call("start", x, y, size);
    public void stop() => Call("stop");
    public void onLogin() => Call("onLogin");
    public void onLogout() => Call("onLogout");
    public void onEnterBackground() => CallWithActivity("onEnterBackground");
    public void onEnterForeground() => CallWithActivity("onEnterForeground");

    /// <summary>
    /// The activity is kept once it is found. While the native side is unavailable the field stays
    /// null, so the next call tries again.
    /// </summary>
    public NativeObject? getActivityContext()
    {
        if ((playerActivityContext ??= NativeSide.Current.IsAvailable ? NativeObject.Activity : null) == null)
            Log.Info("get context failed");
        return playerActivityContext;
    }

    void CallWithActivity(string method)
    {
        // Checked here as well as in Call, so that without the launcher no activity is looked up
        // and no failure logged.
        if (JavaClass == null)
            return;
        if (getActivityContext() is { } activity)
            Call(method, activity);
        else
            Log.Info($"{method} failed as cannot get context.");
    }

    void Call(string method, params object?[] arguments)
    {
        if (JavaClass == null)
            return;
        // A begin line in the log without its end line points to a native call that did not return
        // normally.
        Log.Info($"PellixSdk.{method} begin call");
        JavaClass.Call(method, arguments);
        Log.Info($"PellixSdk.{method} end call");
    }
}
