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
        if (!isInited)
        {
            _luaScriptMgr = new();
            _luaScriptMgr.Start();
            isInited = true;
        }
        var scripts = LuaScriptMgr.Instance!;
        scripts.DoString(COMMON_MODULES);
        tblTime = scripts.GetLuaTable("Time");
        funcSetFixedDelta = tblTime?["SetFixedDelta"] as LuaFunction;
    }

    public IEnumerator<Wait> initDoFile()
    {
        if (isInited)
            yield break;
        _luaScriptMgr = new();
        yield return Wait.Frame;
        yield return Wait.Until(_luaScriptMgr.Start2());
        isInited = true;
    }
}
