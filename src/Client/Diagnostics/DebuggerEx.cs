namespace Courtlark.Client;

/// <summary>Shows developers the match's markers on the court and its debug messages, as long as those are on.</summary>
public sealed class DebuggerEx : Debugger
{
    const int CYLINDER_SIDES = 12;

    /// <summary>Off: the opponent of the first lesson stands still.</summary>
    public bool m_bEnableDefenderAction = true;

    readonly Dictionary<string, SceneObject> m_debugShapes = [];

    /// <summary>One unit wide.</summary>
    readonly Mesh cube = MakePrism(4, MathF.Sqrt(0.5f), 1);

    /// <summary>One unit wide, two high.</summary>
    readonly Mesh cylinder = MakePrism(CYLINDER_SIDES, 0.5f, 2);
    DebugStreamer _steamer = null!;

    public DebuggerEx() => Init();

    public static new DebuggerEx? Instance => Debugger.Instance as DebuggerEx;

    public override ISteamer Steamer => _steamer;

    public void Init() => _steamer = new SceneObject("Debug Streamer").Add<DebugStreamer>();

    public void Destroy() => _steamer.Object.Destroy();

    public override void Reset()
    {
        foreach (var shape in m_debugShapes.Values)
            shape.Destroy();
        m_debugShapes.Clear();
        _steamer.Enabled = EnableDebugMsg;
    }

    /// <summary>A cube, because that is quickest to draw.</summary>
    public override void DrawSphere(string type, IM.Vector3 pos, PredefColor color, float range) =>
        DrawSphere(type, IM.Utils.Convert(pos), ConvertColor(color), range);

    public override void DrawVector(string type, IM.Vector3 origin, IM.Vector3 vector, PredefColor color, float range) =>
        DrawVector(type, IM.Utils.Convert(origin), IM.Utils.Convert(vector), ConvertColor(color), range);

    public void DrawSphere(string type, Vector3 pos, Color color, float range) => Show(type, cube, color, pos, Quaternion.Identity, new(range));

    public void DrawVector(string type, Vector3 origin, Vector3 vector, Color color, float range)
    {
        var length = vector.Length();
        var turn = length > 0 ? Turn.Look(vector / length) * Turn.About(Vector3.UnitX, 90) : Quaternion.Identity;
        Show(type, cylinder, color, origin + vector / 2, turn, new(range, length / 2, range));
    }

    /// <summary>There is one shape of each name.</summary>
    void Show(string type, Mesh mesh, Color color, Vector3 place, Quaternion turn, Vector3 size)
    {
        if (!EnableDebugMsg)
        {
            Reset();
            return;
        }
        if (!m_debugShapes.TryGetValue(type, out var shape) || shape == null)
        {
            m_debugShapes[type] = shape = new(type);
            var seen = shape.Add<MeshRenderer>();
            seen.Mesh = mesh;
            if (Shader.Find("Unlit/Color") is { } plain)
                seen.SharedMaterial = new(plain);
        }
        shape.Position = place;
        shape.Rotation = turn;
        shape.Scale = size;
        shape.Get<MeshRenderer>()!.SharedMaterial?.Color = color;
    }

    public static Color ConvertColor(PredefColor predefColor) => predefColor switch
    {
        PredefColor.Black => new(0, 0, 0),
        PredefColor.Blue => new(0, 0, 1),
        PredefColor.Clear => new(0, 0, 0, 0),
        PredefColor.Cyan => new(0, 1, 1),
        PredefColor.Gray or PredefColor.Grey => new(0.5f, 0.5f, 0.5f),
        PredefColor.Green => new(0, 1, 0),
        PredefColor.Magenta => new(1, 0, 1),
        PredefColor.White => Color.White,
        PredefColor.Yellow => new(1, 0.92f, 0.016f),
        _ => new(1, 0, 0),
    };

    /// <summary>It stands upright, its middle in the origin.</summary>
    static Mesh MakePrism(int sides, float radius, float height)
    {
        var up = height / 2;
        var mesh = new Mesh { Points = [new(0, up, 0), new(0, -up, 0)] };
        for (var i = 0; i < sides; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / sides);
            mesh.Points.AddRange([new(radius * cos, up, radius * sin), new(radius * cos, -up, radius * sin)]);
            var (top, nextTop) = (2 + 2 * i, 2 + 2 * ((i + 1) % sides));
            var (bottom, nextBottom) = (top + 1, nextTop + 1);
            mesh.Triangles.AddRange([0, nextTop, top, 1, bottom, nextBottom, top, nextTop, bottom, bottom, nextTop, nextBottom]);
        }
        return mesh;
    }
}
