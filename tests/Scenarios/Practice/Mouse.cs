namespace Courtlark.Client.Tests;

static class Mouse
{
    /// <summary>At the object's place on the screen: whatever lies on top there gets the click.</summary>
    public static void Click(SceneObject place)
    {
        var camera = EventCamera.Current!.Object.Need<Camera>();
        var view = camera.WorldToView(place.Position);
        foreach (var phase in (TouchPhase[])[TouchPhase.Began, TouchPhase.Ended])
        {
            Input.Send(new Touch(0, new(view.X * camera.PixelWidth, view.Y * camera.PixelHeight), phase));
            App.Step(1 / 30f);
        }
    }
}
