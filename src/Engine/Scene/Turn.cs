using System.Numerics;

namespace Courtlark.Engine;

public static class Turn
{
    public static Quaternion By(float x, float y, float z) => default!;
    public static Quaternion About(Vector3 axis, float degrees) => default!;
    public static Quaternion Look(Vector3 forward, Vector3? up = null) => default!;
    public static Quaternion Towards(Quaternion from, Quaternion to, float most) => default!;
    public static float Towards(float from, float to, float most) => default!;
    public static float Angle(Vector3 a, Vector3 b) => default!;
    public static float Damp(float from, float to, ref float speed, float time) => default!;
}
