using System.Numerics;

namespace Courtlark.Engine;

/// <summary>One in each scene: what the look adds to the light.</summary>
public sealed class Atmosphere : Component
{
    /// <summary>Camera heights in metres: up to the first the evening light shows fully; from the second on the picture is calm, to find players at a glance.</summary>
    const float LOW = 2.6f, HIGH = 4.6f;

    /// <summary>Seconds in which the picture calms down after a close shot.</summary>
    const float QUIETING_TIME = 0.5f;

    float quiet;

    /// <summary>What is left of a colour in the shade.</summary>
    [Setting] public Color Shade { get; set; } = new(0.56f, 0.5f, 0.72f);

    /// <summary>Covers what is far away; its alpha is the most that it covers.</summary>
    [Setting] public Color Haze { get; set; } = new(0.95f, 0.8f, 0.76f, 0.8f);

    /// <summary>Light from behind, along the edges of bodies.</summary>
    [Setting] public Color Rim { get; set; } = new(1, 0.86f, 0.66f);

    /// <summary>Warm light that falls into the picture from an upper corner; alpha is its strength.</summary>
    [Setting] public Color Wash { get; set; } = new(1, 0.66f, 0.34f, 0.2f);

    /// <summary>Whether it comes from the right, where the sun stands.</summary>
    [Setting] public bool WashFromRight { get; set; }

    /// <summary>What stands around the court is seen through this colour; alpha is its strength.</summary>
    [Setting] public Color Around { get; set; } = new(0.94f, 0.86f, 0.86f, 0.4f);

    /// <summary>The light below two lamps, one at each side. Alpha is how little of it, and of <see cref="Around"/>, reaches roofs and tree tops.</summary>
    [Setting] public Color Lamps { get; set; } = new(1.26f, 1.04f, 0.82f, 0.8f);
    [Setting] public float LampStrength { get; set; } = 1;

    /// <summary>The middle of the right lamp's light, and how far it reaches, in metres.</summary>
    [Setting] public Vector3 LampsAt { get; set; } = new(7, 1.2f, 18);
    [Setting] public Vector3 LampsReach { get; set; } = new(3.8f, 3.4f, 7);
    [Setting] public float HazeFrom { get; set; } = 15.5f;
    [Setting] public float HazeTo { get; set; } = 61.5f;
    [Setting] public float Glow { get; set; } = 0.13f;
    [Setting] public float Contrast { get; set; } = 0.3f;
    [Setting] public float Vignette { get; set; } = 0.62f;

    /// <summary>For scenes in which little moves: at quality 1 they are drawn at full resolution, however slow the frames are.</summary>
    [Setting] public bool KeepsResolution { get; set; }

    protected override void OnLateFrame() => quiet = QuietAt(Camera.Main?.Object.Position.Y ?? 0, quiet + Clock.Delta / QUIETING_TIME);

    /// <summary>How calm a picture from this height is, from 0 to 1.</summary>
    internal float QuietAt(float height) => QuietAt(height, quiet);

    static float QuietAt(float height, float most)
    {
        var part = Math.Clamp((height - LOW) / (HIGH - LOW), 0, 1);
        return MathF.Min(Move.Smooth(part), most);
    }

    internal override void JoinArea() => Painter.Atmospheres.Add(this);
    internal override void LeaveArea() => Painter.Atmospheres.Remove(this);
}
