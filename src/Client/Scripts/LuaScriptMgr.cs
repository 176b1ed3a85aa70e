using System.Text;
using Lua.Standard;

namespace Courtlark.Client;

/// <summary>
/// Runs the scripts of the hall. They live in one interpreter on the main thread; what they may ask of the client,
/// they fetch by name with "import".
/// </summary>
public sealed partial class LuaScriptMgr
{
    /// <summary>The scripts' own functions that take their vectors and colours apart and make them.</summary>
    static readonly string[] valueFunctions =
    [
        "Vector3.Get", "Vector2.Get", "Vector4.Get", "Quaternion.Get", "Color.Get", "Ray.Get", "Bounds.Get",
        "Vector3.New", "Vector2.New", "Vector4.New", "Quaternion.New", "Raycast.New", "Color.New", "Ray.New", "Touch.New", "Bounds.New",
    ];

    internal readonly Lua.LuaState lua = Lua.LuaState.Create();
    internal readonly LuaBorder border;
    readonly Dictionary<string, object?[]> fileList = [];
    readonly Dictionary<string, LuaBase> dict = [];
    LuaFunction? updateFunc, lateUpdateFunc, fixedUpdateFunc, levelLoaded;

    public static LuaScriptMgr? Instance { get; private set; }

    /// <summary>The scripts, when the build takes its assets from bundles.</summary>
    public static Bundle? luaBundle;

    public LuaScriptMgr()
    {
        border = new(this);
        Instance = this;
        lua.OpenStandardLibraries();
        OpenClient();
    }

    /// <summary>What this interpreter lacks of Lua 5.1, and the ways into the client.</summary>
    void OpenClient()
    {
        using var prelude = typeof(LuaScriptMgr).Assembly.GetManifestResourceStream("Prelude.lua")!;
        Call(Run(new StreamReader(prelude).ReadToEnd(), "@Prelude.lua")[0],
        [
            new Func<string, string>(Read),
            new Action<string>(Log.Info),
            new Func<string, object?>(name => ClientClasses.Find(name) is { } type ? border.ClassOf(type).Table : null),
        ]);
        lua.LoadedModules["pb"] = lua.LoadedModules["protobuf.c"] = ScriptMessages.Open(this);
    }

    /// <summary>Everything in one go.</summary>
    public void Start()
    {
        DoFile("System/Global.lua");
        Boot(synchronous: true);
    }

    /// <summary>The same over several frames.</summary>
    public IEnumerator<Wait> Start2()
    {
        yield return Wait.Frame;
        DoFile("System/Global.lua");
        yield return Wait.Frame;
        Boot(synchronous: false);
    }

    void Boot(bool synchronous)
    {
        InitLayers();
        foreach (var name in valueFunctions)
            if (GetLuaFunction(name) is { } function)
                border.Use(name, function);
        DoFile("System/Main.lua");
        if (synchronous)
            DoFile("System/joycfg.lua");
        updateFunc = GetLuaFunction("Update");
        lateUpdateFunc = GetLuaFunction("LateUpdate");
        fixedUpdateFunc = GetLuaFunction("FixedUpdate");
        levelLoaded = GetLuaFunction("OnLevelWasLoaded");
        CallLuaFunction("Main");
    }

    void InitLayers()
    {
        const int LAYERS = 32;
        if (GetLuaTable("Layer") is not { } table)
            return;
        for (var i = 0; i < LAYERS; i++)
            if (Layers.Name(i) is { Length: > 0 } name)
                table[name] = i;
        table.Release();
    }

    /// <summary>The text of a script: "System/Main.lua" is the asset System_Main.lua.</summary>
    public static byte[] Loader(string name)
    {
        var key = name.Replace('/', '_');
        var asset = luaBundle != null ? luaBundle.Load<TextAsset>(key) : ResourceLoadManager.Instance.GetLuaResource(key);
        return asset?.Bytes ?? throw new FileNotFoundException($"Loader file failed: {key}.txt");
    }

    static string Read(string name)
    {
        var bytes = Loader(name).AsSpan();
        return Encoding.UTF8.GetString(bytes.StartsWith(Encoding.UTF8.Preamble) ? bytes[Encoding.UTF8.Preamble.Length..] : bytes);
    }

    public void LateUpate() => lateUpdateFunc?.Call();

    public void FixedUpdate() => fixedUpdateFunc?.Call(Clock.FixedDelta);

    public void OnLevelLoaded(int index) => levelLoaded?.Call(index);

    public void LuaGC(params string[] words) => GC.Collect();

    public void Destroy()
    {
        Instance = null;
        dict.Clear();
        fileList.Clear();
        lua.Dispose();
        Log.Info("Lua module destroy");
        LuaHelper.ClearAllDelegationProxy();
        luaBundle?.Close(destroyLoaded: true);
        luaBundle = null;
    }
}
