namespace Courtlark.Engine;

public sealed class Sound : Asset
{
    public float Length => default!;
}
