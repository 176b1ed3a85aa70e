using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Courtlark.Client;

/// <summary>
/// Any public method of any table, by the names of both: LuaHelper.GetConfigDataString("CommonConfig", "GetString", { key = "sceneLoadingBg" }).
/// </summary>
public static partial class LuaHelper
{
    public static LuaTable? GetConfigDataLuaTable(string className, string methodName, LuaTable? args, bool mustAnswer = false) =>
        LuaTool.ObjectToLuaTable(CallConfigFunction(className, methodName, args, mustAnswer));

    public static string? GetConfigDataString(string className, string methodName, LuaTable? args, bool mustAnswer = false) =>
        CallConfigFunction(className, methodName, args, mustAnswer)?.ToString();

    public static int GetConfigDataInt32(string className, string methodName, LuaTable? args, bool mustAnswer = false) =>
        (int)(CallConfigFunction(className, methodName, args, mustAnswer) ?? 0);

    public static uint GetConfigDataUInt32(string className, string methodName, LuaTable? args, bool mustAnswer = false) =>
        (uint)(CallConfigFunction(className, methodName, args, mustAnswer) ?? 0u);

    public static LuaTable? GetConfigDataIEnumerable(string className, string methodName, LuaTable? args, bool mustAnswer = false) =>
        CallConfigFunction(className, methodName, args, mustAnswer) is { } found ? LuaTool.CreateLuaTable((IEnumerable)found) : null;

    public static LuaTable? GetConfigDataIList(string className, string methodName, LuaTable? args, bool mustAnswer = false) =>
        CallConfigFunction(className, methodName, args, mustAnswer) is { } found ? LuaTool.CreateLuaTable((IList)found) : null;

    public static LuaTable? GetConfigDataIDictionary(string className, string methodName, LuaTable? args, bool mustAnswer = false) =>
        CallConfigFunction(className, methodName, args, mustAnswer) is { } found ? LuaTool.CreateLuaTable((IDictionary)found) : null;

    /// <summary><paramref name="args"/>: by the names of the method's parameters. What is wrong with the call is logged, and answered with null.</summary>
    static object? CallConfigFunction(string className, string methodName, LuaTable? args, bool mustAnswer)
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
