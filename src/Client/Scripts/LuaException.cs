namespace Courtlark.Client;

/// <summary>A script failed: file, line and reason, and below them its stack trace.</summary>
public sealed class LuaException(string reason, string trace, Exception? cause = null) : Exception(trace == "" ? reason : $"{reason}\n{trace}", cause)
{
    /// <summary>Only file, line and reason.</summary>
    public string Reason => reason;

    /// <summary>From what the error handler of a call has returned.</summary>
    internal static LuaException Of(Lua.LuaValue error)
    {
        if (error.Type != Lua.LuaValueType.String)
            return new("call Unknown Lua Error", "");
        var text = error.Read<string>();
        return text.IndexOf("\nstack traceback:", StringComparison.Ordinal) is >= 0 and var cut ? new(text[..cut], text[(cut + 1)..]) : new(text, "");
    }
}
