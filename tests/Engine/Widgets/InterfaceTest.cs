namespace Courtlark.Engine.Tests;

/// <summary>A test with an interface 1280 units wide and 720 high, whose middle is (0, 0), and with fingers for it.</summary>
public abstract class InterfaceTest : EngineTest
{
    protected InterfaceTest(bool window = false) : base(window: window)
    {
        Root = new("UIRoot");
        Root.Add<InterfaceRoot>();
        var eye = new SceneObject("Camera", Root) { LocalPosition = new(0, 0, -1000) };
        Camera = eye.Add<Camera>();
        Camera.Orthographic = true;
        Camera.Size = 1;
        eye.Add<EventCamera>();
        Screen = new("Screen", Root);
        Screen.Add<Panel>();
    }

    protected SceneObject Root { get; }
    protected SceneObject Screen { get; }
    protected Camera Camera { get; }

    protected static T Make<T>(SceneObject parent, float x, float y, int width, int height, string name = "") where T : Widget, new()
    {
        var widget = new SceneObject(name, parent) { LocalPosition = new(x, y, 0) }.Add<T>();
        (widget.Width, widget.Height) = (width, height);
        return widget;
    }

    protected static void Touch(float x, float y, TouchPhase phase, int finger = 0)
    {
        Input.Send(new Touch(finger, new(640 + x, 360 + y), phase));
        Step();
    }

    /// <summary>A click of its own, not the second one of a double click.</summary>
    protected static void Tap(float x, float y)
    {
        Step(20);
        Touch(x, y, TouchPhase.Began);
        Touch(x, y, TouchPhase.Ended);
    }
}
