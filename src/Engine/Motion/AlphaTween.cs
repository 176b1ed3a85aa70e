namespace Courtlark.Engine;

/// <summary>Fades a widget or a panel, and so all that is below it.</summary>
public sealed class AlphaTween : Tween<float>
{
    private protected override float Value
    {
        get => Object.Get<Widget>()?.Alpha ?? Object.Get<Panel>()?.Alpha ?? 1;
        set
        {
            if (Object.Get<Widget>() is { } widget)
                widget.Alpha = value;
            else if (Object.Get<Panel>() is { } panel)
                panel.Alpha = value;
        }
    }

    /// <summary>Starts from the current alpha.</summary>
    public static AlphaTween Start(SceneObject who, float seconds, float to) => Start<AlphaTween>(who, seconds, to);

    private protected override void Apply(float part) => Value = From + (To - From) * part;
}
