namespace Courtlark.Client;

/// <summary>A ball that waits its turn.</summary>
public sealed class ConveyorBall : Component
{
    public static ConveyorBall? firstBall;

    public static void Clear() { }
    public static void AddNewBall(bool isSpecial) { }
    public static void DestroyFront() { }
}
