namespace Courtlark.Engine;

public sealed class Shader : Asset
{
    public static Shader? Find(string name) => default!;
}
