using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Courtlark.Client;

/// <summary>Texts, numbers, digests and times.</summary>
public static partial class CommonFunction
{
    const int LONGEST_NAME = 24;

    /// <summary>For scripts that want to share one; the client makes none.</summary>
    public static DirtyWordFilter? dirtyWordFilter;

    /// <summary>Masks the table's words in what a player typed, the longest first, and drops line feeds.</summary>
    public static string FilterDirtyWordFilter(string text, bool unused = false) =>
        (ConfigManager.Instance.GetConfig<MaskWordConfig>().allMaskWord ?? [])
        .Aggregate(text.Replace("\n", ""), (masked, word) => masked.Replace(word, new string('*', word.Length)));

    /// <summary>What a host sends as a name could fill the screen.</summary>
    public static string CutName(string? name) => new([.. (name ?? "").Where(letter => !char.IsControl(letter)).Take(LONGEST_NAME)]);

    /// <summary>Somebody's name as others see it.</summary>
    public static string PlayerName(string? name) => FilterDirtyWordFilter(CutName(name));

    /// <summary>The digest has a hyphen between its bytes.</summary>
    public static bool GetFileMD5(string path, out string md5)
    {
        md5 = "";
        if (SafeFiles.Readable(path) is not { } readable || !File.Exists(readable))
            return false;
        using var file = File.OpenRead(readable);
        md5 = BitConverter.ToString(MD5.HashData(file));
        return true;
    }

    public static string StringToMD5(string? text) => Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(text ?? "")));

    /// <summary>CR LF leaves an empty piece after each line.</summary>
    public static string[] SplitLines(string text) => text.Split('\r', '\n');

    /// <summary>The units come first; zeros fill it up to <paramref name="minimum"/>.</summary>
    public static uint[] GetDigits(uint number, uint minimum)
    {
        List<uint> digits = [];
        do
            digits.Add(number % 10);
        while ((number /= 10) > 0);
        while (digits.Count < minimum)
            digits.Add(0);
        return [.. digits];
    }

    /// <summary>A quality's name is four letters, a separator, and its symbol.</summary>
    public static string GetQualityString(string quality) => quality[..4].ToUpperInvariant();

    public static string GetQualitySymbolString(string quality) => quality.Length < 6 ? "" : quality[5..].ToLowerInvariant();

    /// <summary>Radians from 0 up to 2π, counterclockwise from the x axis.</summary>
    public static double PointToAngle(Vector3 origin, Vector3 point, double eccentricity)
    {
        double dx = origin.X - point.X, dy = origin.Y - point.Y;
        if (dx == 0)
            return dy < 0 ? Math.PI / 2 : 3 * Math.PI / 2;
        if (dy == 0)
            return dx < 0 ? 0 : Math.PI;
        var angle = Math.Atan(dy / dx * eccentricity);
        return dx > 0 ? angle + Math.PI : dy > 0 ? angle + 2 * Math.PI : angle;
    }

    /// <summary>Local time, in seconds since the year 1.</summary>
    public static double TickTime() => (double)DateTime.Now.Ticks / TimeSpan.TicksPerSecond;

    public static DateTime GetTime(string unixSeconds) =>
        DateTimeOffset.FromUnixTimeSeconds(long.Parse(unixSeconds, CultureInfo.InvariantCulture)).LocalDateTime;

    /// <summary>Unix seconds of a local date and time, as in the tables; 0 for no text.</summary>
    public static long ConvertStrTimeInt(string? time) => TableCell.Time(time ?? "");

    public static int ConvertDateTimeInt(DateTime time) => (int)new DateTimeOffset(DateTime.SpecifyKind(time, DateTimeKind.Local)).ToUnixTimeSeconds();
}
