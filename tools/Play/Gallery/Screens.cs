using System.Numerics;
using Courtlark.Engine;

namespace Courtlark.Play;

/// <summary>What lies over the court: the screen of a match, with names above heads.</summary>
static class Screens
{
    public static SceneObject? Match { get; private set; }

    public static void Build() =>
        Match = Assets.Load<SceneObject>("Gallery/Match")?.Copy(Assets.Load<SceneObject>("Gallery/Screen")?.Copy());

    public static void AddName(Vector3 head, string name, string team)
    {
        if (Match?.Parent?.GetBelow<Camera>() is not { } screen || Assets.Load<SceneObject>("Kit/Tag")?.Copy(Match) is not { } tag)
            return;
        tag.Index = 0;
        tag.Position = screen.ViewToWorld(Camera.Main!.WorldToView(head));
        tag.LocalPosition = tag.LocalPosition with { Z = 0 };
        tag.Need<Label>("Name").Text = name;
        tag.Need<Shape>("Team").Color = Color.Parse(team);
    }
}
