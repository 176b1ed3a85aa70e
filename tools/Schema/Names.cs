/*
 * Answers the questions about a schema field on which the generators base their choices: its C#
 * type, its kind, its label and a usable name. Kind supplies the ends of reader and writer method
 * names for MessageCode and, in lower case, the scalar names for Excerpt. It is also where an
 * unsupported field type stops the run with an exception, since TypeName treats what it does not
 * list as a named type.
 */
using Google.Protobuf.Reflection;

namespace Courtlark.Schema;

/// <summary>
/// The TypeName property holds the schema's spelling, such as .P.Move, while the TypeName() method
/// here gives global::P.Move. The global:: prefix keeps a class member of the same name from hiding
/// the type.
/// </summary>
static class Names
{
    /// <summary>The type of a field as C# writes it; a list's is that of its elements.</summary>
    public static string TypeName(this FieldDescriptorProto field) => field.type switch
    {
        FieldDescriptorProto.Type.TypeInt32 => "int",
        FieldDescriptorProto.Type.TypeUint32 => "uint",
        FieldDescriptorProto.Type.TypeInt64 => "long",
        FieldDescriptorProto.Type.TypeUint64 => "ulong",
        FieldDescriptorProto.Type.TypeFloat => "float",
        FieldDescriptorProto.Type.TypeDouble => "double",
        FieldDescriptorProto.Type.TypeBool => "bool",
        FieldDescriptorProto.Type.TypeString => "string",
        _ => "global::" + field.FullTypeName(),
    };

    /// <summary>The message or enumeration that a field names, with its namespace.</summary>
    public static string FullTypeName(this FieldDescriptorProto field) => field.TypeName.TrimStart('.');

    /// <summary>The reader's and writer's word for a field's kind.</summary>
    public static string Kind(this FieldDescriptorProto field) => field.type switch
    {
        FieldDescriptorProto.Type.TypeInt32 => "Int32",
        FieldDescriptorProto.Type.TypeUint32 => "UInt32",
        FieldDescriptorProto.Type.TypeInt64 => "Int64",
        FieldDescriptorProto.Type.TypeUint64 => "UInt64",
        FieldDescriptorProto.Type.TypeFloat => "Float",
        FieldDescriptorProto.Type.TypeDouble => "Double",
        FieldDescriptorProto.Type.TypeBool => "Bool",
        FieldDescriptorProto.Type.TypeString => "String",
        FieldDescriptorProto.Type.TypeMessage => "Message",
        FieldDescriptorProto.Type.TypeEnum => "Enum",
        _ => throw new NotSupportedException($"{field.Name}: fields of the kind {field.type} are not written yet."),
    };

    /// <summary>
    /// For a list, the type and kind still describe one element, so callers test this first.
    /// </summary>
    public static bool IsList(this FieldDescriptorProto field) => field.label == FieldDescriptorProto.Label.LabelRepeated;

    /// <summary>
    /// A field that is neither a list nor required counts as optional, and MessageCode then leaves
    /// its empty or default value off the wire.
    /// </summary>
    public static bool IsRequired(this FieldDescriptorProto field) => field.label == FieldDescriptorProto.Label.LabelRequired;

    public static bool IsMessage(this FieldDescriptorProto field) => field.type == FieldDescriptorProto.Type.TypeMessage;

    /// <summary>
    /// Enumerations travel as Int32 but keep a kind of their own, so that the generated code casts
    /// and checks them.
    /// </summary>
    public static bool IsEnum(this FieldDescriptorProto field) => field.type == FieldDescriptorProto.Type.TypeEnum;

    /// <summary>Some fields are called like words of the language.</summary>
    public static string Escaped(string name) => name is "event" or "switch" ? "@" + name : name;
}
