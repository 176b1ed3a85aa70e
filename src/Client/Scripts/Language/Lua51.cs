namespace Courtlark.Client;

/// <summary>What Lua51.lua cannot write in Lua.</summary>
static class Lua51
{
    public static Lua.LuaTable Natives(LuaScriptMgr host)
    {
        var natives = new Lua.LuaTable();
        Add("number", args => ScriptFormat.Number(args[0].Read<double>()));
        Add("format", args => ScriptFormat.Format(args.ToArray()));
        Add("lenient", args => Lenient(args[0].Read<Lua.LuaFunction>(), args[1].Read<string>()));
        Add("translate", args => ScriptSource.Translate(args[0].Read<string>()));
        Add("log10", args => Math.Log10(args[0].Read<double>()));
        Add("time", args => Time(Array.ConvertAll(args.ToArray(), DateField)));
        Add("kilobytes", _ => GC.GetTotalMemory(forceFullCollection: false) / 1024.0);
        Add("userdata", _ => new(new ClientObject(new(), new())));
        Add("collect", _ =>
        {
            host.LuaGC();
            return default;
        });
        return natives;

        void Add(string name, Func<ReadOnlySpan<Lua.LuaValue>, Lua.LuaValue> body) => natives[name] = ScriptFunction.Of(name, body);
    }

    /// <summary><paramref name="parameters"/> has a letter for each: "w" for a whole number, "t" for a text.</summary>
    static Lua.LuaFunction Lenient(Lua.LuaFunction strict, string parameters) => new(strict.Name, async (call, cancellation) =>
    {
        var args = call.Arguments.ToArray();
        for (var i = 0; i < Math.Min(args.Length, parameters.Length); i++)
            if (args[i].Type == Lua.LuaValueType.Number && args[i].Read<double>() is var number)
                args[i] = parameters[i] == 'w' ? Math.Truncate(number) : ScriptFormat.Number(number);
        return call.Return(await Lua.LuaStateExtensions.CallAsync(call.State, strict, args, cancellation));
    });

    static int DateField(Lua.LuaValue value) => value.TryRead(out double number) ? (int)number : throw new ArgumentException("field missing in date table");

    /// <summary>Seconds since 1970 of a local time, given as year, month, day, hour, minute and second.</summary>
    static double Time(int[] date)
    {
        var local = new DateTime(date[0], 1, 1, 0, 0, 0, DateTimeKind.Local).AddMonths(date[1] - 1) + new TimeSpan(date[2] - 1, date[3], date[4], date[5]);
        return new DateTimeOffset(local).ToUnixTimeSeconds();
    }
}
