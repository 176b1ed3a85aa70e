/*
 * Computes MD5 checksums, reads a folder's checksum list, and finds, measures and deletes files
 * for packaging. The methods share no mutable state and work directly on the disk, so apart from
 * the missing list that GetBundleMd5s handles, file errors reach the caller as exceptions.
 */
using System.Security.Cryptography;
using System.Text;

namespace Courtlark.Client;

/// <summary>Checksums and file lists of packages. The client needs the checksum of a stream; the rest serves whoever packs patches.</summary>
public static class PackUtils
{
    public const string BUNDLEMAP_FILE = "bundlemap.map.txt";
    public const string m_streamingAssets = "/bin/res/";
    /// <summary>
    /// The leading slash matters: the name is appended to a folder with +, whereas Path.Combine
    /// would take it as rooted and drop the folder.
    /// </summary>
    public const string SBundle_MD5_FILE = "/bundlemapmd5.txt";
    public const string SBundle_DEL_FILE = "/bundlemapdel.txt";
    public const string BundleVerCompareFile = "BundleVerCompare.txt";

    /// <summary>
    /// Resolved from the program's folder, not the working directory: "/game/bin/" gives
    /// "/game/updateBundleVerCompare".
    /// </summary>
    public static string BundleVerHistoryPath => Path.GetFullPath("../updateBundleVerCompare", AppContext.BaseDirectory).Replace('\\', '/');

    /// <summary>
    /// Hashes from the stream's current position to its end and neither rewinds nor closes it.
    /// </summary>
    public static string GetMD5Str(Stream stream) => Convert.ToHexStringLower(MD5.HashData(stream));

    /// <summary>
    /// ASCII turns each character beyond 127 into "?" before hashing; another encoding would change
    /// the sums of such texts.
    /// </summary>
    public static string GetMD5Str(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.ASCII.GetBytes(text)));

    /// <summary>Checksums by bundle name, up to the first malformed line.</summary>
    public static Dictionary<string, string> GetBundleMd5s(string folder)
    {
        Dictionary<string, string> sums = [];
        if (!File.Exists(folder + SBundle_MD5_FILE))
        {
            Log.Warning("Read Md5File Error; File not Exist");
            return sums;
        }
        foreach (var line in File.ReadLines(folder + SBundle_MD5_FILE))
        {
            // Runs of tabs count as one separator, but exactly two parts must remain, so a blank
            // line also ends the reading. Sums read before it are still returned.
            if (line.Split('\t', StringSplitOptions.RemoveEmptyEntries) is not [var name, var sum])
            {
                Log.Error("Read Md5File Error;");
                break;
            }
            // The last sum of a repeated name wins.
            sums[name] = sum;
        }
        return sums;
    }

    /// <param name="patterns">Separated by "|".</param>
    public static List<string> GetAllFiles(string folder, string patterns, SearchOption option) =>
    [
        .. patterns.Split('|').SelectMany(pattern => Directory.GetFiles(folder, pattern, option))
            .Select(file => file.Replace('\\', '/')).Where(file => !file.EndsWith(".meta", StringComparison.Ordinal)).Distinct(),
    ];

    /// <summary>
    /// Deletes matching files but leaves the folders; a deletion that fails stops the rest.
    /// </summary>
    public static void ClearFolder(string folder, string pattern, SearchOption option) => Array.ForEach(Directory.GetFiles(folder, pattern, option), File.Delete);

    /// <summary>
    /// Removes the folder itself too, so it must be created again before use.
    /// </summary>
    public static void EmptyDirectory(string folder) => Directory.Delete(folder, recursive: true);

    public static long GetFileLength(string path) => new FileInfo(path).Length;

    /// <summary>
    /// Empty text gives no elements, where Split alone would give one empty string. Inner gaps are
    /// kept: "a||b" split at "|" gives three elements.
    /// </summary>
    public static string[] StringToStringArray(string? text, char separator) => string.IsNullOrEmpty(text) ? [] : text.Split(separator);
}
