using System.Numerics;
using Courtlark.Engine;

namespace Courtlark.Game;

/// <summary>The court with a moment of a match: what the window shows until there is a game to start.</summary>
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
        AddPlayer("Manbody1", "Asians", "rafa", "lean", "tank", "shorts", "low", new(2.62f, 0, 8.28f), 23, "shoot", .52f);
        AddPlayer("Manbody1", "Wheat", "dex", "lean", "jersey", "joggers", "high", new(1.42f, 0, 9.48f), 208, "block", .62f);
        AddPlayer("Manbody1", "Wukong", "sol", "lean", "tank", "shorts", "high", new(-1.15f, 0, 10.7f), -30, "boxoutStand", 0);
        AddPlayer("Manbody2", "American", "ivo", "wide", "jersey", "shorts", "high", new(-0.36f, 0, 11.8f), -12, "boxoutStand", .3f);
        AddPlayer("Girlbody1", "Europeans", "mika", "girl", "tank", "shorts", "low", new(-3.3f, 0, 7.45f), 62, "requireBallStand", .4f);
        AddPlayer("Girlbody1", "American", "lena", "girl", "jersey", "shorts", "low", new(-1.88f, 0, 8.4f), -122, "defense", .2f);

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

    static void AddPlayer(string body, string skin, string role, string build, string upper, string lower, string shoes, Vector3 place, float turn, string clip, float at)
    {
        var player = Figure.Place(body, skin, "head_" + role, place, turn, "head_hair_" + role, $"{build}_upper_{upper}", $"{build}_lower_{lower}", "feet_shoes_" + shoes);
        Figure.Play(player, clip, at, build == "wide" ? "Man2anim" : "tongyong-nv").Speed = 0;
    }
}
