using System.Numerics;
using System.Reflection;
using System.Reflection.Emit;
using System.Security.Cryptography;
using Courtlark.Content.Motion;
using Courtlark.Content.Portable;

namespace Courtlark.Content.Tests;

/// <summary>Every player makes the content himself, and copies of a match only agree when they read the same bytes.</summary>
public class PortableTests
{
    /// <summary>What IEEE 754 fixes to the bit, or what works on each component alone.</summary>
    static readonly HashSet<string> exact =
    [
        "Abs", "Ceiling", "Clamp", "Floor", "ILogB", "IsFinite", "IsNaN", "Max", "Min", "Round", "ScaleB", "Sign", "Sqrt", "Parse", "TryParse", "ToString", "CompareTo",
        ".ctor", "get_UnitX", "get_UnitY", "get_UnitZ", "get_Zero", "get_One",
        "op_Addition", "op_Subtraction", "op_Multiply", "op_Division", "op_UnaryNegation", "op_Equality", "op_Inequality",
    ];

    static readonly Dictionary<short, OpCode> codes = typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    [Fact]
    public void Clips_and_shots_are_made_without_the_functions_that_differ_between_systems()
    {
        const BindingFlags all = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;
        var calls = (from type in typeof(Scalar).Assembly.GetTypes()
                     where type.Namespace is "Courtlark.Content.Motion" or "Courtlark.Content.Shots" or "Courtlark.Content.Portable"
                     from caller in type.GetMembers(all).OfType<MethodBase>()
                     from called in Calls(caller)
                     let owner = called.DeclaringType!
                     where owner == typeof(Math) || owner == typeof(MathF) || owner == typeof(float) || owner == typeof(double) || owner.Namespace == "System.Numerics"
                     let isExact = exact.Contains(called.Name) && (owner.Namespace == "System" || owner == typeof(Vector3) || called.IsConstructor)
                     select (isExact, Text: $"{type.Name}.{caller.Name} calls {owner.Name}.{called.Name}")).ToList();
        Assert.NotEmpty(calls);
        Assert.Equal("", string.Join('\n', calls.Where(call => !call.isExact).Select(call => call.Text)));
    }

    [Fact]
    public void The_portable_functions_agree_with_those_of_the_system()
    {
        for (var x = -9f; x <= 9; x += .0625f)
        {
            Assert.Equal(MathF.Sin(x), Scalar.Sin(x), 1e-6f);
            Assert.Equal(MathF.Cos(x), Scalar.Cos(x), 1e-6f);
            Assert.Equal(MathF.Tanh(x), Scalar.Tanh(x), 1e-6f);
            Assert.Equal(MathF.Acos(x / 9), Scalar.Acos(x / 9), 1e-6f);
            Assert.Equal(MathF.Atan2(x, 2 - x * x), Scalar.Atan2(x, 2 - x * x), 1e-6f);
            Assert.Equal(1, Scalar.Exp(x) / MathF.Exp(x), 1e-6f);
            Assert.Equal(MathF.Pow(MathF.Abs(x / 9), 1.7f), Scalar.Pow(MathF.Abs(x / 9), 1.7f), 1e-6f);

            Vector3 axis = Vector3.Normalize(new(MathF.Sin(5 * x), MathF.Cos(3 * x), MathF.Sin(x + 1))), point = new(1, -2, .5f);
            Rotation a = Rotation.Around(axis, x), b = Rotation.Around(Vector3.UnitY, 1 - x);
            Assert.InRange(Vector3.Distance(Vector3.Transform(point, Quaternion.CreateFromAxisAngle(axis, x)), Vectors.Transform(point, a)), 0, 1e-5);
            AssertSame((Quaternion)a * b, a * b);
            AssertSame(Quaternion.Slerp(a, b, .3f), Rotation.Slerp(a, b, .3f));
            AssertSame(a, Rotation.FromAxes(Vectors.Transform(Vector3.UnitX, a), Vectors.Transform(Vector3.UnitY, a), Vectors.Transform(Vector3.UnitZ, a)));
        }

        static void AssertSame(Quaternion expected, Quaternion actual) => Assert.InRange(Math.Min((expected - actual).Length(), (expected + actual).Length()), 0, 1e-5);
    }

    /// <summary>Holds every bit, so any system that computes otherwise fails here. It changes only when the functions do.</summary>
    [Fact]
    public void The_portable_functions_give_the_same_bits_everywhere()
    {
        List<float> values = [];
        for (var x = -9f; x <= 9; x += .03f)
        {
            var a = Rotation.Around(Vectors.Normalize(new(x, 1, 2 - x)), x);
            var turn = Rotation.Normalize(Rotation.Slerp(a, Rotation.Around(Vector3.UnitY, 1 - x), .3f) * a);
            var point = Vectors.Lerp(Vectors.Transform(new(1, x, 3), turn), Vector3.UnitX, .7f);
            values.AddRange(Scalar.Sin(x), Scalar.Cos(x), Scalar.Tanh(x), Scalar.Acos(x / 9), Scalar.Atan2(x, 2 - x * x), Scalar.Exp(x), Scalar.Pow(x, 1.7f),
                Scalar.Lerp(x, 3, .3f), Scalar.WrapAngle(x), point.X, point.Y, point.Z);
        }
        Assert.Equal("898FCEDB67F2F3FD", Digest(values.SelectMany(BitConverter.GetBytes)));
    }

    /// <summary>The recipes in Fixture are this test's own. When the way that clips are made changes, take the new digest from the failure.</summary>
    [Fact]
    public void A_recipe_gives_the_same_files_everywhere()
    {
        var folder = Directory.CreateTempSubdirectory("courtlark-test-");
        try
        {
            MatchFiles.Write(ClipSet.Read(Path.Combine(AppContext.BaseDirectory, "Fixture")), folder.FullName);
            Assert.Equal("EA5DBCFACA24EF0E", Digest(Directory.GetFiles(folder.FullName).Order(StringComparer.Ordinal).SelectMany(File.ReadAllBytes)));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    static string Digest(IEnumerable<byte> bytes) => Convert.ToHexString(SHA256.HashData([.. bytes]))[..16];

    /// <summary>The methods that a method's compiled code names.</summary>
    static IEnumerable<MethodBase> Calls(MethodBase method)
    {
        var bytes = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        for (var at = 0; at < bytes.Length;)
        {
            var code = codes[bytes[at] == 0xFE ? (short)(0xFE00 | bytes[at + 1]) : bytes[at]];
            at += code.Size;
            if (code.OperandType == OperandType.InlineMethod)
                yield return method.Module.ResolveMethod(BitConverter.ToInt32(bytes, at), method.DeclaringType!.GetGenericArguments(),
                    method.IsGenericMethod ? method.GetGenericArguments() : null)!;
            at += code.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(bytes, at),
                _ => 4,
            };
        }
    }
}
