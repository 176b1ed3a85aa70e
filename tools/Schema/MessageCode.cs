/*
 * Generates C# source for the enumerations and messages of a schema file, nested ones included.
 * Each message becomes a class with private fields, public properties, a Read that switches on
 * field numbers and a Write that calls the writer once per field at most. Declaration, Property,
 * Reading and Writing each give the text for one field and must agree on its underscored name and
 * on when it may be null. The result relies on the Listed class from ListedCode to check
 * enumeration values.
 */
using System.Text;
using Google.Protobuf.Reflection;

namespace Courtlark.Schema;

/// <summary>The classes and enumerations of one schema file. A class reads and writes its own fields, without reflection.</summary>
static class MessageCode
{
    public static string Of(FileDescriptorProto file)
    {
        var code = new StringBuilder($"namespace {file.Package};\n");
        foreach (var type in file.EnumTypes)
            Add(code, type);
        foreach (var type in file.MessageTypes)
            Add(code, type);
        return code.ToString();
    }

    static void Add(StringBuilder code, EnumDescriptorProto type)
    {
        code.Append($"\npublic enum {type.Name}\n{{\n");
        foreach (var value in type.Values)
            code.Append($"    {value.Name} = {value.Number},\n");
        code.Append("}\n");
    }

    static void Add(StringBuilder code, DescriptorProto type)
    {
        var fields = type.Fields.OrderBy(field => field.Number).ToList();
        code.Append($"\npublic sealed class {type.Name} : Message\n{{\n");
        foreach (var field in fields)
            code.Append(Declaration(field));
        foreach (var field in type.Fields)
            code.Append(Property(field));

        // The closing quotes set the margin, so four of these spaces remain in the output. The
        // blank line at the end leaves a line break, without which the first case would join the
        // brace.
        code.Append("""
                internal override void Read(ref MessageReader reader)
                {
                    while (reader.Next())
                        switch (reader.Field)
                        {

            """);
        foreach (var field in fields)
            code.Append($"                case {field.Number}: {Reading(field)} break;\n");
        code.Append("""
                            default: reader.Unknown(this); break;
                        }
                }

                internal override void Write(ref MessageWriter writer)
                {

            """);
        // Write goes from the highest field number to the lowest. AsEnumerable picks the Reverse
        // that returns a new sequence; the list's own returns nothing and turns the list around in
        // place.
        foreach (var field in fields.AsEnumerable().Reverse())
            code.Append($"        {Writing(field)}\n");
        code.Append("    }\n");

        foreach (var inner in type.EnumTypes)
            Add(code, inner);
        foreach (var inner in type.NestedTypes)
            Add(code, inner);
        code.Append("}\n");
    }

    /// <summary>
    /// Lists and messages start as null and cost nothing until used, while strings start empty.
    /// </summary>
    static string Declaration(FieldDescriptorProto field)
    {
        var type = field.TypeName();
        if (field.IsList())
            return $"    List<{type}>? _{field.Name};\n";
        if (field.IsMessage())
            return $"    {type}? _{field.Name};\n";
        if (field.type == FieldDescriptorProto.Type.TypeString)
            return $"    string _{field.Name} = \"\";\n";
        // A default is written as a member of the field's type, which suits an enumeration: Red in
        // P.Color gives global::P.Color.Red.
        return field.DefaultValue is { Length: > 0 } value
            ? $"    {type} _{field.Name} = {type}.{value};\n"
            : $"    {type} _{field.Name};\n";
    }

    /// <summary>
    /// A list has no setter and is made when first asked for, so callers never see null. A message
    /// can be null, which means it is absent. Only the property's name needs escaping, as the
    /// underscore already keeps the private one apart from keywords.
    /// </summary>
    static string Property(FieldDescriptorProto field)
    {
        var (type, name) = (field.TypeName(), Names.Escaped(field.Name));
        if (field.IsList())
            return $"    public List<{type}> {name} => _{field.Name} ??= [];\n";
        if (field.IsMessage())
            type += "?";
        return $"    public {type} {name} {{ get => _{field.Name}; set => _{field.Name} = value; }}\n";
    }

    /// <summary>
    /// The arms for messages and enumerations must precede the general one, which builds the
    /// reader's method name from the kind. A lone message that occurs twice is read into the same
    /// object, whereas a list's case makes a new object each time it runs.
    /// </summary>
    static string Reading(FieldDescriptorProto field) => (list: field.IsList(), kind: field.Kind()) switch
    {
        (true, "Message") => $"reader.Messages(_{field.Name} ??= [], new {field.TypeName()}());",
        (true, "Enum") => $"reader.Enums(_{field.Name} ??= [], number => Listed.Of(({field.TypeName()})number));",
        (true, var kind) => $"reader.{kind}s(_{field.Name} ??= new(8));",
        (_, "Message") => $"reader.Message(_{field.Name} ??= new());",
        (_, "Enum") => $"_{field.Name} = Listed.Of(({field.TypeName()})reader.Int32());",
        (_, var kind) => $"_{field.Name} = reader.{kind}();",
    };

    static string Writing(FieldDescriptorProto field)
    {
        // The key is worked out here and stands in the generated code as a plain number: a string
        // in field 3 gives 3 << 3 | 2, or 26.
        var (name, kind, key) = ("_" + field.Name, field.Kind(), field.Key());
        // The list may still be null when the writer gets it. Its key depends on the element type
        // alone.
        if (field.IsList())
            return kind == "Enum"
                ? $"writer.Enums({key}, {name}, value => (int)Listed.Of(value));"
                : $"writer.{kind}s({key}, {name});";

        var put = kind == "Enum" ? $"writer.Int32({key}, (int)Listed.Of({name}));" : $"writer.{kind}({key}, {name});";
        // The order of the arms matters. An absent message is skipped whatever its label, and a
        // required string is skipped only when null, so an empty one is still written. Other
        // required values are written even when zero. Optional ones are left out when they equal
        // what a new object holds: false, 0, an empty string or the enumeration's default.
        return (required: field.IsRequired(), kind) switch
        {
            (_, "Message") => $"if ({name} != null) {put}",
            (true, "String") => $"if ({name} != null) {put}",
            (_, "String") => $"if (!string.IsNullOrEmpty({name})) {put}",
            (true, _) => put,
            (_, "Bool") => $"if ({name}) {put}",
            (_, "Enum") => $"if ({name} != {(field.DefaultValue is { Length: > 0 } value ? $"{field.TypeName()}.{value}" : "0")}) {put}",
            _ => $"if ({name} != 0) {put}",
        };
    }

    /// <summary>What stands before the value on the wire: the field's number and how the value is laid out.</summary>
    static int Key(this FieldDescriptorProto field) => field.Number << 3 | field.type switch
    {
        FieldDescriptorProto.Type.TypeDouble => 1,
        FieldDescriptorProto.Type.TypeString or FieldDescriptorProto.Type.TypeMessage => 2,
        FieldDescriptorProto.Type.TypeFloat => 5,
        _ => 0,
    };
}
