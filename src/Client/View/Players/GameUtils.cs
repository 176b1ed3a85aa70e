using System.Globalization;

namespace Courtlark.Client;

/// <summary>Small conversions and walks that views, screens and scripts share.</summary>
public static partial class GameUtils
{
    /// <summary>Calls back each time that the interval has passed; any excess time is dropped.</summary>
    public sealed class Timer4View(float m_timer, Action? m_onTimer, int m_loopTime = -1)
    {
        float m_counter;
        int _loop;

        /// <summary>Its owner may set and clear it.</summary>
        public bool stop;

        public Action? onTimer = m_onTimer;
        public float time => m_timer;
        public float _m_Counter { set => m_counter = value; }
        public int _Loop { set => _loop = value; }

        public void Update(float deltaTime)
        {
            if (stop)
                return;
            m_counter += deltaTime;
            if (m_counter <= m_timer)
                return;
            m_counter = 0;
            onTimer?.Invoke();
            if (m_loopTime != -1 && ++_loop >= m_loopTime)
                stop = true;
        }

        public void Reset()
        {
            m_counter = 0;
            _loop = 0;
        }

        public void SetTimer(float interval)
        {
            m_timer = interval;
            Reset();
        }

        public float Remaining() => m_timer - m_counter;
    }

    /// <summary>Scripts may replace these.</summary>
    public static Color red = new(1, 0, 0);
    public static Color yellow = new(1, 0.85f, 0);
    public static Color green = new(0.02f, 0.94f, 0.1f);

    public static SVector3 Convert(Vector3 vector) => new() { x = vector.X, y = vector.Y, z = vector.Z };

    /// <summary>Raw fixed-point numbers: 1024 is a metre.</summary>
    public static SVector3 Convert(IM.Vector3 vector) => new() { x = vector.x.raw, y = vector.y.raw, z = vector.z.raw };

    public static float String2Float(string text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : 0;

    public static float[] String2FloatList(string? text, char separator) =>
        Split(text, separator, part => float.Parse(part, NumberStyles.Float, CultureInfo.InvariantCulture));

    public static int[] String2IntList(string? text, char separator) =>
        Split(text, separator, part => int.Parse(part, CultureInfo.InvariantCulture));

    static T[] Split<T>(string? text, char separator, Converter<string, T> parse) =>
        string.IsNullOrEmpty(text) ? [] : Array.ConvertAll(text.Split(separator), parse);

    public static Vector2 String2Vector2(string? text, char separator) => String2FloatList(text, separator) is [var x, var y] ? new(x, y) : default;
    public static Vector3 String2Vector3(string? text, char separator) =>
        String2FloatList(text, separator) is [var x, var y, var z] ? new(x, y, z) : default;

    public static string Vector22String(Vector2 vector, char separator) =>
        string.Create(CultureInfo.InvariantCulture, $"{vector.X:f3}{separator}{vector.Y:f3}");
    public static string Vector32String(Vector3 vector, char separator) =>
        string.Create(CultureInfo.InvariantCulture, $"{vector.X:f3}{separator}{vector.Y:f3}{separator}{vector.Z:f3}");

    public static float Vector2Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
    public static Vector2 StripV3Y(Vector3 vector) => new(vector.X, vector.Z);
    public static Vector3 DummyV2Y(Vector2 vector) => new(vector.X, 0, vector.Y);

    public static Vector3 HorizonalNormalized(Vector3 lhs, Vector3 rhs)
    {
        var way = (lhs - rhs) with { Y = 0 };
        return way == Vector3.Zero ? way : Vector3.Normalize(way);
    }

    public static float HorizonalDistance(Vector3 lhs, Vector3 rhs) => ((lhs - rhs) with { Y = 0 }).Length();
    public static Bounds CreateBounds(Vector3 max, Vector3 min) => new((max + min) / 2, max - min);

    /// <summary>The quarter in which a point lies, as seen from an object.</summary>
    public static EDirection GetDirection(SceneObject reference, Vector3 target)
    {
        var way = HorizonalNormalized(target, reference.Position);
        var angle = Turn.Angle(way, reference.Forward);
        return angle < 45 ? EDirection.eForward
            : angle >= 135 ? EDirection.eBack
            : Vector3.Cross(way, reference.Forward).Y > 0 ? EDirection.eLeft
            : EDirection.eRight;
    }

    /// <summary>Index of the interval in a rising list that holds the value; the first and the last interval are open-ended.</summary>
    public static int BinarySearchLess(IReadOnlyList<Number> list, Number value)
    {
        var (low, high) = (0, list.Count - 1);
        while (high - low > 1)
        {
            var middle = (low + high) / 2;
            if (list[middle] == value)
                return middle;
            if (list[middle] < value)
                low = middle;
            else
                high = middle;
        }
        return low;
    }

    public static int GetStringLength(string text) => text.Length;

    /// <summary>Finds an object by name at any depth, starting with the parent itself.</summary>
    public static SceneObject? FindChildRecursive(SceneObject parent, string name) => parent.Name == name ? parent : parent.FindBelow(name);

    public static void SetLayerRecursive(SceneObject? what, int layer)
    {
        if (what == null)
            return;
        what.Layer = layer;
        foreach (var child in what.Children)
            SetLayerRecursive(child, layer);
    }

    /// <summary>Changes the shared material, and so everything that uses it.</summary>
    public static void SetRenderQueue(SceneObject what, int queue)
    {
        foreach (var renderer in what.AllBelow<Renderer>())
            renderer.SharedMaterial?.Queue = queue;
    }

    /// <summary>Texts keep their colour.</summary>
    public static void SetWidgetColorRecursive(SceneObject? what, Color color)
    {
        if (what == null)
            return;
        foreach (var widget in what.AllBelow<Widget>(inactive: true))
            if (widget is not Label)
                widget.Color = color;
    }

    public static Component? GetComponentInChild(SceneObject what, string path, Type type) =>
        what.Find(path)?.Components.FirstOrDefault(type.IsInstanceOfType);

    public static void LoadTextureByWWW(string path, Component owner, Action<Texture> onFinish) =>
        ResourceLoadManager.Instance.LoadTextureByWWW(path, owner, onFinish);
}
