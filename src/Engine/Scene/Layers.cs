namespace Courtlark.Engine;

public static class Layers
{
    public static string Name(int number) => default!;
    public static int Number(string name) => default!;
    public static int Mask(params string[] names) => default!;
}
