using System.Globalization;

namespace Courtlark.Client;

/// <summary>
/// Binds a screen to the script that runs it. The script returns a class table; each screen gets a table of its own on top of it,
/// and the functions of that name are called when the screen is created, shown, hidden and so on.
/// </summary>
public sealed class LuaComponent : Component
{
    /// <summary>A value that the template gives the script.</summary>
    public sealed record Param(string name, string value);

    sealed record ScriptInfo(string scriptName, LuaTable metaTable)
    {
        public readonly LuaFunction? funcAwake = metaTable["Awake"] as LuaFunction;
        public readonly LuaFunction? funcStart = metaTable["Start"] as LuaFunction;
        public readonly LuaFunction? funcUpdate = metaTable["Update"] as LuaFunction;
        public readonly LuaFunction? funcFixedUpdate = metaTable["FixedUpdate"] as LuaFunction;
        public readonly LuaFunction? funcOnDestroy = metaTable["OnDestroy"] as LuaFunction;
        public readonly LuaFunction? funcOnClose = metaTable["OnClose"] as LuaFunction;
        public readonly LuaFunction? funcOnEnable = metaTable["OnEnable"] as LuaFunction;
        public readonly LuaFunction? funcOnDisable = metaTable["OnDisable"] as LuaFunction;
    }

    static readonly Dictionary<string, ScriptInfo> scriptInfos = [];

    static readonly Lua.LuaFunction funcAnimClose = ScriptFunction.OfMany(nameof(AnimClose), args =>
    {
        AnimClose(LuaScriptMgr.Instance!.border.ToClient(args) is [LuaTable instance, ..] ? instance : throw new ArgumentException("AnimClose takes the screen's table"));
        return [];
    });

    /// <summary>Below the scripts' folder "Custom".</summary>
    [Setting] public string scriptFile = "";
    public Param[] parameters = [];
    public LuaTable? table;

    /// <summary>The template that this screen is a copy of.</summary>
    public string? m_ResPath;
    ScriptInfo? info;

    /// <summary>"name:value" each.</summary>
    [Setting]
    string[] Parameters
    {
        get => Array.ConvertAll(parameters, parameter => $"{parameter.name}:{parameter.value}");
        set => parameters = Array.ConvertAll(value, text => text.Split(':', 2) is [var name, var rest] ? new Param(name, rest) : new Param(text, ""));
    }

    /// <summary>Scripts are read anew from now on.</summary>
    public static void clearCache() => scriptInfos.Clear();

    public static LuaTable CreateInstanceTable() => LuaTool.CreateLuaTable();

    /// <summary>For scripts: plays the closing clip of their screen.</summary>
    public static void AnimClose(LuaTable instance) => Play(instance["gameObject"] as SceneObject, "_Die");

    public void SetResPath(string path) => m_ResPath = path;

    public void OnClose() => info?.funcOnClose?.Call(table);

    public void OnFinish() => CommonFunction.SetAnimatorShade(false);

    /// <summary>These do nothing; scripts call them.</summary>
    public void AddClick(params object?[] ignored) { }
    public void RemoveClick(params object?[] ignored) { }
    public void ClearClick() { }

    /// <summary>For scripts that set <see cref="scriptFile"/> themselves: makes the instance table and calls the script's "Awake".</summary>
    public void Awake() => OnCreated();

    /// <summary>For scripts: calls the script's "OnDestroy" and lets go of the instance table.</summary>
    public void OnDestroy() => OnDestroyed();

    protected override void OnCreated()
    {
        if (scriptFile != "" && !scriptFile.EndsWith(".lua", StringComparison.Ordinal))
            scriptFile += ".lua";
        if (!scriptInfos.TryGetValue(scriptFile, out info) && ReadScript() is { } read)
            scriptInfos.Add(scriptFile, info = read);
        if (info == null)
            return;
        table = CreateInstanceTable();
        table.SetMetaTable(info.metaTable);
        table["transform"] = Object;
        table["gameObject"] = Object;
        table["luaComponent"] = this;
        foreach (var (name, value) in parameters)
            table[name] = double.TryParse(value, CultureInfo.InvariantCulture, out var number) ? number
                : bool.TryParse(value, out var truth) ? truth
                : value;
        info.funcAwake?.Call(table);
    }

    ScriptInfo? ReadScript()
    {
        LuaTable? script = null;
        try
        {
            script = LuaScriptMgr.Instance?.DoFile($"Custom/{scriptFile}").FirstOrDefault() as LuaTable;
        }
        catch (LuaException error)
        {
            Log.Error($"{error.Message} File:  GameObject: {Object.Name}");
        }
        if (script == null)
        {
            Log.Error($"The script: {scriptFile} didn't return a Meta Table.");
            return null;
        }
        script["__index"] = script;
        var name = script["uiName"] as string;
        if (string.IsNullOrEmpty(name))
            Log.Error($"The script: {scriptFile} didn't has field 'uiName'.");
        script["AnimClose"] = funcAnimClose;
        return new(name!, script);
    }

    protected override void OnEnabled()
    {
        Play(Object, "_Born");
        info?.funcOnEnable?.Call(table);
        CommonFunction.SetAnimatorShade(false);
    }

    protected override void OnStarted()
    {
        if (table == null)
            return;
        info!.funcStart?.Call(table);
        table["started"] = true;
        (table["onStarted"] as LuaFunction)?.Call();
    }

    protected override void OnFrame() => info?.funcUpdate?.Call(table);

    protected override void OnFixedStep() => info?.funcFixedUpdate?.Call(table);

    protected override void OnDisabled() => info?.funcOnDisable?.Call(table);

    protected override void OnDestroyed()
    {
        if (table == null)
            return;
        try
        {
            info!.funcOnDestroy?.Call(table);
        }
        finally
        {
            table.Release();
            table = null;
            if (LuaScriptMgr.Instance?.GetLuaTable("TopPanelManager") is { } panels)
            {
                (panels["SetLuaComNil"] as LuaFunction)?.Call(panels, info!.scriptName);
                panels.Release();
            }
            if (!string.IsNullOrEmpty(m_ResPath))
                ResourceLoadManager.Instance.UnLoadResource(m_ResPath);
        }
    }

    /// <summary>The clip is named after the screen.</summary>
    static void Play(SceneObject? screen, string ending)
    {
        if (screen?.Get<ClipPlayer>() is { } player)
            player.Play(screen.Name.Replace("(Clone)", "") + ending);
    }
}
