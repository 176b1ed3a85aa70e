using System.Numerics;

namespace Courtlark.Engine;

public static class Move
{
    public static float Towards(float from, float to, float most) => default!;
    public static Vector3 Towards(Vector3 from, Vector3 to, float most) => default!;
    public static float Damp(float from, float to, ref float speed, float time) => default!;
    public static bool Same(float a, float b) => default!;
}
