using System.Numerics;

namespace Courtlark.Engine;

/// <summary>From where, and how, the world is seen. Matrices take rows on their left, as in System.Numerics; depth in the picture is -1 to 1.</summary>
readonly struct View
{
    readonly Vector4 left, right, bottom, top, near;

    View(Matrix4x4 toClip, Vector3 eye, Quaternion turn)
    {
        ToClip = toClip;
        Eye = eye;
        Forward = Vector3.Transform(Vector3.UnitZ, turn);
        Right = Vector3.Transform(Vector3.UnitX, turn);
        Up = Vector3.Transform(Vector3.UnitY, turn);
        var x = new Vector4(toClip.M11, toClip.M21, toClip.M31, toClip.M41);
        var y = new Vector4(toClip.M12, toClip.M22, toClip.M32, toClip.M42);
        var z = new Vector4(toClip.M13, toClip.M23, toClip.M33, toClip.M43);
        var w = new Vector4(toClip.M14, toClip.M24, toClip.M34, toClip.M44);
        left = Plane(w + x);
        right = Plane(w - x);
        bottom = Plane(w + y);
        top = Plane(w - y);
        near = Plane(w + z);
    }

    public Matrix4x4 ToClip { get; }
    public Vector3 Eye { get; }
    public Vector3 Forward { get; }
    public Vector3 Right { get; }
    public Vector3 Up { get; }

    /// <summary>The slope is that of the upper edge, seen from the eye.</summary>
    public static View Perspective(Vector3 eye, Quaternion turn, float slope, float aspect, float near, float far) => Make(eye, turn, new(
        1 / (slope * aspect), 0, 0, 0,
        0, 1 / slope, 0, 0,
        0, 0, (far + near) / (far - near), 1,
        0, 0, -2 * far * near / (far - near), 0));

    /// <summary>The size is half the height, in metres.</summary>
    public static View Flat(Vector3 eye, Quaternion turn, float size, float aspect, float near, float far) => Make(eye, turn, new(
        1 / (size * aspect), 0, 0, 0,
        0, 1 / size, 0, 0,
        0, 0, 2 / (far - near), 0,
        0, 0, -(far + near) / (far - near), 1));

    /// <summary>The size of a metre at this place, in halves of the picture's height.</summary>
    public float SizeOf(Vector3 place)
    {
        var (up, away) = (new Vector3(ToClip.M12, ToClip.M22, ToClip.M32), new Vector4(ToClip.M14, ToClip.M24, ToClip.M34, ToClip.M44));
        return up.Length() / MathF.Max(Vector4.Dot(away, new(place, 1)), 0.01f);
    }

    public bool Sees(Vector3 middle, float radius) =>
        Inside(left, middle, radius) && Inside(right, middle, radius) && Inside(bottom, middle, radius) && Inside(top, middle, radius) && Inside(near, middle, radius);

    static bool Inside(Vector4 plane, Vector3 middle, float radius) => Vector4.Dot(plane, new(middle, 1)) > -radius;

    static Vector4 Plane(Vector4 plane) => plane / MathF.Max(new Vector3(plane.X, plane.Y, plane.Z).Length(), 1e-9f);

    static View Make(Vector3 eye, Quaternion turn, Matrix4x4 projection)
    {
        var toView = Matrix4x4.CreateTranslation(-eye) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(turn));
        return new(toView * projection, eye, turn);
    }
}
