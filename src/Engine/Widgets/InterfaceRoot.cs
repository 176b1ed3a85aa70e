namespace Courtlark.Engine;

/// <summary>Measures everything below it in units, of which <see cref="Height"/> make up the height of the screen.</summary>
public sealed class InterfaceRoot : Component
{
    [Setting]
    public int Height
    {
        get;
        set
        {
            field = Math.Max(value, 1);
            if (Object is not null)
                Fit();
        }
    } = 720;

    /// <summary>The whole screen in units, with its middle at the object.</summary>
    internal Rect Screen
    {
        get
        {
            var width = (float)Height * Window.Width / Window.Height;
            return new(-width / 2, -Height / 2f, width, Height);
        }
    }

    internal float PixelsPerUnit => (float)Window.Height / Height;

    protected override void OnCreated() => Fit();

    void Fit()
    {
        Object.Scale = new(2f / Height);
        Layout.ScreenChanged();
    }
}
