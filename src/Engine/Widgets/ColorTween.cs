/*
 * Fixes the value type of Tween<T> to Color in a sealed class.
 */
namespace Courtlark.Engine;

public sealed class ColorTween : Tween<Color>
{
    public static ColorTween Start(SceneObject who, float seconds, Color to) => default!;
}
