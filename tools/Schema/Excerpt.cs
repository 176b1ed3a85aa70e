/*
 * Writes proto2 source for the named messages and enumerations, and for the top-level types that
 * they lead to through their fields. Of indexes the schema by full name, then empties a queue of
 * names; as Add writes a message, it hands the type of each message or enumeration field to a
 * callback, which queues what has not been seen. The whole text stands under one package, taken
 * from the first name.
 */
using System.Text;
using Google.Protobuf.Reflection;

namespace Courtlark.Schema;

/// <summary>A schema file that holds some messages and what they are made of, for tools that would take too long over all of it.</summary>
static class Excerpt
{
    public static string Of(FileDescriptorSet schema, IEnumerable<string> names)
    {
        var all = schema.Files.SelectMany(file => file.MessageTypes.Select(type => (Name: $"{file.Package}.{type.Name}", Type: type))).ToDictionary(pair => pair.Name, pair => pair.Type);
        var enums = schema.Files.SelectMany(file => file.EnumTypes.Select(type => (Name: $"{file.Package}.{type.Name}", Type: type))).ToDictionary(pair => pair.Name, pair => pair.Type);
        // There must be at least one name, and the first must hold a dot: Game.Play.Move gives
        // Game.Play.
        var package = names.First()[..names.First().LastIndexOf('.')];
        var text = new StringBuilder($"syntax=\"proto2\";\n\npackage {package};\n");

        var wanted = new Queue<string>(names);
        var seen = new HashSet<string>(names);
        // A name found in neither index is passed over without an error.
        while (wanted.TryDequeue(out var name))
        {
            if (enums.TryGetValue(name, out var values))
                Add(text, values);
            else if (all.TryGetValue(name, out var message))
                Add(text, message, type =>
                {
                    // A type inside another comes with it.
                    while (!all.ContainsKey(type) && !enums.ContainsKey(type))
                        type = type[..type.LastIndexOf('.')];
                    // For P.Outer.Inner the loop above stops at P.Outer, whose text holds Inner.
                    // The set starts with the names asked for, so types that refer to each other
                    // are not queued again and the queue runs dry.
                    if (seen.Add(type))
                        wanted.Enqueue(type);
                });
        }
        return text.ToString();
    }

    static void Add(StringBuilder text, EnumDescriptorProto type)
    {
        text.Append($"\nenum {type.Name} {{\n");
        foreach (var value in type.Values)
            text.Append($"  {value.Name} = {value.Number};\n");
        text.Append("}\n");
    }

    static void Add(StringBuilder text, DescriptorProto type, Action<string> use)
    {
        text.Append($"\nmessage {type.Name} {{\n");
        foreach (var inner in type.EnumTypes)
            Add(text, inner);
        foreach (var inner in type.NestedTypes)
            Add(text, inner, use);
        foreach (var field in type.Fields)
        {
            var label = field.IsList() ? "repeated" : field.IsRequired() ? "required" : "optional";
            var kind = field.IsMessage() || field.IsEnum() ? field.TypeName : field.Kind().ToLowerInvariant();
            var start = field.DefaultValue is { Length: > 0 } value ? $" [default = {value}]" : "";
            text.Append($"  {label} {kind} {field.Name} = {field.Number}{start};\n");
            // A full type name starts with a dot, as in .P.Move; a scalar such as int32 does not
            // and leads nowhere.
            if (kind[0] == '.')
                use(kind[1..]);
        }
        text.Append("}\n");
    }
}
