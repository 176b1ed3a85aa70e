using System.Numerics;
using Courtlark.Engine;

namespace Courtlark.Game;

/// <summary>A moment on the court of Lantern Hill, with everything that a match shows.</summary>
static class Gallery
{
    static readonly (string Name, string Team, string Build, string Skin, string Role, string Clothes, Vector3 Place, float Turn, string Clip)[] players =
    [
        ("Noah", "#FF7A3C", "lean", "Wheat", "dex", "tank", new(2.62f, 0, 8.28f), 15, "standWithBallR"),
        ("Okon", "#4C8DFF", "lean", "Wukong", "sol", "jersey", new(1.6f, 0, 9.6f), 142, "defense"),
        ("Big Ro", "#FF7A3C", "wide", "American", "ivo", "tank", new(-1.15f, 0, 10.7f), 30, "boxoutStand"),
        ("Ivo", "#4C8DFF", "wide", "Europeans", "bruno", "jersey", new(-0.36f, 0, 11.8f), 192, "boxoutStand"),
        ("小林", "#FF7A3C", "girl", "Asians", "mika", "tank", new(-3.3f, 0, 7.45f), 62, "requireBallStand"),
        ("Finn", "#4C8DFF", "lean", "Europeans", "rafa", "jersey", new(-1.88f, 0, 8.4f), 238, "defense"),
    ];

    public static void Build()
    {
        var court = Assets.Load<SceneObject>("Object/Court")!.Copy();
        var eye = new SceneObject("Camera") { Tag = "MainCamera", Position = new(4.2f, 3.62f, 0) };
        eye.Forward = new Vector3(0.5f, 1.9f, 10) - eye.Position;
        eye.Add<Camera>().FieldOfView = 33;
        Screens.Build();

        var feet = new List<Vector4>();
        foreach (var (name, team, build, skin, role, clothes, place, turn, clip) in players)
        {
            var body = build switch { "girl" => "Girlbody1", "wide" => "Manbody2", _ => "Manbody1" };
            var figure = Figure.Place(body, skin, "head_" + role, place, turn,
                "head_hair_" + role, $"{build}_upper_{clothes}", $"{build}_lower_shorts", "feet_shoes_high");
            Figure.Play(figure, clip, place.X % 1, build == "wide" ? "Man2anim" : "tongyong-nv");
            Screens.AddName(place + new Vector3(0, 2.15f, 0), name, team);
            foreach (var side in (float[])[-0.2f, 0.2f])
            {
                var foot = Vector3.Transform(new(side, 0, 0.04f), figure.ToWorld);
                feet.Add(new(foot.X, foot.Z, 0.22f, 0.62f));
            }
            if (name == "Noah")
                Assets.Load<SceneObject>("Model/Ball")!.Copy(figure.Find("root/ball"));
        }
        var floor = court.Need<MeshRenderer>("Floor").Material!;
        floor.Set("_Feet", [.. feet]);
        floor.Set("_FeetCount", feet.Count);
        floor.Set("_Marked", new Vector4(players[0].Place.X, players[0].Place.Z, 0.52f, 0.1f));
    }

    public static void EndWith(string picture, float seconds) => Camera.Main!.After(seconds, () =>
    {
        App.SavePicture(picture);
        App.Quit();
    }, real: true);
}
