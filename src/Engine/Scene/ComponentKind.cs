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

    readonly Type type;
    readonly Dictionary<string, MethodInfo?> methods = [];
    Action<Component, Component>? copySettings;

    ComponentKind(Type type)
    {
        this.type = type;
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

    public Component Make() => (Component)Activator.CreateInstance(type)!;

    public void CopySettings(Component from, Component to) => (copySettings ??= CompileCopying())(from, to);

    public void Send(Component component, string name, object? argument)
    {
        if (!methods.TryGetValue(name, out var method))
            methods.Add(name, method = FindMethod(name));
        if (method is null)
            return;
        try
        {
            method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, method.GetParameters().Length == 0 ? null : [argument], null);
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }

    bool Overrides(string moment) =>
        type.GetMethod(moment, BindingFlags.Instance | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);

    /// <summary>The members marked as settings, those of the base classes first. Handlers are none: they belong to who set them.</summary>
    static IEnumerable<MemberInfo> SettingsOf(Type type)
    {
        if (type.BaseType is { } under && type != typeof(Component))
            foreach (var member in SettingsOf(under))
                yield return member;
        foreach (var member in type.GetMembers(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            if (member.IsDefined(typeof(SettingAttribute), false) && !typeof(Delegate).IsAssignableFrom(TypeOf(member)))
                yield return member;
    }

    static Type TypeOf(MemberInfo member) => member is PropertyInfo property ? property.PropertyType : ((FieldInfo)member).FieldType;

    Action<Component, Component> CompileCopying()
    {
        var from = Expression.Parameter(typeof(Component));
        var to = Expression.Parameter(typeof(Component));
        var original = Expression.Variable(type);
        var copy = Expression.Variable(type);
        List<Expression> steps = [Expression.Assign(original, Expression.Convert(from, type)), Expression.Assign(copy, Expression.Convert(to, type))];
        foreach (var member in SettingsOf(type))
            steps.Add(Expression.Assign(Expression.MakeMemberAccess(copy, member), Links.Follow(Expression.MakeMemberAccess(original, member))));
        return Expression.Lambda<Action<Component, Component>>(Expression.Block([original, copy], steps), from, to).Compile();
    }

    MethodInfo? FindMethod(string name)
    {
        for (var at = type; at != typeof(Component) && at is not null; at = at.BaseType)
            foreach (var method in at.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (method.Name == name && method.GetParameters().Length <= 1)
                    return method;
        return null;
    }
}
