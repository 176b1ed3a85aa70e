using System.Collections;
using System.Linq.Expressions;
using System.Runtime.CompilerServices;
using System.Text;

namespace Courtlark.Client;

/// <summary>
/// Brings values over the border between client and scripts. Numbers, texts and truths become the scripts' own, enumerations numbers,
/// bytes a text with one character each; vectors and colours are made by the scripts' own functions. All else crosses as it is.
/// </summary>
sealed class LuaBorder(LuaScriptMgr host)
{
    /// <summary>The largest whole number that a script can tell from its neighbours; larger ones travel as text.</summary>
    const double MOST = 1L << 53;

    /// <summary>So that the same thing is also the same for scripts.</summary>
    readonly ConditionalWeakTable<object, ClientObject> known = [];
    readonly Dictionary<Type, ClientClass> classes = [];
    readonly Dictionary<string, LuaFunction> valueFunctions = [];

    /// <summary>One of the scripts' functions for vectors and the like, such as "Vector3.New".</summary>
    public void Use(string name, LuaFunction function) => valueFunctions[name] = function;

    public ClientClass ClassOf(Type type)
    {
        if (!classes.TryGetValue(type, out var found))
            classes.Add(type, found = new(type, host));
        return found;
    }

    public Lua.LuaValue ToScript(object? value) => value switch
    {
        null => default,
        string text => text,
        bool truth => truth,
        double number => number,
        int number => number,
        LuaBase handle => handle.Value,
        Lua.LuaTable table => table,
        EngineObject gone when gone == null => default,
        long number => Whole(number, Math.Abs((double)number)),
        ulong number => Whole(number, number),
        Enum or IConvertible and not (char or DateTime or decimal) => Convert.ToDouble(value),
        byte[] bytes => Encoding.Latin1.GetString(bytes),
        Vector3 v => Make("Vector3.New", v.X, v.Y, v.Z) ?? Wrap(v),
        Vector2 v => Make("Vector2.New", v.X, v.Y) ?? Wrap(v),
        Vector4 v => Make("Vector4.New", v.X, v.Y, v.Z, v.W) ?? Wrap(v),
        Quaternion q => Make("Quaternion.New", q.X, q.Y, q.Z, q.W) ?? Wrap(q),
        Color c => Make("Color.New", c.R, c.G, c.B, c.A) ?? Wrap(c),
        Bounds b => Make("Bounds.New", ToScript(b.Center), ToScript(b.Size)) ?? Wrap(b),
        Touch t => Make("Touch.New", t.Finger, ToScript(t.Position), (double)t.Phase, t.Pressure) ?? Wrap(t),
        _ => Wrap(value),
    };

    static Lua.LuaValue Whole(object number, double size) => size <= MOST ? Convert.ToDouble(number) : number.ToString()!;

    Lua.LuaValue? Make(string name, params ReadOnlySpan<Lua.LuaValue> parts) =>
        valueFunctions.TryGetValue(name, out var make) ? host.CallRaw(make.Value, parts)[0] : default(Lua.LuaValue?);

    Lua.LuaValue Wrap(object value) => new(value.GetType().IsValueType
        ? new ClientObject(value, ClassOf(value.GetType()).ForObjects)
        : known.GetValue(value, it => new(it, ClassOf(it.GetType()).ForObjects)));

    public object?[] ToClient(ReadOnlySpan<Lua.LuaValue> values)
    {
        var results = new object?[values.Length];
        for (var i = 0; i < results.Length; i++)
            results[i] = ToClient(values[i]);
        return results;
    }

    public object? ToClient(Lua.LuaValue value) => value.Type switch
    {
        Lua.LuaValueType.Boolean => value.Read<bool>(),
        Lua.LuaValueType.Number => value.Read<double>(),
        Lua.LuaValueType.String => value.Read<string>(),
        Lua.LuaValueType.Table => new LuaTable(host, value.Read<Lua.LuaTable>()),
        Lua.LuaValueType.Function => new LuaFunction(host, value),
        Lua.LuaValueType.UserData => (value.Read<Lua.ILuaUserData>() as ClientObject)?.Target,
        _ => null,
    };

    /// <summary>As an argument or a member of that type; false: it does not fit.</summary>
    public bool TryConvert(Lua.LuaValue value, Type type, out object? result)
    {
        type = Nullable.GetUnderlyingType(type) is { } inner && value.Type != Lua.LuaValueType.Nil ? inner : type;
        result = value.Type switch
        {
            Lua.LuaValueType.Nil when type == typeof(bool) => false,
            Lua.LuaValueType.Number when type.IsEnum => Enum.ToObject(type, (long)value.Read<double>()),
            Lua.LuaValueType.Number when IsNumber(type) => Number(value.Read<double>(), type),
            Lua.LuaValueType.String when IsNumber(type) && decimal.TryParse(value.Read<string>(), out var digits) => Convert.ChangeType(digits, type),
            Lua.LuaValueType.String when type == typeof(byte[]) => Encoding.Latin1.GetBytes(value.Read<string>()),
            Lua.LuaValueType.Function when type.IsSubclassOf(typeof(Delegate)) => MakeDelegate(type, new(host, value)),
            Lua.LuaValueType.Table => FromTable(value, type),
            _ => ToClient(value),
        };
        return result == null ? value.Type == Lua.LuaValueType.Nil && (!type.IsValueType || Nullable.GetUnderlyingType(type) != null) : type.IsInstanceOfType(result);
    }

    static bool IsNumber(Type type) => type.IsPrimitive && type != typeof(bool) && type != typeof(char);

    /// <summary>Whole numbers lose their fraction and wrap around, as in a cast.</summary>
    static object Number(double number, Type type) =>
        type == typeof(float) ? (float)number
        : type == typeof(double) ? number
        : type == typeof(ulong) ? (ulong)number
        : type == typeof(int) ? unchecked((int)(long)number)
        : type == typeof(uint) ? unchecked((uint)(long)number)
        : type == typeof(long) ? (long)number
        : Convert.ChangeType(Math.Truncate(number), type);

    object? FromTable(Lua.LuaValue value, Type type)
    {
        if (type == typeof(Vector3))
            return Parts("Vector3.Get", value) is [var x, var y, var z, ..] ? new Vector3(x, y, z) : null;
        if (type == typeof(Vector2))
            return Parts("Vector2.Get", value) is [var x, var y, ..] ? new Vector2(x, y) : null;
        if (type == typeof(Vector4))
            return Parts("Vector4.Get", value) is [var x, var y, var z, var w, ..] ? new Vector4(x, y, z, w) : null;
        if (type == typeof(Quaternion))
            return Parts("Quaternion.Get", value) is [var x, var y, var z, var w, ..] ? new Quaternion(x, y, z, w) : null;
        if (type == typeof(Color))
            return Parts("Color.Get", value) is [var r, var g, var b, var a, ..] ? new Color(r, g, b, a) : null;
        var items = type.IsSZArray ? type.GetElementType()
            : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;
        if (items == null)
            return ClientClass.TypeOf(value.Read<Lua.LuaTable>()) is { } named && type == typeof(Type) ? named : ToClient(value);
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(items))!;
        foreach (var item in value.Read<Lua.LuaTable>().GetArraySpan())
            if (item.Type != Lua.LuaValueType.Nil && TryConvert(item, items, out var converted))
                list.Add(converted);
        if (!type.IsSZArray)
            return list;
        var array = Array.CreateInstance(items, list.Count);
        list.CopyTo(array, 0);
        return array;
    }

    float[]? Parts(string name, Lua.LuaValue table) =>
        valueFunctions.TryGetValue(name, out var get) ? Array.ConvertAll(host.CallRaw(get.Value, [table]), part => part.TryRead(out double number) ? (float)number : 0) : null;

    /// <summary>A callback of any kind that calls a script's function. What that throws reaches whoever calls back.</summary>
    public static Delegate MakeDelegate(Type type, LuaFunction function)
    {
        var shape = type.GetMethod("Invoke")!;
        var parameters = Array.ConvertAll(shape.GetParameters(), parameter => Expression.Parameter(parameter.ParameterType));
        var values = Expression.NewArrayInit(typeof(object), parameters.Select(parameter => Expression.Convert(parameter, typeof(object))));
        Expression call = Expression.Call(Expression.Constant(function), nameof(LuaFunction.Call), null, values);
        if (shape.ReturnType != typeof(void))
            call = Expression.Convert(Expression.Call(typeof(LuaBorder), nameof(FirstResult), null, call, Expression.Constant(shape.ReturnType)), shape.ReturnType);
        return Expression.Lambda(type, call, parameters).Compile(preferInterpretation: true);
    }

    static object? FirstResult(object?[] results, Type type)
    {
        var first = results.FirstOrDefault();
        return first is double number && IsNumber(type) ? Number(number, type)
            : first == null && type.IsValueType ? Activator.CreateInstance(type)
            : first;
    }
}
