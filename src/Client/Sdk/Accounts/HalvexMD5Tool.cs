using System.Security.Cryptography;
using System.Text;

namespace HalvexSDK;

public static class HalvexMD5Tool
{
    /// <summary>In lower case, without hyphens.</summary>
    public static string MD5Encrypt32(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));
}
