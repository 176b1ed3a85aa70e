using System.Buffers;
using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;

namespace Courtlark.Engine;

/// <summary>
/// A GLSL file of content/Shaders, with directives of its own:
/// <code>
/// #queue 2500                                 when it is drawn
/// uniform float _Grey = 0;                    a property and its start value; textures start "white", "black" or at a path
/// #pass outline cull=front blend=alpha        a pass begins; also fill, test, write, cut, marks, covered = yes or no
/// #vertex                                     its vertex stage; without one, the mesh is placed as it is
/// #fragment                                   its pixels
/// #include "Light"                            another file of content/Shaders
/// #ifdef PLAIN                                short cuts for weak machines
/// </code>
/// Text before the first pass belongs to the fragment stage of all passes.
/// </summary>
public sealed partial class Shader : Asset
{
    static readonly Dictionary<string, Shader?> found = new(StringComparer.OrdinalIgnoreCase);
    static readonly Dictionary<string, Shader> builtIn = [];
    static readonly SearchValues<char> hexDigits = SearchValues.Create("0123456789ABCDEFabcdef");

    readonly List<ShaderPass> passes = [];
    readonly Dictionary<string, Property> properties = [];

    /// <summary>Numbers the files in messages of the compiler.</summary>
    readonly List<string> files = [];

    Shader() { }

    internal List<ShaderPass> Passes => passes;

    /// <summary>Parts of it show through what is in front of it, which therefore has to be drawn first.</summary>
    internal bool ShowsThrough { get; private set; }
    internal Dictionary<string, Property> Properties => properties;
    internal int Queue { get; private set; } = 2000;

    /// <summary>Null: it doesn't exist or isn't supported.</summary>
    public static Shader? Find(string name)
    {
        if (found.TryGetValue(name, out var shader))
            return shader;
        if (Assets.ReadText($"Shaders/{name}.glsl") is { } text)
        {
            shader = Read(text, $"Shaders/{name}.glsl");
            shader.Name = name;
            if (!shader.Compiles())
                shader = null;
        }
        return found[name] = shader;
    }

    /// <summary>Builds it for meshes on bones now, or the first frame that shows one has to wait for it.</summary>
    public void PrepareForBones()
    {
        if (!Gpu.IsOpen)
            return;
        foreach (var pass in passes)
            pass.Program(this, Stage.Skinned);
    }

    /// <summary>The shader, or a stand-in that is easy to notice, with a log line that names the missing one.</summary>
    internal static Shader Need(string name, string who)
    {
        if (Find(name) is { } shader)
            return shader;
        Log.Error($"{who}: the shader '{name}' is missing or broken; it belongs in Shaders/{name}.glsl");
        return BuiltIn("Missing");
    }

    internal static Shader BuiltIn(string name)
    {
        if (!builtIn.TryGetValue(name, out var shader))
        {
            builtIn[name] = shader = Read(BuiltInText(name), name + ".glsl");
            shader.Name = name;
        }
        return shader;
    }

    internal static string BuiltInText(string name)
    {
        using var file = new StreamReader(typeof(Shader).Assembly.GetManifestResourceStream(name + ".glsl")!);
        return file.ReadToEnd();
    }

    internal static Shader Read(string text, string file)
    {
        var shader = new Shader();
        var common = new StringBuilder();
        var section = common;
        ShaderPass? pass = null;
        var parts = new List<(ShaderPass Pass, StringBuilder Vertex, StringBuilder Fragment)>();
        Add(text, file);
        foreach (var (made, vertex, fragment) in parts)
        {
            made.Vertex = vertex.ToString();
            made.Fragment = common.ToString() + fragment;
            shader.passes.Add(made);
            shader.ShowsThrough |= made.IsCovered;
        }
        if (parts.Count == 0)
            Log.Error($"{file}: no line '#pass' begins a pass");
        return shader;

        void Add(string text, string file)
        {
            var number = shader.files.Count;
            shader.files.Add(file);
            var lineNumber = 0;
            section.Append($"#line 1 {number}\n");
            foreach (var line in text.AsSpan().EnumerateLines())
            {
                lineNumber++;
                if (line.StartsWith("#pass"))
                {
                    pass = ReadPass(line["#pass".Length..].ToString(), $"{file}, line {lineNumber}");
                    parts.Add((pass, new(), new()));
                    Begin(parts[^1].Fragment);
                }
                else if (line.StartsWith("#vertex") && pass != null)
                    Begin(parts[^1].Vertex);
                else if (line.StartsWith("#fragment") && pass != null)
                    Begin(parts[^1].Fragment);
                else if (line.StartsWith("#queue"))
                {
                    shader.Queue = int.Parse(line["#queue".Length..], CultureInfo.InvariantCulture);
                    section.Append('\n');
                }
                else if (line.StartsWith("#include"))
                {
                    var included = $"Shaders/{line["#include".Length..].Trim().Trim('"')}.glsl";
                    if (Assets.ReadText(included) is { } other)
                        Add(other, included);
                    else
                        Log.Error($"{file}, line {lineNumber}: there is no {included}");
                    section.Append($"#line {lineNumber + 1} {number}\n");
                }
                else
                    section.Append(shader.ReadProperty(line.ToString(), $"{file}, line {lineNumber}")).Append('\n');
            }

            void Begin(StringBuilder next)
            {
                section = next;
                section.Append($"#line {lineNumber + 1} {number}\n");
            }
        }
    }

    /// <summary>Logs what the compiler says, with the names of our files.</summary>
    internal void Report(ShaderPass pass, string message)
    {
        foreach (var line in message.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Take(3))
        {
            var place = PlaceInMessage().Match(line);
            var file = place.Success && int.Parse(place.Groups[1].Value) is var number && number < files.Count ? files[number] : files[0];
            Log.Error($"{file}{(place.Success ? $", line {place.Groups[2].Value}" : "")}{(pass.Name == "" ? "" : $" (pass {pass.Name})")}: {line}");
        }
    }

    internal static void Forget() => found.Clear();

    bool Compiles()
    {
        if (!Gpu.IsOpen)
            return passes.Count > 0;
        foreach (var pass in passes)
            if (!pass.Program(this, pass.Fills ? Stage.Screen : Stage.Rigid).IsWhole)
                return false;
        return passes.Count > 0;
    }

    static ShaderPass ReadPass(string text, string place)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var options = new Dictionary<string, string>();
        foreach (var word in words.Where(word => word.Contains('=')))
            options[word[..word.IndexOf('=')]] = word[(word.IndexOf('=') + 1)..];
        var blend = Choice("blend", Blend.None);
        var fills = Flag("fill", false);
        var pass = new ShaderPass
        {
            Name = words.FirstOrDefault(word => !word.Contains('=')) ?? "",
            Blend = blend,
            Fills = fills,
            Cull = Choice("cull", fills ? Cull.None : Cull.Back),
            TestsDepth = Flag("test", !fills),
            WritesDepth = Flag("write", !fills && blend == Blend.None),
            IsCut = Flag("cut", false),
            Marks = Flag("marks", false),
            IsCovered = Flag("covered", false),
        };
        foreach (var unknown in options.Keys)
            Log.Error($"{place}: a pass has no '{unknown}'; it has blend, cull, fill, test, write, cut, marks, covered");
        return pass;

        bool Flag(string name, bool missing) => options.Remove(name, out var value) ? value == "yes" : missing;

        T Choice<T>(string name, T missing) where T : struct, Enum
        {
            if (!options.Remove(name, out var value))
                return missing;
            if (Enum.TryParse<T>(value, true, out var choice))
                return choice;
            Log.Error($"{place}: {name}={value}; it can be {string.Join(", ", Enum.GetNames<T>()).ToLowerInvariant()}");
            return missing;
        }
    }

    /// <summary>Keeps the start value of a property and gives the line without it.</summary>
    string ReadProperty(string line, string place)
    {
        var match = PropertyLine().Match(line);
        if (!match.Success)
            return line;
        var (type, name, value) = (match.Groups[1].Value, match.Groups[2].Value, match.Groups[4].Value.Trim());
        if (type == "sampler2D")
            properties[name] = new(value.Trim('"'), []);
        else if (TryReadNumbers(value, out var numbers))
            properties[name] = new(null, [numbers]);
        else
        {
            Log.Error($"{place}: '{value}' is no start value; write up to four numbers, or a colour as #RRGGBB");
            properties[name] = new(null, [default]);
        }
        return $"uniform {type} {name}{match.Groups[3].Value};";
    }

    internal static bool TryReadNumbers(string text, out Vector4 numbers)
    {
        numbers = default;
        if (text.StartsWith('#'))
        {
            if (text.Length is not (7 or 9) || text.AsSpan(1).ContainsAnyExcept(hexDigits))
                return false;
            numbers = Color.Parse(text).ToVector();
            return true;
        }
        var parts = text.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries);
        for (var i = 0; i < parts.Length; i++)
        {
            if (i == 4 || !float.TryParse(parts[i], CultureInfo.InvariantCulture, out var number))
                return false;
            numbers[i] = number;
        }
        return true;
    }

    [GeneratedRegex(@"^\s*uniform\s+(\w+)\s+(\w+)\s*(\[\w+\])?\s*(?:=\s*([^;]+))?;")]
    private static partial Regex PropertyLine();

    /// <summary>"0:12(5): error" or "0(12) : error" or "ERROR: 0:12:".</summary>
    [GeneratedRegex(@"(\d+)[:(](\d+)")]
    private static partial Regex PlaceInMessage();

    /// <summary>The start value: a texture's name, or up to four numbers.</summary>
    internal sealed record Property(string? Texture, Vector4[] Numbers);
}
