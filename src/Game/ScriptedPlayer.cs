using System.Globalization;
using System.Numerics;
using Courtlark.Engine;

namespace Courtlark.Game;

/// <summary>
/// Plays by a written script, to look at the game where nobody sits before it. Each line waits some seconds and then does
/// something: "2 click 1074,633", "0.5 down W", "1 press J", "0 picture court.png", "0 until SceneYard", "0 quality 2", "1 quit".
/// What is waited for is a scene, or something in one: "0 until UIPause(Clone)".
/// Points count from the upper left corner, as if the window were 1280 by 720.
/// </summary>
static class ScriptedPlayer
{
    /// <summary>How long a key or a finger stays down.</summary>
    const float PRESS = 0.1f;

    /// <summary>Seconds that a scene may take to come.</summary>
    const float PATIENCE = 60;

    public static void Begin(string file)
    {
        var actor = new SceneObject("ScriptedPlayer") { SurvivesScenes = true }.Add<Actor>();
        actor.Run(Play(File.ReadAllLines(file)));
    }

    static IEnumerator<Wait> Play(string[] lines)
    {
        foreach (var line in lines)
        {
            if (line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var seconds, var what, .. var rest] || seconds[0] == '#')
                continue;
            yield return Wait.RealSeconds(Number(seconds));
            switch (what)
            {
                case "click":
                    var point = Array.ConvertAll(rest[0].Split(','), Number);
                    var place = new Vector2(point[0] / 1280 * Device.Width, (1 - point[1] / 720) * Device.Height);
                    Input.Send(new Touch(0, place, TouchPhase.Began));
                    yield return Wait.RealSeconds(PRESS);
                    Input.Send(new Touch(0, place, TouchPhase.Ended));
                    break;
                case "down" or "up":
                    Input.Send(Enum.Parse<Key>(rest[0]), what == "down");
                    break;
                case "press":
                    Input.Send(Enum.Parse<Key>(rest[0]), true);
                    yield return Wait.RealSeconds(PRESS);
                    Input.Send(Enum.Parse<Key>(rest[0]), false);
                    break;
                case "picture":
                    App.SavePicture(rest[0]);
                    break;
                case "until":
                    var end = Clock.RealNow + PATIENCE;
                    yield return Wait.Until(() => Scenes.Active == rest[0] || Scenes.Find(rest[0]) != null || Clock.RealNow > end);
                    break;
                case "quality":
                    App.Quality = int.Parse(rest[0], CultureInfo.InvariantCulture);
                    break;
                case "quit":
                    App.Quit();
                    break;
                default:
                    throw new FormatException($"nobody knows how to '{what}'");
            }
        }
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>Only there to run what is played.</summary>
    sealed class Actor : Component;
}
