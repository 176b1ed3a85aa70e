using System.Numerics;
using Courtlark.Client;
using Courtlark.Engine;

namespace Courtlark.Play;

/// <summary>A camera beside the court, in place of the match's own.</summary>
sealed class FilmEye : Component
{
    /// <summary>Higher than any camera of the match.</summary>
    const int ORDER = 9;

    /// <summary>Seconds by which the camera lags behind its target, as if held by hand.</summary>
    const float LAG = 0.12f;

    Vector3 way, target;
    Func<Vector3> aim = null!;
    bool isAiming;

    /// <param name="from">Where it stands: x,y,z.</param>
    /// <param name="to">Where it is a second later.</param>
    /// <param name="looksAt">"ball", the index of a player, both as "ball+2" for the middle of them, or x,y,z.</param>
    /// <param name="lens">Degrees from bottom to top.</param>
    public static void Place(string from, string to, string looksAt, float lens)
    {
        var eye = new SceneObject(nameof(FilmEye)) { Position = Point(from) };
        var (camera, main) = (eye.Add<Camera>(), Camera.Main!);
        (camera.Order, camera.FieldOfView, camera.Near, camera.Far) = (ORDER, lens, 0.15f, 160);
        var self = eye.Add<FilmEye>();
        self.way = Point(to) - Point(from);
        var aims = looksAt.Split('+').Select(Aim).ToArray();
        self.aim = () => aims.Aggregate(Vector3.Zero, (sum, aim) => sum + aim()) / aims.Length;
        // Without a main camera, no player lets the ball behind him shine through.
        (camera.Sees, main.Sees, main.Object.Tag) = (main.Sees, 0, "");
    }

    protected override void OnLateFrame()
    {
        Object.Position += way * Clock.Delta;
        target = isAiming ? Vector3.Lerp(target, aim(), 1 - MathF.Exp(-Clock.Delta / LAG)) : aim();
        isAiming = true;
        Object.Forward = target - Object.Position;
    }

    static Func<Vector3> Aim(string what)
    {
        var view = GameSystem.Instance.mClient!.mCurMatchView!;
        if (what == "ball")
            return () => view.ballView!.gameObject!.Position;
        if (int.TryParse(what, out var player))
            return () => view.GetPlayerView(player)!.model!.pelvis!.Position + Vector3.UnitY * 0.3f;
        var point = Point(what);
        return () => point;
    }

    static Vector3 Point(string text) =>
        text.Split(',') is [var x, var y, var z] ? new(float.Parse(x), float.Parse(y), float.Parse(z)) : throw new FormatException($"'{text}' is no place; one is written like 1.5,0,9");
}
