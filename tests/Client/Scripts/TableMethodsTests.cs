using System.Reflection;
using System.Runtime.CompilerServices;

namespace Courtlark.Client.Tests;

/// <summary>Scripts call any public method of a table and name its parameters. TableMethods.txt holds the names that they rely on.</summary>
public class TableMethodsTests
{
    /// <summary>Those that scripts can call: arguments are numbers and texts, and no other method has the name.</summary>
    static IEnumerable<string> Methods() =>
        from assembly in (Assembly[])[typeof(ConfigBase).Assembly, typeof(ClientConfigCustomizer).Assembly]
        from type in assembly.GetTypes()
        where type.IsSubclassOf(typeof(ConfigBase)) && !type.IsAbstract
        from methods in type.GetMethods().Where(method => !method.IsSpecialName && method.DeclaringType!.IsSubclassOf(typeof(ConfigBase))).GroupBy(method => method.Name)
        where methods.Count() == 1
        let parameters = methods.Single().GetParameters()
        where parameters.Length > 0 && Array.TrueForAll(parameters, parameter => parameter.ParameterType.IsPrimitive || parameter.ParameterType == typeof(string))
        select $"{type.Name}.{methods.Key}({string.Join(", ", parameters.Select(parameter => parameter.Name))})";

    static string Here([CallerFilePath] string file = "") => file;

    [Fact]
    public void Names_that_scripts_rely_on_stay() =>
        Assert.Empty(File.ReadAllLines(Path.Combine(Path.GetDirectoryName(Here())!, "TableMethods.txt")).Except(Methods()));
}
