using System.Numerics;
using Courtlark.Engine;

namespace Courtlark.Game;

/// <summary>The ten players beside each other, to look at bodies, clothes and clips.</summary>
static class LineUp
{
    static readonly (string Body, string Skin, string Role, string Build, string Upper, string Lower, string Shoes)[] players =
    [
        ("Girlbody1", "Europeans", "mia", "girl", "tank", "shorts", "low"),
        ("Manbody1", "Wheat", "dex", "lean", "jersey", "joggers", "high"),
        ("Manbody1", "Asians", "rio", "lean", "tank", "shorts", "low"),
        ("Manbody2", "American", "ivo", "wide", "hoodie", "joggers", "high"),
        ("Manbody2", "Wheat", "bo", "wide", "tank", "shorts", "high"),
        ("Manbody1", "Wukong", "sol", "lean", "tee", "joggers", "high"),
        ("Girlbody1", "American", "lea", "girl", "tee", "shorts", "high"),
        ("Manbody1", "Wukong", "ato", "lean", "hoodie", "joggers", "low"),
        ("Girlbody1", "American", "tee", "girl", "jersey", "shorts", "high"),
        ("Manbody1", "Wheat", "obi", "lean", "jersey", "joggers", "low"),
    ];

    /// <param name="clips">"run@.2" shows the clip at that moment, "run" plays it, "run+passChest" plays one on the other's legs.</param>
    /// <param name="eye">Where the camera stands and where it looks, each as x,y,z; the players stand along z = 6.</param>
    public static void Build(string eye, string target, string[] clips)
    {
        App.Quality = 2;
        Assets.Load<SceneObject>("Object/Court")!.Copy();
        Scenes.First<Light>()!.Object.Position = new(0, 0, 6);
        for (var i = 0; i < players.Length; i++)
        {
            var who = players[i];
            var figure = Figure.Place(who.Body, who.Skin, "head_" + who.Role, new((i - 2.5f) * 1.15f, 0, 6), 180 + (i - 2.5f) * 6,
                "head_hair_" + who.Role, $"{who.Build}_upper_{who.Upper}", $"{who.Build}_lower_{who.Lower}", "feet_shoes_" + who.Shoes);
            Move(figure, clips[i % clips.Length], who.Build == "wide" ? "Man2anim" : "tongyong-nv");
        }

        var camera = new SceneObject("Camera") { Tag = "MainCamera", Position = Read(eye) };
        camera.Forward = Read(target) - camera.Position;
        camera.Add<Camera>().FieldOfView = 22;
    }

    static void Move(SceneObject figure, string clips, string build)
    {
        foreach (var text in clips.Split('+'))
        {
            var clip = text.Split('@');
            var state = Figure.Play(figure, clip[0], clip.Length > 1 ? float.Parse(clip[1]) : 0, build, isAbove: text != clips.Split('+')[0]);
            if (clip.Length > 1)
                state.Speed = 0;
        }
        if (clips.Contains("Ball") || clips.Contains("pass") || clips.Contains("shoot@"))
            Assets.Load<SceneObject>("Model/Ball")!.Copy(figure.Need("root/ball"));
    }

    static Vector3 Read(string text) => text.Split(',') is [var x, var y, var z] ? new(float.Parse(x), float.Parse(y), float.Parse(z)) : default;
}
