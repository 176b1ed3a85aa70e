using System.Collections;
using System.Reflection;

namespace Courtlark.Client;

/// <summary>A class of the client as scripts see it: its public members under their own names.</summary>
sealed class ClientClass
{
    const BindingFlags MEMBERS = BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static | BindingFlags.FlattenHierarchy;
    const string TYPE = "__type";

    readonly Type type;
    readonly LuaScriptMgr host;
    readonly Dictionary<string, Member?> members = [];

    public ClientClass(Type type, LuaScriptMgr host)
    {
        this.type = type;
        this.host = host;
        ForObjects = new();
        ForObjects["__index"] = Function("index", ReadOfObject);
        ForObjects["__newindex"] = Function("newindex", call => Write(call, (call.GetArgument<Lua.ILuaUserData>(0) as ClientObject)?.Target));
        ForObjects["__eq"] = Function("eq", call => Equals(Target(call, 0), Target(call, 1)));
        ForObjects["__tostring"] = Function("tostring", call => Target(call, 0)?.ToString() ?? "");
        if (type.IsSubclassOf(typeof(Delegate)))
            ForObjects["__call"] = Function(type.Name, call => host.border.ToScript(CallBest([type.GetMethod("Invoke")!], Target(call, 0), call.Arguments[1..])));
        Table = new() { Metatable = new() };
        Table.Metatable["__index"] = Function("index", ReadOfClass);
        Table.Metatable["__newindex"] = Function("newindex", call => Write(call, null));
        Table.Metatable["__call"] = Function(type.Name, call => New(call.Arguments[1..]));
        Table.Metatable[TYPE] = new(new ClientObject(type, new()));
    }

    /// <summary>The metatable of its objects.</summary>
    public Lua.LuaTable ForObjects { get; }

    /// <summary>What "import" answers: statics, constants and inner classes; called, it makes an object.</summary>
    public Lua.LuaTable Table { get; }

    public static Type? TypeOf(Lua.LuaTable table) =>
        table.Metatable is { } metatable && metatable.TryGetValue(TYPE, out var value) && value.TryRead(out Lua.ILuaUserData data) ? (data as ClientObject)?.Target as Type : null;

    static object? Target(Lua.LuaFunctionExecutionContext call, int argument) =>
        call.GetArgument(argument).TryRead(out Lua.ILuaUserData data) ? (data as ClientObject)?.Target : null;

    /// <summary>A script that asks for nonsense learns in which line, and goes on if it can.</summary>
    Lua.LuaFunction Function(string name, Func<Lua.LuaFunctionExecutionContext, Lua.LuaValue> body) => new(name, (call, _) =>
    {
        try
        {
            return new(call.Return(body(call)));
        }
        catch (Exception error) when (error is not Lua.LuaRuntimeException)
        {
            throw new Lua.LuaRuntimeException(call.State, (error as LuaException)?.Reason ?? error.Message, 1);
        }
    });

    Lua.LuaValue ReadOfObject(Lua.LuaFunctionExecutionContext call)
    {
        var (target, key) = (Target(call, 0), call.GetArgument(1));
        if (key.TryRead(out double number) && target is IList list)
            return number >= 0 && number < list.Count ? host.border.ToScript(list[(int)number]) : default;
        return Find(key.ToString()) is { } member ? member.Read(target) : throw new MissingMemberException($"unknown member name {key}");
    }

    Lua.LuaValue ReadOfClass(Lua.LuaFunctionExecutionContext call)
    {
        var name = call.GetArgument(1).ToString();
        if (name == "New")
            return Function("New", call => New(call.Arguments));
        if (type.GetNestedType(name) is { } inner)
            return host.border.ClassOf(inner).Table;
        return Find(name) is { } member ? member.Read(null)
            : throw new MissingMemberException(type.IsEnum ? $"field {name} does not exist" : $"unknown member name {name}");
    }

    Lua.LuaValue Write(Lua.LuaFunctionExecutionContext call, object? target)
    {
        var name = call.GetArgument(1).ToString();
        if (Find(name) is not { Type: { } wanted } member)
            throw new MissingMemberException($"field or property {name} does not exist");
        if (!host.border.TryConvert(call.GetArgument(2), wanted, out var value))
            throw new ArgumentException($"{type.Name}.{name} takes a {wanted.Name}, not a {call.GetArgument(2).TypeToString()}");
        member.Write(target, value);
        return default;
    }

    Lua.LuaValue New(ReadOnlySpan<Lua.LuaValue> args)
    {
        var constructors = type.GetConstructors();
        if (constructors.Length > 0)
            return host.border.ToScript(CallBest(constructors, null, args));
        return type is { IsValueType: true, IsEnum: false } ? host.border.ToScript(Activator.CreateInstance(type)) : throw new MissingMethodException("unknow function __call");
    }

    Member? Find(string name)
    {
        if (members.TryGetValue(name, out var member))
            return member;
        var found = type.GetMember(name, MEMBERS);
        var methods = found.OfType<MethodInfo>().Where(method => !method.IsGenericMethodDefinition).ToArray<MethodBase>();
        member = found.OfType<FieldInfo>().FirstOrDefault() is { } field ? new(host, field.FieldType, field.GetValue, field.SetValue)
            : found.OfType<PropertyInfo>().FirstOrDefault() is { } property ? new(host, property.PropertyType, property.GetValue, property.SetValue)
            : methods.Length > 0 ? new(host, MethodOf(name, methods))
            : null;
        members.Add(name, member);
        return member;
    }

    /// <summary>Methods of an object are called with a colon, those of the class with a point.</summary>
    Lua.LuaFunction MethodOf(string name, MethodBase[] methods) => Function($"{type.Name}.{name}", call =>
    {
        var target = call.ArgumentCount > 0 && Target(call, 0) is { } first && type.IsInstanceOfType(first) && methods.Any(method => !method.IsStatic) ? first : null;
        if (target == null && !methods.Any(method => method.IsStatic))
            throw new ArgumentException($"{type.Name}:{name} is called with a colon, on an object");
        return host.border.ToScript(CallBest(methods, target, target != null ? call.Arguments[1..] : call.Arguments));
    });

    /// <summary>The first one that the arguments fit, those with as many parameters first.</summary>
    object? CallBest(MethodBase[] methods, object? target, ReadOnlySpan<Lua.LuaValue> args)
    {
        var count = args.Length;
        foreach (var method in methods.OrderBy(method => Math.Abs(method.GetParameters().Length - count)))
        {
            if (method is MethodInfo { IsStatic: false } && target == null || !TryFit(method.GetParameters(), args, out var values))
                continue;
            return method is ConstructorInfo constructor
                ? constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, values, null)
                : method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, values, null);
        }
        var given = string.Join(", ", args.ToArray().Select(arg => arg.TypeToString()));
        throw new ArgumentException($"{type.Name}.{methods[0].Name} does not take ({given})");
    }

    /// <summary>Trailing arguments may be left out where the method has a value for them, and for anything that may be missing.</summary>
    bool TryFit(ParameterInfo[] parameters, ReadOnlySpan<Lua.LuaValue> args, out object?[] values)
    {
        values = new object?[parameters.Length];
        for (var i = 0; i < parameters.Length; i++)
        {
            var parameter = parameters[i];
            if (parameter.IsDefined(typeof(ParamArrayAttribute)) && (args.Length != parameters.Length || !host.border.TryConvert(args[i], parameter.ParameterType, out values[i])))
                return TryFitRest(parameter.ParameterType.GetElementType()!, i < args.Length ? args[i..] : [], out values[i]);
            if (i >= args.Length && parameter.HasDefaultValue)
                values[i] = parameter.DefaultValue;
            else if (!host.border.TryConvert(i < args.Length ? args[i] : default, parameter.ParameterType, out values[i]))
                return false;
        }
        return args.Length <= parameters.Length;
    }

    bool TryFitRest(Type type, ReadOnlySpan<Lua.LuaValue> args, out object? rest)
    {
        var items = Array.CreateInstance(type, args.Length);
        rest = items;
        for (var i = 0; i < args.Length; i++)
        {
            if (!host.border.TryConvert(args[i], type, out var item))
                return false;
            items.SetValue(item, i);
        }
        return true;
    }

    sealed class Member
    {
        readonly LuaScriptMgr host;
        readonly Func<object?, object?>? read;
        readonly Lua.LuaValue method;

        public Member(LuaScriptMgr host, Type type, Func<object?, object?> read, Action<object?, object?> write)
        {
            this.host = host;
            this.read = read;
            Type = type;
            Write = write;
        }

        public Member(LuaScriptMgr host, Lua.LuaFunction method)
        {
            this.host = host;
            this.method = method;
            Write = (_, _) => { };
        }

        /// <summary>None for methods.</summary>
        public Type? Type { get; }
        public Action<object?, object?> Write { get; }

        public Lua.LuaValue Read(object? target) => read != null ? host.border.ToScript(read(target)) : method;
    }
}
