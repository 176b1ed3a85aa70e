namespace Courtlark.Client;

/// <summary>A script failed: file, line and reason, and below them its stack trace.</summary>
public sealed class LuaException(string reason, string trace, Exception? cause = null) : Exception(trace == "" ? reason : $"{reason}\n{trace}", cause)
{
    /// <summary>Only file, line and reason.</summary>
    public string Reason => reason;

    /// <summary>What was raised: a text with its file and line, or any other value as it is.</summary>
    internal static Lua.LuaValue ValueOf(Lua.LuaRuntimeException error)
    {
        const string Interpreter = "Lua-CSharp: ";
        if (error is { InnerException: null, ErrorObject.Type: not Lua.LuaValueType.String })
            return error.ErrorObject;
        return error.Message.StartsWith(Interpreter, StringComparison.Ordinal) ? error.Message[Interpreter.Length..] : error.Message;
    }
}
