using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Courtlark.Client;

/// <summary>Carries out what a script asks of a table: a call of a method, by the names of both.</summary>
/// <param name="args">By the names of the method's parameters.</param>
/// <param name="mustAnswer">A null result is logged as an error.</param>
sealed class ConfigQuery(string className, string methodName, LuaTable? args, bool mustAnswer = false)
{
    public LuaTable? AsLuaTable() => LuaTool.ObjectToLuaTable(Call());
    public string? AsString() => Call()?.ToString();
    public int AsInt32() => (int)(Call() ?? 0);
    public uint AsUInt32() => (uint)(Call() ?? 0u);
    public LuaTable? AsIEnumerable() => Call() is { } found ? LuaTool.CreateLuaTable((IEnumerable)found) : null;
    public LuaTable? AsIList() => Call() is { } found ? LuaTool.CreateLuaTable((IList)found) : null;
    public LuaTable? AsIDictionary() => Call() is { } found ? LuaTool.CreateLuaTable((IDictionary)found) : null;

    /// <summary>What is wrong with the call is logged, and answered with null.</summary>
    object? Call()
    {
        if (ClientClasses.Find(className) is not { } type)
            return Refuse($"未找到指定类型{className}，请检查类型名称是否正确！");
        if (!type.IsSubclassOf(typeof(ConfigBase)))
            return Refuse($"类型{className}不属于配置类型！");
        if (type.GetMethod(methodName) is not { } method)
            return Refuse($"未找到指定方法{methodName}，请检查方法名称是否正确！");
        var table = ConfigManager.Instance.GetConfigByType(type);
        object?[] values;
        try
        {
            values = Array.ConvertAll(method.GetParameters(), parameter => Convert.ChangeType(args![parameter.Name!], parameter.ParameterType, CultureInfo.InvariantCulture));
        }
        catch (Exception error) when (error is InvalidCastException or FormatException or OverflowException or NullReferenceException)
        {
            return Refuse("参数列表不匹配！");
        }
        var answer = method.Invoke(table, BindingFlags.DoNotWrapExceptions, null, values, null);
        return answer == null && mustAnswer ? Refuse($"方法{methodName}没有返回值！") : answer;
    }

    static object? Refuse(string reason)
    {
        Log.Error(reason);
        return null;
    }
}
