using System.Numerics;
using Courtlark.Engine;

namespace Courtlark.Game;

/// <summary>The court with a few plain figures: what the window shows until there is a game to start.</summary>
static class Gallery
{
    /// <summary>Where the floor is dark under them: x, z, size, strength.</summary>
    static readonly List<Vector4> feet = [];

    public static void Build()
    {
        var floor = Court.Build().Need<MeshRenderer>("Floor");
        floor.SharedMaterial?.Set("_Marked", new Vector4(2.62f, 8.28f, 0.52f, 0.1f));
        var eye = new SceneObject("Camera") { Tag = "MainCamera", Position = new(4.2f, 3.62f, 0) };
        eye.Forward = new Vector3(0.5f, 1.9f, 10) - eye.Position;
        var camera = eye.Add<Camera>();
        (camera.FieldOfView, camera.Sees) = (33, ~Layers.Mask("GUI"));
        Screens.Build();
        AddFigure(new(2.62f, 0, 8.28f), 23, "#D8A07A", "#F2652B", "Noah");
        AddFigure(new(1.42f, 0, 9.48f), 208, "#8F5A3E", "#F1F3F6", "Okon");
        AddFigure(new(-1.15f, 0, 10.7f), -30, "#7A4A35", "#F2652B", "Big Ro");
        AddFigure(new(-0.36f, 0, 11.8f), -12, "#D79B74", "#F1F3F6", "Ivo");
        AddFigure(new(-3.3f, 0, 7.45f), 62, "#E9B48C", "#F2652B", "小林");
        AddFigure(new(-1.88f, 0, 8.4f), -122, "#E6B08C", "#1E4FB8", "Finn");

        floor.SharedMaterial?.Set("_Feet", [.. feet]);
        floor.SharedMaterial?.Set("_FeetCount", feet.Count);

        var ball = new Modeller();
        ball.Round(default, _ => 0.1225f, _ => Color.Parse("#F07A2A"), 14, 0.9f);
        var thrown = Court.Place(new("Ball"), "Leather", "Court/Ball", ball.Mesh);
        thrown.Position = new(2.34f, 3.52f, 9.05f);
        thrown.Rotation = Turn.By(50, 30, 20);

        var sun = new SceneObject("Sun") { Position = new(-1.5f, 0, 10.8f), Forward = new(0.66f, -0.6f, 0.46f) };
        sun.Add<Light>();
        sun.Add<Atmosphere>();
    }

    /// <summary>Also when the scene changes meanwhile.</summary>
    public static void EndWith(string picture, float seconds) => new SceneObject("Photographer") { SurvivesScenes = true }.Add<Light>().After(seconds, () =>
    {
        App.SavePicture(picture);
        App.Quit();
    }, real: true);

    static void AddFigure(Vector3 place, float turn, string skin, string shirt, string name)
    {
        var (s, c) = (Color.Parse(skin), Color.Parse(shirt));
        var m = new Modeller();
        m.Round(new(0, 1.77f, 0), _ => 0.125f, _ => s);
        m.Capsule(new(0, 1.5f, 0), new(0, 1.66f, 0), 0.055f, 0.055f, s);
        m.Capsule(new(0, 1.08f, 0), new(0, 1.38f, 0), 0.15f, 0.18f, c);
        m.Capsule(new(0, 0.98f, 0), new(0, 1.04f, 0), 0.17f, 0.16f, Color.Parse("#2B2350"));
        foreach (var side in (float[])[-1, 1])
        {
            m.Capsule(new(side * 0.21f, 1.46f, 0), new(side * 0.36f, 1.26f, 0.12f), 0.06f, 0.05f, s);
            m.Capsule(new(side * 0.36f, 1.26f, 0.12f), new(side * 0.3f, 1.3f, 0.4f), 0.05f, 0.04f, s);
            m.Capsule(new(side * 0.1f, 0.95f, 0), new(side * 0.17f, 0.55f, 0.1f), 0.1f, 0.075f, Color.Parse("#2B2350"));
            m.Capsule(new(side * 0.17f, 0.55f, 0.1f), new(side * 0.2f, 0.12f, -0.02f), 0.065f, 0.045f, s);
            m.Capsule(new(side * 0.2f, 0.06f, -0.05f), new(side * 0.21f, 0.05f, 0.14f), 0.055f, 0.05f, Color.White);
        }
        var figure = Court.Place(new("Figure"), "Body", "Toon/Advanced Outline", m.Mesh);
        figure.Position = place;
        figure.Rotation = Turn.By(0, turn, 0);
        foreach (var side in (float[])[-0.2f, 0.2f])
        {
            var foot = Vector3.Transform(new(side, 0, 0.04f), figure.ToWorld);
            feet.Add(new(foot.X, foot.Z, 0.22f, 0.62f));
        }
        Screens.AddName(place + new Vector3(0, 2.15f, 0), name, shirt == "#F2652B" ? "#FF7A3C" : "#4C8DFF");
    }
}
