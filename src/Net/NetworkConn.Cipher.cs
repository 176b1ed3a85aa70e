namespace Courtlark.Net;

/// <summary>A link to one server: here the cipher and the checksum of what it sends.</summary>
public partial class NetworkConn
{
    public enum EncryptType
    {
        NOT_ENCRYPT,
        WHOLE_ENCRYPT,
        HEAD_ENCRYPT,
        TAIL_ENCRYPT,
    }

    EncryptType m_encryptType = EncryptType.WHOLE_ENCRYPT;
    uint m_maxEncryptLen = 100;
    uint m_secretKey = LinkCipher.FIRST_KEY;

    public static ushort GetCrcCode(byte[] bytes, int length) => Crc16.Of(bytes.AsSpan(0, length));

    public void encrypt(Pack pack)
    {
        if (enDecrypt(pack.BodyBuffer!.Bytes, (int)pack.Length))
            pack.SetEncrypted();
    }

    /// <summary>A server may also answer plain.</summary>
    public void decrypt(Pack pack)
    {
        if (pack.IsEncrypted && enDecrypt(pack.BodyBuffer!.Bytes, (int)pack.Length))
            pack.SetDecrypted();
    }

    /// <summary>Enciphers, and deciphers what is enciphered.</summary>
    public bool enDecrypt(byte[] bytes, int length)
    {
        if (m_encryptType == EncryptType.NOT_ENCRYPT)
            return false;
        if (m_encryptType != EncryptType.WHOLE_ENCRYPT)
            length = (int)Math.Min(m_maxEncryptLen, length);
        LinkCipher.Apply(bytes.AsSpan(0, length), m_secretKey);
        return true;
    }

    public void setEncrypt(EncryptType mode, uint most, uint key)
    {
        m_encryptType = mode;
        m_maxEncryptLen = most;
        m_secretKey = key;
    }

    public void setSecretKey(uint key) => m_secretKey = key;

    public void disableEncrypt() => m_encryptType = EncryptType.NOT_ENCRYPT;
}
