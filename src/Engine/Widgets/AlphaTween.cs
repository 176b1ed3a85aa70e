/*
 * Fixes the value type of Tween<T> to float in a sealed class.
 */
namespace Courtlark.Engine;

public sealed class AlphaTween : Tween<float>
{
    public static AlphaTween Start(SceneObject who, float seconds, float to) => default!;
}
