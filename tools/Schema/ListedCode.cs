/*
 * Generates the class Listed, whose overloads of Of each take one enumeration, so the argument's
 * type picks the check. The code that MessageCode generates calls them as it reads and writes
 * enumeration fields; a value comes back unchanged or raises a MessageException. Enumerations are
 * gathered at file level and directly inside top-level messages, and Ranges turns their numbers
 * into a pattern.
 */
using System.Text;
using Google.Protobuf.Reflection;

namespace Courtlark.Schema;

/// <summary>For each enumeration that fields use, the check that a value is one of its own.</summary>
static class ListedCode
{
    public static string Of(FileDescriptorSet schema)
    {
        var code = new StringBuilder("namespace Courtlark.Protocol;\n\nstatic class Listed\n{\n");
        foreach (var file in schema.Files)
        {
            foreach (var type in file.EnumTypes)
                Add(code, $"{file.Package}.{type.Name}", type);
            foreach (var outer in file.MessageTypes)
                foreach (var type in outer.EnumTypes)
                    Add(code, $"{file.Package}.{outer.Name}.{type.Name}", type);
        }
        return code.Append("}\n").ToString();
    }

    static void Add(StringBuilder code, string name, EnumDescriptorProto type)
    {
        // Ids travel in the packet's header and errors as plain numbers.
        if (type.Name is "MsgID" or "ErrorID")
            return;
        // Doubled braces come out single, so the generated exception text formats the value when
        // it is thrown.
        code.Append($"    public static {name} Of({name} value) => (int)value is {Ranges(type)} ? value : throw new MessageException($\"{type.Name} has no value {{(int)value}}\");\n");
    }

    static string Ranges(EnumDescriptorProto type)
    {
        var ranges = new List<(int First, int Last)>();
        // Names that share a number would break a run, so duplicates go first. The numbers 0, 1, 2
        // and 5 become ">= 0 and <= 2 or 5", which needs no brackets because "and" binds tighter
        // than "or".
        foreach (var number in type.Values.Select(value => value.Number).Distinct().Order())
            if (ranges.Count > 0 && ranges[^1].Last == number - 1)
                ranges[^1] = (ranges[^1].First, number);
            else
                ranges.Add((number, number));
        return string.Join(" or ", ranges.Select(range => range.First == range.Last ? $"{range.First}" : $">= {range.First} and <= {range.Last}"));
    }
}
