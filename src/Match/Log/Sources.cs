namespace Courtlark.Match;

/// <summary>Tells builds apart by the rules, tables and clips with which they play matches.</summary>
public static class Sources
{
    /// <summary>Builds with different ones may play the same turns differently.</summary>
    public static string Revision { get; } = $"{AddHashes():x8}";

    /// <summary>A sum, because each machine lists the files in an order of its own.</summary>
    static int AddHashes()
    {
        using var hashes = new StreamReader(typeof(Sources).Assembly.GetManifestResourceStream("sources")!);
        var sum = 0;
        while (hashes.ReadLine() is { } hash)
            sum += Convert.ToInt32(hash[..8], 16);
        return sum;
    }
}
