namespace Courtlark.Content.Places;

/// <summary>The round stage on which the hall shows the player's team. Its top is at y = 0.</summary>
static class HallStage
{
    const int SIDES = 72;

    /// <summary>From below: how high each disc reaches, its radius below and above, its colour.</summary>
    static readonly (float Top, float Below, float Above, string Color)[] discs =
    [
        (-0.42f, 2.42f, 2.42f, "#1C1740"),
        (-0.385f, 2.36f, 2.36f, "#F2C33C"),
        (-0.3f, 2.34f, 2.3f, "#2B2350"),
        (-0.04f, 1.98f, 1.98f, "#A93A2A"),
        (-0.012f, 1.98f, 1.94f, "#E86230"),
        (-0.008f, 1.8f, 1.8f, "#2C8578"),
        (-0.004f, 1.42f, 1.42f, "#FBF6EC"),
        (0, 1.385f, 1.385f, "#338F80"),
    ];

    public static void Write(string output)
    {
        var m = new Modeller();
        var below = -0.9f;
        foreach (var (top, radiusBelow, radiusAbove, color) in discs)
        {
            m.Cylinder(new(0, below, 0), new(0, top, 0), radiusBelow, radiusAbove, Modeller.Hex(color), SIDES, line: top < -0.02f ? 0.9f : 0);
            below = top - 0.02f;
        }
        Bodies.ModelFile.WriteThings(Path.Combine(output, "Model", "HallStage.glb"), [("Discs", default, m.Mesh, "Toon/Prop")]);
    }
}
