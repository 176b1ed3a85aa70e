namespace Courtlark.Client.Tests;

public abstract partial class ClientTest
{
    /// <param name="held">Frames for which the key stays down.</param>
    /// <param name="after">Frames that follow its release.</param>
    protected static void Press(Key key, int held = 0, int after = 2, float seconds = FRAME)
    {
        Input.Send(key, true);
        Step(held, seconds);
        Input.Send(key, false);
        Step(after, seconds);
    }

    /// <summary>Where a widget lies in the window, in pixels.</summary>
    protected static Vector2 PointOf(SceneObject widget)
    {
        var view = EventCamera.Current!.Object.Need<Camera>().WorldToView(widget.Position);
        return new(view.X * Device.Width, view.Y * Device.Height);
    }

    /// <summary>With a finger or the mouse: whatever lies on top at that point gets the tap.</summary>
    protected static void Tap(Vector2 point)
    {
        foreach (var phase in (TouchPhase[])[TouchPhase.Began, TouchPhase.Ended])
        {
            Input.Send(new Touch(0, point, phase));
            Step();
        }
    }

    protected static void Tap(string path) => Tap(PointOf(Scenes.Find(path) ?? throw new InvalidOperationException($"{path} is not shown.")));
}
