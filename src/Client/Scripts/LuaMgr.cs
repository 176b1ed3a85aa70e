namespace Courtlark.Client;

/// <summary>Starts the scripts' host: over several frames while the first scene shows, or else at once.</summary>
public sealed class LuaMgr : Singleton<LuaMgr>
{
    const string COMMON_MODULES = "require 'common/functions'\nrequire 'pbc/protobuf'\nparser = require 'pbc/parser'\nrequire 'Custom/Common/Common'\n";

    public LuaTable? tblTime;
    public LuaFunction? funcSetFixedDelta;
    bool isInited;
    LuaScriptMgr? _luaScriptMgr;

    /// <summary>The tables cannot be read yet.</summary>
    public void Init()
    {
        try
        {
            StartAtOnce();
        }
        catch (Exception error) when (PatchedScripts.AreUsed)
        {
            PatchedScripts.SetAside(error);
            isInited = false;
            StartAtOnce();
        }
        tblTime = LuaScriptMgr.Instance!.GetLuaTable("Time");
        funcSetFixedDelta = tblTime?["SetFixedDelta"] as LuaFunction;
    }

    /// <summary>Tells the scripts how long a fixed step is, for whoever changes it. They begin with the usual one.</summary>
    public void FixedUpdate() => funcSetFixedDelta?.Call(tblTime, Clock.FixedDelta);

    void StartAtOnce()
    {
        if (!isInited)
        {
            _luaScriptMgr = new();
            _luaScriptMgr.Start();
            isInited = true;
        }
        LuaScriptMgr.Instance!.DoString(COMMON_MODULES);
    }

    /// <summary>Scripts of a patch that fail here are set aside, and <see cref="Init"/> starts the shipped ones.</summary>
    public IEnumerator<Wait> initDoFile()
    {
        if (isInited)
            yield break;
        _luaScriptMgr = new();
        yield return Wait.Frame;
        for (var steps = _luaScriptMgr.Start2(); GoOn(steps);)
            yield return steps.Current;
        isInited = LuaScriptMgr.Instance != null;
    }

    static bool GoOn(IEnumerator<Wait> steps)
    {
        try
        {
            return steps.MoveNext();
        }
        catch (Exception error) when (PatchedScripts.AreUsed)
        {
            PatchedScripts.SetAside(error);
            return false;
        }
    }
}
