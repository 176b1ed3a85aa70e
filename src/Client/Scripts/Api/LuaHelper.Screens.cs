namespace Courtlark.Client;

/// <summary>Callbacks made of script functions, and components found by the names of their classes.</summary>
public static partial class LuaHelper
{
    /// <summary>For a click on a button.</summary>
    public static Action? Callback(LuaFunction? func) => Make<Action>(func, "LuaHelper.Callback got a null func!", func => () => func.Call());

    public static Action? Action(LuaFunction? func) => Make<Action>(func, "LuaHelper.Action got null func!", func => () => func.Call());

    public static Action? GetEventDelegate(LuaFunction? func) =>
        Make(func, "LuaHelper.GetEventDelegate got null func!", func => Callback(func)!);

    /// <summary>For presses. What the script does wrong is logged, and the others still hear of it; so it is with clicks and ended drags.</summary>
    public static Action<SceneObject, bool>? BoolDelegate(LuaFunction? func) =>
        Make<Action<SceneObject, bool>>(func, "LuaHelper.BoolDelegate got null func!", func => (what, down) => Try(func, what, down));

    public static Action<SceneObject>? VoidDelegate(LuaFunction? func) =>
        Make<Action<SceneObject>>(func, "LuaHelper.VoidDelegate got null func!", func => what => Try(func, what));

    public static Action? OnDragFinishedDelegate(LuaFunction? func) =>
        Make<Action>(func, "LuaHelper.OnDragFinishedDelegate got null func!", func => () => Try(func));

    public static Action<SceneObject, Vector2>? VectorDelegate(LuaFunction? func) =>
        Make<Action<SceneObject, Vector2>>(func, "LuaHelper.VectorDelegate got null func!", func => (what, way) => func.Call(what, way));

    /// <summary>For the order of a grid.</summary>
    public static Comparison<SceneObject>? BetterListCB(LuaFunction? func) =>
        Make<Comparison<SceneObject>>(func, "LuaHelper.BetterListCB got null func!", func => (a, b) => (int)(double)func.Call(a, b)[0]!);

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

    static T? Make<T>(LuaFunction? func, string missing, Func<LuaFunction, T> make) where T : Delegate
    {
        if (func != null)
            return make(func);
        Log.Error(missing);
        return null;
    }

    static void Try(LuaFunction func, params object?[] args)
    {
        try
        {
            func.Call(args);
        }
        catch (Exception error)
        {
            EngineFramework.HandleException(error);
        }
    }
}
