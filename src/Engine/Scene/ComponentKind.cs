using System.Linq.Expressions;
using System.Reflection;

namespace Courtlark.Engine;

[Flags]
enum Moments
{ None = 0, FixedStep = 1, Frame = 2, LateFrame = 4, Overlay = 8 }

/// <summary>What is known about a component's class, found out once.</summary>
sealed class ComponentKind
{
    static readonly Dictionary<Type, ComponentKind> all = [];
    static readonly Dictionary<string, List<Type>> named = new(StringComparer.OrdinalIgnoreCase);
    static readonly HashSet<Assembly> searched = [];

    readonly Type type;
    readonly Dictionary<string, MethodInfo?> methods = [];
    readonly Lazy<List<MemberInfo>> settings;
    Action<Component, Component>? copySettings;

    ComponentKind(Type type)
    {
        this.type = type;
        settings = new(() => [.. SettingsOf(type), typeof(Component).GetProperty(nameof(Component.Enabled))!]);
        if (Overrides("OnFixedStep"))
            Moments |= Moments.FixedStep;
        if (Overrides("OnFrame"))
            Moments |= Moments.Frame;
        if (Overrides("OnLateFrame"))
            Moments |= Moments.LateFrame;
        if (Overrides("OnOverlay"))
            Moments |= Moments.Overlay;
    }

    public Moments Moments { get; }

    public static ComponentKind Of(Type type)
    {
        if (!all.TryGetValue(type, out var kind))
            all.Add(type, kind = new(type));
        return kind;
    }

    /// <summary>The component of this name in templates, with its namespace when two have the same name.</summary>
    public static Type Named(string name)
    {
        if (!named.ContainsKey(name))
            SearchNewAssemblies();
        return named.GetValueOrDefault(name) switch
        {
            null => throw new FormatException($"there is no component '{name}'{Hint.Nearest(name, named.Keys)}"),
            [var one] => one,
            var several => throw new FormatException($"several components are called '{name}'; write {string.Join(" or ", several.Select(type => type.FullName!.Replace('+', '.')))}"),
        };
    }

    public Component Make() => (Component)Activator.CreateInstance(type)!;

    public void CopySettings(Component from, Component to) => (copySettings ??= CompileCopying())(from, to);

    /// <summary>Sets a member by the text of a template.</summary>
    public void Set(Component component, Setting setting, Values values)
    {
        var member = settings.Value.Find(member => member.Name.Equals(setting.Name, StringComparison.OrdinalIgnoreCase))
            ?? throw new FormatException($"{type.Name} has no '{setting.Name}'; it has {string.Join(", ", settings.Value.Select(member => member.Name))}");
        var value = member.GetCustomAttribute<SettingAttribute>()!.Layers ? Layers.ReadMask(setting.Text) : values.Read(TypeOf(member), setting);
        if (member is PropertyInfo property)
            property.SetValue(component, value, BindingFlags.DoNotWrapExceptions, null, null, null);
        else
            ((FieldInfo)member).SetValue(component, value);
    }

    public void Send(Component component, string name, object? argument)
    {
        if (!methods.TryGetValue(name, out var method))
            methods.Add(name, method = FindMethod(name));
        if (method is null)
            return;
        try
        {
            if (method.GetParameters() is not [var parameter])
                method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, [], null);
            else
                method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, [Fit(component, parameter, argument)], null);
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }

    bool Overrides(string moment) =>
        type.GetMethod(moment, BindingFlags.Instance | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);

    /// <summary>The members marked as settings, those of the base classes first. Handlers don't count: they belong to whoever set them.</summary>
    static IEnumerable<MemberInfo> SettingsOf(Type type)
    {
        if (type.BaseType is { } under && under != typeof(Component))
            foreach (var member in SettingsOf(under))
                yield return member;
        foreach (var member in type.GetMembers(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            if (member.IsDefined(typeof(SettingAttribute), false) && !typeof(Delegate).IsAssignableFrom(TypeOf(member)))
                yield return member;
    }

    static void SearchNewAssemblies()
    {
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
            if (searched.Add(assembly) && MayHoldComponents(assembly))
                foreach (var type in assembly.GetTypes())
                    if (type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !type.IsGenericTypeDefinition)
                        foreach (var name in (string[])[type.Name, FullName(type)])
                            (named.TryGetValue(name, out var same) ? same : named[name] = []).Add(type);
    }

    static string FullName(Type type) => type.FullName!.Replace('+', '.');

    static bool MayHoldComponents(Assembly assembly) =>
        assembly == typeof(Component).Assembly || assembly.GetReferencedAssemblies().Any(name => name.Name == typeof(Component).Assembly.GetName().Name);

    static Type TypeOf(MemberInfo member) => member is PropertyInfo property ? property.PropertyType : ((FieldInfo)member).FieldType;

    Action<Component, Component> CompileCopying()
    {
        var from = Expression.Parameter(typeof(Component));
        var to = Expression.Parameter(typeof(Component));
        var original = Expression.Variable(type);
        var copy = Expression.Variable(type);
        List<Expression> steps = [Expression.Assign(original, Expression.Convert(from, type)), Expression.Assign(copy, Expression.Convert(to, type))];
        foreach (var member in settings.Value)
            steps.Add(Expression.Assign(Expression.MakeMemberAccess(copy, member), Links.Follow(Expression.MakeMemberAccess(original, member))));
        return Expression.Lambda<Action<Component, Component>>(Expression.Block([original, copy], steps), from, to).Compile();
    }

    /// <summary>Converts the argument of a clip event, which is always text, to what the method takes.</summary>
    static object? Fit(Component component, ParameterInfo parameter, object? argument) =>
        argument is string text && !parameter.ParameterType.IsAssignableFrom(typeof(string))
            ? new Values(component.Object, Assets.Content).Read(parameter.ParameterType, new(parameter.Name!, text))
            : argument;

    MethodInfo? FindMethod(string name)
    {
        for (var at = type; at != typeof(Component) && at is not null; at = at.BaseType)
            foreach (var method in at.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (method.Name == name && method.GetParameters().Length <= 1)
                    return method;
        return null;
    }
}
