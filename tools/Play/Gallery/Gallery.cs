using System.Numerics;
using Courtlark.Engine;

namespace Courtlark.Play;

/// <summary>A moment of a match, with everything that a match shows.</summary>
static class Gallery
{
    static readonly (string Name, string Team, string Body, string Skin, string Role, string Upper, Vector3 Place, float Turn, string Clip, float At)[] players =
    [
        ("Rio", "#FF7A3C", "Manbody1", "Asians", "rio", "tank", new(2.62f, 0, 8.28f), 23, "shoot", .52f),
        ("Dex", "#4C8DFF", "Manbody1", "Wheat", "dex", "jersey", new(1.42f, 0, 9.48f), 208, "block", .62f),
        ("Sol", "#FF7A3C", "Manbody1", "Wukong", "sol", "tank", new(-1.15f, 0, 10.7f), -30, "boxoutStand", 0),
        ("Ivo", "#4C8DFF", "Manbody2", "American", "ivo", "jersey", new(-0.36f, 0, 11.8f), -12, "boxoutStand", .3f),
        ("Mia", "#FF7A3C", "Girlbody1", "Europeans", "mia", "tank", new(-3.3f, 0, 7.45f), 62, "requireBallStand", .4f),
        ("Lea", "#4C8DFF", "Girlbody1", "American", "lea", "jersey", new(-1.88f, 0, 8.4f), -122, "defense", .2f),
    ];

    public static void Build()
    {
        App.Quality = 2;
        var court = Assets.Load<SceneObject>($"Scenes/{Rehearsal.Court}")!.Need("Court").Copy();
        var eye = new SceneObject("Camera") { Tag = "MainCamera", Position = new(4.2f, 3.62f, 0) };
        eye.Forward = new Vector3(0.5f, 1.9f, 10) - eye.Position;
        var camera = eye.Add<Camera>();
        (camera.FieldOfView, camera.Sees) = (33, ~Layers.Mask("GUI"));
        Screens.Build();

        var feet = new List<Vector4>();
        foreach (var (name, team, body, skin, role, upper, place, turn, clip, at) in players)
        {
            var build = body switch { "Girlbody1" => "girl", "Manbody2" => "wide", _ => "lean" };
            var player = Figure.Place(body, skin, "head_" + role, place, turn, "head_hair_" + role, $"{build}_upper_{upper}", $"{build}_lower_shorts", "feet_shoes_high");
            Figure.Play(player, clip, at, build == "wide" ? "Man2anim" : "tongyong-nv").Speed = 0;
            Screens.AddName(place + new Vector3(0, 2.15f, 0), name, team);
            foreach (var side in (float[])[-0.2f, 0.2f])
            {
                var foot = Vector3.Transform(new(side, 0, 0.04f), player.ToWorld);
                feet.Add(new(foot.X, foot.Z, 0.22f, 0.62f));
            }
        }
        var floor = court.Need<MeshRenderer>("Floor").Material!;
        floor.Set("_Feet", [.. feet]);
        floor.Set("_FeetCount", feet.Count);
        floor.Set("_Marked", new Vector4(players[0].Place.X, players[0].Place.Z, 0.52f, 0.1f));

        var ball = Assets.Load<SceneObject>("Model/Ball")!.Copy();
        ball.Position = new(2.34f, 3.52f, 9.05f);
        ball.Rotation = Turn.By(50, 30, 20);
    }
}
