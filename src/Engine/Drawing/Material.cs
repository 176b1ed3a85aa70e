using System.Numerics;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;

namespace Courtlark.Engine;

/// <summary>A shader with its values. What was never set has the shader's start value.</summary>
public sealed partial class Material : Asset
{
    /// <summary>Textures of shaders' start values. Only the materials hold them: what a court has painted goes with the court.</summary>
    static readonly Dictionary<string, WeakReference<Texture>> plain = [];
    static readonly Vector4[] wholeTexture = [new(1, 1, 0, 0)];

    readonly Dictionary<string, Vector4[]> numbers = [];
    readonly Dictionary<string, Texture?> textures = [];
    readonly Dictionary<string, Texture> startTextures = [];
    int? queue;

    public Material(Shader shader) => Shader = shader;

    public Material(Material like)
    {
        Name = like.Name;
        Shader = like.Shader;
        queue = like.queue;
        foreach (var (name, values) in like.numbers)
            numbers[name] = [.. values];
        foreach (var (name, texture) in like.textures)
            textures[name] = texture;
    }

    public Shader Shader
    {
        get;
        set
        {
            field = value;
            Version++;
        }
    }

    public Color Color
    {
        get => NumbersOf("_Color") is [var c, ..] ? new(c.X, c.Y, c.Z, c.W) : Color.White;
        set => Set("_Color", value);
    }

    public Texture? MainTexture
    {
        get => textures.GetValueOrDefault("_MainTex");
        set => Set("_MainTex", value);
    }

    public Vector2 TextureOffset
    {
        get => new(Place.Z, Place.W);
        set => Set("_MainTexPlace", Place with { Z = value.X, W = value.Y });
    }

    public Vector2 TextureScale
    {
        get => new(Place.X, Place.Y);
        set => Set("_MainTexPlace", Place with { X = value.X, Y = value.Y });
    }

    /// <summary>Lower ones are drawn first: 2000 court, 3000 widgets, 13000 particles on them.</summary>
    public int Queue
    {
        get => queue ?? Shader.Queue;
        set => queue = value;
    }

    /// <summary>Incremented when a value changes, so that programs know whether theirs are up to date.</summary>
    internal int Version { get; private set; }

    Vector4 Place => numbers.TryGetValue("_MainTexPlace", out var place) ? place[0] : wholeTexture[0];

    public void Set(string name, float value) => Set(name, new Vector4(value));

    public void Set(string name, Color value) => Set(name, value.ToVector());

    public void Set(string name, Texture? value) => textures[name] = value;

    public void Set(string name, params ReadOnlySpan<Vector4> values)
    {
        ref var stored = ref CollectionsMarshal.GetValueRefOrAddDefault(numbers, name, out _);
        if (stored?.Length == values.Length)
        {
            if (values.SequenceEqual(stored))
                return;
            values.CopyTo(stored);
        }
        else
            stored = values.ToArray();
        Version++;
    }

    public float Get(string name) => NumbersOf(name) is [var first, ..] ? first.X : 0;

    public bool Has(string name) => Shader.Properties.ContainsKey(name);

    /// <summary>Lines such as "shader = Toon/Basic", "queue = 2500", "_Color = #F2652B", "_MainTex = Texture/Leather".</summary>
    internal static Material Read(string text, string file)
    {
        var lines = text.Split('\n').Select((line, i) => (Text: line.Trim(), Place: $"{file}, line {i + 1}")).Where(line => line.Text != "" && !line.Text.StartsWith("# ")).ToList();
        var first = lines.Find(line => line.Text.StartsWith("shader"));
        var material = new Material(Shader.Need(first.Text?[(first.Text.IndexOf('=') + 1)..].Trim() ?? "", first.Place ?? file));
        foreach (var (line, place) in lines)
            if (line.Split('=', 2, StringSplitOptions.TrimEntries) is not [var name, var value])
                Log.Error($"{place}: write a name, '=' and a value");
            else if (name == "queue" && int.TryParse(value, out var queue))
                material.Queue = queue;
            else if (material.Shader.Properties.TryGetValue(name, out var property))
                material.Read(name, value, property, place);
            else if (name != "shader")
                Log.Error($"{place}: {material.Shader.Name} has no '{name}'; it has {string.Join(", ", material.Shader.Properties.Keys)}");
        return material;
    }

    public ReadOnlySpan<Vector4> NumbersOf(string name)
    {
        if (numbers.TryGetValue(name, out var values))
            return values;
        if (name == "_MainTexPlace")
            return wholeTexture;
        return Shader.Properties.TryGetValue(name, out var property) ? property.Numbers : [];
    }

    /// <summary>Never null: a texture that is not there shows as the property's start value, a missing file as a checker.</summary>
    internal Texture TextureOf(string name)
    {
        if (textures.TryGetValue(name, out var texture) && texture != null)
            return texture;
        var start = Shader.Properties.TryGetValue(name, out var property) ? property.Texture : null;
        // Asked each time: after the engine has closed, a painted texture is gone from the card.
        return startTextures[name] = Plain(start is null or "" ? "white" : start);
    }

    internal static void Forget() => plain.Clear();

    void Read(string name, string value, Shader.Property property, string place)
    {
        if (property.Texture != null)
            Set(name, Plain(value));
        else if (Shader.TryReadNumbers(value, out var read))
            Set(name, read);
        else
            Log.Error($"{place}: '{value}' should be up to four numbers, or a colour as #RRGGBB");
    }

    static Texture Plain(string name)
    {
        if (plain.TryGetValue(name, out var known) && known.TryGetTarget(out var texture))
            return texture;
        texture = name switch
        {
            "white" => Fill(255, 255, 255),
            "black" => Fill(0, 0, 0),
            _ when PaintedName().Match(name) is { Success: true } how => Paint(how.Groups[1].Value, int.Parse(how.Groups[2].Value), int.Parse(how.Groups[3].Value)),
            _ => Assets.Load<Texture>(name),
        };
        if (texture == null)
        {
            Log.Error($"The texture '{name}' is missing; a checker stands in for it");
            texture = Texture.Missing;
        }
        plain[name] = new(texture);
        return texture;

        static Texture? Paint(string shader, int width, int height)
        {
            var texture = new Texture(width, height) { Name = shader, Repeat = true, HasMips = true };
            if (!Gpu.IsOpen)
                return texture;
            if (Shader.Find(shader) is not { } found)
                return null;
            var target = new RenderTarget(width, height, 0, false);
            Painter.Paint(target, new(found));
            target.Read(new(0, 0, width, height), texture);
            target.Destroy();
            return texture;
        }

        static Texture Fill(byte r, byte g, byte b)
        {
            var one = new Texture(1, 1);
            (one.Pixels[0], one.Pixels[1], one.Pixels[2], one.Pixels[3]) = (r, g, b, 255);
            return one;
        }
    }

    /// <summary>"painted by Paint/Noise 512 x 512": made once by a shader, in place of a file.</summary>
    [GeneratedRegex(@"^painted by (.+) (\d+) x (\d+)$")]
    private static partial Regex PaintedName();
}
