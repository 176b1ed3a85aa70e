namespace Courtlark.Engine;

/// <summary>Groups of objects that cameras see or not, numbered from 0 to 31. content/Names.txt names them.</summary>
public static class Layers
{
    const int COUNT = 32;

    /// <summary>Empty when the layer has no name.</summary>
    public static string Name(int number) => Names.Layers.ElementAtOrDefault(number) ?? "";

    /// <summary>-1 when there is no such layer.</summary>
    public static int Number(string name) => System.Array.IndexOf(Names.Layers, name);

    /// <summary>One bit for each layer; unknown names count for nothing.</summary>
    public static int Mask(params string[] names)
    {
        var mask = 0;
        foreach (var name in names)
            if (Number(name) is >= 0 and < COUNT and var number)
                mask |= 1 << number;
        return mask;
    }

    internal static int Known(string name) => Number(name) is >= 0 and < COUNT and var number ? number
        : throw new FormatException($"there is no layer '{name}'; content/Names.txt has {string.Join(", ", Names.Layers)}");

    /// <summary>"GUI,Player", "all", "all,-GUI".</summary>
    internal static int ReadMask(string text)
    {
        var mask = 0;
        foreach (var name in text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            mask = name == "all" ? ~0 : name[0] == '-' ? mask & ~(1 << Known(name[1..])) : mask | 1 << Known(name);
        return mask;
    }
}
