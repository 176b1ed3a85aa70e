namespace Courtlark.Client;

/// <summary>A script failed: file, line and reason, and below them the way there.</summary>
public sealed class LuaException(string reason, string trace, Exception? cause = null) : Exception(trace == "" ? reason : $"{reason}\n{trace}", cause)
{
    /// <summary>Only file, line and reason.</summary>
    public string Reason => reason;

    internal static LuaException Of(Exception error) => error switch
    {
        LuaException own => own,
        Lua.LuaRuntimeException { ErrorObject: { Type: not Lua.LuaValueType.String } } failed when Cause(failed) == null =>
            new("call Unknown Lua Error", failed.LuaTraceback?.ToString() ?? "", failed),
        Lua.LuaRuntimeException failed => new(Text(failed), failed.LuaTraceback?.ToString() ?? "", Cause(failed) ?? failed),
        _ => new(error.Message, "", error),
    };

    static Exception? Cause(Exception failed) => failed.InnerException;

    static string Text(Exception failed)
    {
        const string Interpreter = "Lua-CSharp: ";
        return failed.Message.StartsWith(Interpreter, StringComparison.Ordinal) ? failed.Message[Interpreter.Length..] : failed.Message;
    }
}
