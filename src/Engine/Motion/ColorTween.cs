namespace Courtlark.Engine;

/// <summary>Fades the colour of a widget, or of what is drawn in the world.</summary>
public sealed class ColorTween : Tween<Color>
{
    private protected override Color Value
    {
        get => Object.Get<Widget>()?.Color ?? Object.Get<Renderer>()?.Material?.Color ?? Color.White;
        set
        {
            if (Object.Get<Widget>() is { } widget)
                widget.Color = value;
            else if (Object.Get<Renderer>()?.Material is { } material)
                material.Color = value;
        }
    }

    /// <summary>Starts from the current colour.</summary>
    public static ColorTween Start(SceneObject who, float seconds, Color to) => Start<ColorTween>(who, seconds, to);

    private protected override void Apply(float part) => Value = From.Towards(To, part);
}
