using System.Text;
using Google.Protobuf.Reflection;

namespace Courtlark.Schema;

/// <summary>The copying between messages and the match's own records, which have the same members under the same names.</summary>
static class ConverterCode
{
    /// <param name="names">The full names of the messages and enumerations that have such a twin; lines that begin with # are remarks.</param>
    public static IEnumerable<(string File, string Text)> Of(FileDescriptorSet schema, IEnumerable<string> names)
    {
        var twins = names.Where(line => line.Length > 0 && line[0] != '#').ToHashSet();
        foreach (var package in schema.Files.GroupBy(file => file.Package).OrderBy(package => package.Key))
        {
            var code = new StringBuilder();
            foreach (var type in package.SelectMany(file => file.EnumTypes).Where(type => twins.Remove($"{package.Key}.{type.Name}")))
            {
                var (message, record) = Pair(package.Key, type.Name);
                code.Append($"    public static {record} ToCore({message} cust_value) => ({record})cust_value;\n");
                code.Append($"    public static {message} ToOrigin({record} cust_value) => ({message})cust_value;\n");
            }
            foreach (var type in package.SelectMany(file => file.MessageTypes).Where(type => twins.Remove($"{package.Key}.{type.Name}")))
            {
                var (message, record) = Pair(package.Key, type.Name);
                Add(code, type, "ToCore", message, record, "orig_value");
                Add(code, type, "ToOrigin", record, message, "cust_value");
            }
            if (code.Length > 0)
                yield return (package.Key + ".Converter", $"namespace {package.Key}.core.conv;\n\npublic static class Converter\n{{\n{code}}}\n");
        }
        if (twins.Count > 0)
            throw new InvalidDataException("records.txt names what the schema lacks: " + string.Join(", ", twins));
    }

    static (string Message, string Record) Pair(string package, string name) => ($"global::{package}.{name}", $"global::{package}.core.{name}");

    static void Add(StringBuilder code, DescriptorProto type, string operation, string source, string target, string value)
    {
        code.Append($$"""

                public static {{target}} {{operation}}({{source}} {{value}})
                {
                    if ({{value}} == null)
                        throw new System.ArgumentNullException();
                    var copy = new {{target}}();

            """);
        foreach (var field in type.Fields)
        {
            var name = Names.Escaped(field.Name);
            code.Append("        ").Append((list: field.IsList(), kind: field.Kind()) switch
            {
                (true, "Message") => $"if ({value}.{name} != null) foreach (var item in {value}.{name}) if (item != null) copy.{name}.Add({operation}(item));",
                (true, _) => $"if ({value}.{name} != null) copy.{name}.AddRange({value}.{name});",
                (_, "Message") => $"if ({value}.{name} != null) copy.{name} = {operation}({value}.{name});",
                (_, "Enum") => $"copy.{name} = {operation}({value}.{name});",
                _ => $"copy.{name} = {value}.{name};",
            }).Append('\n');
        }
        code.Append("        return copy;\n    }\n");
    }
}
