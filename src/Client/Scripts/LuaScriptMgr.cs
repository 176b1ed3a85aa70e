namespace Courtlark.Client;

/// <summary>The host of the scripts.</summary>
public sealed class LuaScriptMgr
{
    public static LuaScriptMgr? Instance { get; private set; }
    public static Bundle? luaBundle;

    public LuaScriptMgr() => Instance = this;

    public void Start() { }

    /// <summary>The same as <see cref="Start"/>, over several frames.</summary>
    public IEnumerator<Wait> Start2()
    {
        yield break;
    }

    public object?[] DoString(string chunk) => [];
    public object?[] DoFile(string name) => [];
    public LuaFunction? GetLuaFunction(string name) => null;
    public LuaTable? GetLuaTable(string name) => null;

    public object?[]? CallLuaFunction(string name, params object?[] args)
    {
        if (name == "jumpToUI" && UIManager.Instance is { } screens)
        {
            if (screens.UIList.TryPop(out var layer))
                layer.Destroy();
            screens.CreateUI((string)args[0]!);
        }
        return null;
    }

    public void Update() { }
    public void OnLevelLoaded(int index) { }
    public void LuaGC(params string[] words) { }
    public void Destroy() => Instance = null;
}
