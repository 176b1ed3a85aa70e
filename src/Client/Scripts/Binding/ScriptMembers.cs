using System.Reflection;
using MemberInfo = System.Reflection.MemberInfo;

namespace Courtlark.Client;

/// <summary>
/// Which public members scripts see. Scripts may come from a patch, so of the runtime they get values and collections only:
/// no reflection, files, sockets or threads, whichever member of ours hands them such an object.
/// </summary>
static class ScriptMembers
{
    static readonly string[] valueNamespaces = ["System.Collections", "System.Collections.Generic", "System.Collections.ObjectModel", "System.Numerics"];
    static readonly Type[] valueTypes = [typeof(object), typeof(string), typeof(Array), typeof(ValueType), typeof(Enum), typeof(DateTime), typeof(TimeSpan)];

    public static bool IsVisible(MemberInfo member)
    {
        var owner = member.DeclaringType!;
        // Keys that nobody pressed could paste the clipboard into a text field.
        if (owner == typeof(Input) && member.Name == nameof(Input.Send))
            return false;
        if (owner.IsAssignableTo(typeof(MemberInfo)))
            return member.Name is nameof(Type.Name) or nameof(Type.FullName) or nameof(ToString);
        if (owner.IsAssignableTo(typeof(Delegate)))
            return member.Name is nameof(Action.Invoke) or nameof(Delegate.Combine) or nameof(Delegate.Remove);
        return ClientClasses.IsOurs(owner) || owner.IsArray || owner.IsAssignableTo(typeof(System.Runtime.CompilerServices.ITuple))
            || valueTypes.Contains(owner) || valueNamespaces.Contains(owner.Namespace);
    }

    /// <summary>The tables' format is settled before the first script runs.</summary>
    public static bool IsWritable(FieldInfo field) =>
        !field.IsLiteral && field is not { IsStatic: true, IsInitOnly: true }
        && (field.DeclaringType, field.Name) != (typeof(CoreConst), nameof(CoreConst.IS_READ_TXT_CONFIG));
}
