using System.Numerics;

namespace Courtlark.Engine;

/// <summary>A widget that is a box, a capsule or a ring, sharp at every size.</summary>
public sealed class Shape : Widget
{
    /// <summary>A ring is as thick as its border, in the colour of the shape.</summary>
    [Setting] public bool Ring { get; set => Change(ref field, value); }

    /// <summary>Of the corners; more than half the height makes a capsule.</summary>
    [Setting] public float Radius { get; set => Change(ref field, value); }

    /// <summary>How far it leans to the right, for each unit upwards.</summary>
    [Setting] public float Slant { get; set => Change(ref field, value); }
    [Setting] public float Border { get; set => Change(ref field, value); }

    /// <summary>How far the shadow under it fades out.</summary>
    [Setting] public float Shadow { get; set => Change(ref field, value); }

    /// <summary>How much is there, 0 to 1: of a ring from the top clockwise, else from the left.</summary>
    [Setting] public float Amount { get; set => Change(ref field, value); } = 1;

    /// <summary>The colour at the bottom, or at the end of a ring; unset: the same all over.</summary>
    [Setting] public Color ColorTo { get; set => Change(ref field, value); }

    /// <summary>ColorTo is at the right, not at the bottom.</summary>
    [Setting] public bool Sideways { get; set => Change(ref field, value); }
    [Setting] public Color BorderColor { get; set => Change(ref field, value); } = new(1, 1, 1, 0.22f);
    [Setting] public Color ShadowColor { get; set => Change(ref field, value); } = Color.Bytes(14, 10, 34, 128);

    private protected override void Build(List<Quad> quads)
    {
        var amount = Math.Clamp(Amount, 0, 1);
        if (amount == 0)
            return;
        var area = Area;
        if (!Ring)
            area = area with { Width = area.Width * amount };
        if (Shadow > 0 && !Ring)
        {
            var under = area with { X = area.X - Shadow * 0.2f, Y = area.Y - Shadow * 0.6f, Width = area.Width + Shadow * 0.4f, Height = area.Height + Shadow * 0.4f };
            quads.Add(Make(under, Shadow, ShadowColor, ShadowColor, 0, 1));
        }
        if (Color.A > 0 || ColorTo.A > 0 || Border > 0)
            quads.Add(Make(area, 0, Color, ColorTo == default ? Color : ColorTo, Border, amount));
    }

    Quad Make(Rect area, float soft, Color color, Color colorTo, float border, float amount)
    {
        var half = new Vector2(area.Width, area.Height) / 2;
        var room = new Vector2(soft + half.Y * MathF.Abs(Slant), soft);
        var whole = new Rect(area.X - room.X, area.Y - room.Y, area.Width + room.X * 2, area.Height + room.Y * 2);
        var reach = half + room;
        return new(whole, new(-reach.X, -reach.Y, reach.X, reach.Y), color)
        {
            Marks = (Ring ? QuadMarks.Ring : QuadMarks.Box) | (Sideways ? QuadMarks.Sideways : 0),
            Amount = amount,
            ColorTo = Quad.Pack(colorTo),
            BorderColor = Quad.Pack(BorderColor),
            Half = half,
            Radius = MathF.Min(Radius, MathF.Min(half.X, half.Y)),
            Slant = Slant,
            Border = border,
            Soft = soft,
        };
    }
}
