using System.Numerics;
using System.Runtime.InteropServices;

namespace Courtlark.Engine;

/// <summary>The values that all shaders know; Frame.glsl has the same list.</summary>
[StructLayout(LayoutKind.Sequential)]
struct FrameBlock
{
    public Matrix4x4 ToClip, ToShadow;
    public Vector4 Eye, Screen, Sun, SunColor, ShadeColor, HazeColor, HazeRange, RimColor, Rim, Around, Lamps, LampsAt, LampsReach;

    public void SetLight(Light? light, Atmosphere? atmosphere)
    {
        var sun = light != null ? -light.Object.Forward : Vector3.Normalize(new(-0.6f, 0.6f, -0.5f));
        var color = light != null ? light.Color.ToVector() * light.Strength : Vector4.One;
        Sun = new(sun, 0);
        SunColor = color;
        // The light from behind stands opposite the sun, lower and a little further back.
        Rim = new(Vector3.Normalize(new(-sun.X * 0.85f, sun.Y * 0.6f, -sun.Z * 1.6f)), 0);
        ShadeColor = (atmosphere?.Shade ?? new(0.56f, 0.5f, 0.72f)).ToVector();
        RimColor = (atmosphere?.Rim ?? new(1, 0.86f, 0.66f)).ToVector();
        Around = atmosphere?.Around.ToVector() ?? default;
        Lamps = atmosphere != null ? atmosphere.Lamps.ToVector() * new Vector4(new(atmosphere.LampStrength), 1) : default;
        LampsAt = new(atmosphere?.LampsAt ?? default, 0);
        LampsReach = new(atmosphere?.LampsReach ?? Vector3.One, 0);
        HazeColor = atmosphere?.Haze.ToVector() ?? default;
        HazeRange = atmosphere != null ? new(atmosphere.HazeFrom, 1 / MathF.Max(atmosphere.HazeTo - atmosphere.HazeFrom, 0.01f), 0, 0) : default;
    }
}
