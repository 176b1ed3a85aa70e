/*
 * Encrypts and decrypts bundle data held in files or in memory, with a key and a start block taken
 * from the build parameters. Each public method passes its whole job to Try, which turns the
 * expected failures into a logged null. The input is read and processed completely before Write
 * replaces the output, so a failed decryption leaves the old output in place.
 */
using System.Security.Cryptography;
using DesCipher = System.Security.Cryptography.DES;

namespace Courtlark.Client;

public static class CryptographyHelper
{
    /// <summary>The cipher of the script, protocol and table bundles: DES in CBC mode with PKCS#7 padding. Failures are logged, not thrown.</summary>
    public static class DES
    {
        const int BLOCK = 8;

        /// <summary>
        /// DES takes a key of 8 bytes, which is 16 hex digits.
        /// </summary>
        public static byte[] Key { get; } = Convert.FromHexString(BuildParamGetter.BundleKey);

        /// <summary>Only its first block counts.</summary>
        public static byte[] IV { get; } = Convert.FromHexString(BuildParamGetter.BundleIV);

        public static void DESEncrypt(string input, string output) => Try(() => Write(output, Encrypt(File.ReadAllBytes(input))));

        public static void DESDecrypt(string input, string output) => Try(() => Write(output, Decrypt(File.ReadAllBytes(input))));

        public static byte[]? DESDecrypt(string input) => Try(() => Decrypt(File.ReadAllBytes(input)));

        public static byte[]? DESDecrypt(byte[] buffer) => Try(() => Decrypt(buffer));

        static byte[] Encrypt(byte[] plain)
        {
            using var cipher = NewCipher();
            // Padding is added even to full blocks: 13 bytes become 16, and 16 become 24.
            return cipher.EncryptCbc(plain, IV.AsSpan(0, BLOCK));
        }

        static byte[] Decrypt(byte[] encrypted)
        {
            using var cipher = NewCipher();
            return cipher.DecryptCbc(encrypted, IV.AsSpan(0, BLOCK));
        }

        /// <summary>
        /// The caller disposes the cipher.
        /// </summary>
        static DesCipher NewCipher()
        {
            var cipher = DesCipher.Create();
            cipher.Key = Key;
            return cipher;
        }

        static byte[] Write(string file, byte[] bytes)
        {
            SafeFiles.Replace(file, stream => stream.Write(bytes));
            return bytes;
        }

        static byte[]? Try(Func<byte[]> work)
        {
            try
            {
                return work();
            }
            catch (Exception error) when (error is CryptographicException || SafeFiles.IsFileError(error))
            {
                Log.Error(error.ToString());
                return null;
            }
        }
    }
}
