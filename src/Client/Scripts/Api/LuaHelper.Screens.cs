using System.Runtime.CompilerServices;

namespace Courtlark.Client;

/// <summary>Turns script functions into callbacks, and finds components by the names of their classes.</summary>
public static partial class LuaHelper
{
    static readonly ConditionalWeakTable<Delegate, Delegate> guarded = [];

    /// <summary>For a click on a button.</summary>
    public static Action? Callback(Action? func) => Given(func, "LuaHelper.Callback got a null func!");

    public static Action? Action(Action? func) => Given(func, "LuaHelper.Action got null func!");
    public static Action? GetEventDelegate(Action? func) => Given(func, "LuaHelper.GetEventDelegate got null func!");

    /// <summary>For presses. An error in the script is logged and the other listeners are still called, as for clicks and ended drags.</summary>
    public static Action<SceneObject, bool>? BoolDelegate(Action<SceneObject, bool>? func) =>
        Given(func, "LuaHelper.BoolDelegate got null func!", func => (what, down) => Try(() => func(what, down)));

    public static Action<SceneObject>? VoidDelegate(Action<SceneObject>? func) =>
        Given(func, "LuaHelper.VoidDelegate got null func!", func => what => Try(() => func(what)));

    public static Action? OnDragFinishedDelegate(Action? func) => Given(func, "LuaHelper.OnDragFinishedDelegate got null func!", func => () => Try(func));
    public static Action<SceneObject, Vector2>? VectorDelegate(Action<SceneObject, Vector2>? func) => Given(func, "LuaHelper.VectorDelegate got null func!");

    /// <summary>For the order of a grid.</summary>
    public static Comparison<SceneObject>? BetterListCB(Comparison<SceneObject>? func) => Given(func, "LuaHelper.BetterListCB got null func!");

    public static Type? GetType(string? className) => ClientClasses.Find(className);

    public static Component? GetComponent(SceneObject? what, string className) =>
        what != null && GetType(className) is { } type ? what.Components.FirstOrDefault(type.IsInstanceOfType) : null;

    /// <summary>On the object or the first below it.</summary>
    public static Component? GetComponentInChildren(SceneObject? what, string className) => GetComponentsInChildren(what, className)?.FirstOrDefault();

    public static Component[]? GetComponentsInChildren(SceneObject? what, string className) =>
        what != null && GetType(className) is { } type ? [.. what.AllBelow<Component>().Where(type.IsInstanceOfType)] : null;

    public static SceneObject[] GetAllChild(SceneObject what) => [.. what.Children];

    public static void Add3DTouchAction(SceneObject what, Action action) => what.Add<UI3DTouchTool>().On3DTouch = action;

    public static void SetClickOKCallback(SceneObject what, Action action)
    {
        what.Get<UIQualifyingResultPanel>()?.ClickOkCallBack = action;
        what.Get<UIQualifyingNewerNewReason>()?.ClickOkCallBack = action;
    }

    /// <summary>Tells the player of an appointment that has ended.</summary>
    public static void AppointMatchOverTips()
    {
        if (AppointMsgHandle.Instance.overMatchMsgQueue.TryDequeue(out var users))
            AppointMsgHandle.Instance.AppointorOverMatchTips(users, AppointmentOperationType.AOT_OVER_APPOINTMENT);
    }

    /// <summary>One function gives one callback, so that a script can take back what it has added.</summary>
    static T? Given<T>(T? func, string missing, Func<T, T>? guard = null) where T : Delegate
    {
        if (func == null)
            Log.Error(missing);
        return func == null || guard == null ? func : (T)guarded.GetValue(func, _ => guard(func));
    }

    static void Try(Action call)
    {
        try
        {
            call();
        }
        catch (Exception error)
        {
            EngineFramework.HandleException(error);
        }
    }
}
