using System.Security.Cryptography;
using System.Text;

namespace HalvexSDK;

public static class HalvexMD5Tool
{
    /// <summary>The MD5 digest of the text's UTF-8 bytes, as 32 lower-case hexadecimal digits.</summary>
    public static string MD5Encrypt32(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));
}
