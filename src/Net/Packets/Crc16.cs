namespace Courtlark.Net;

/// <summary>The checksum of packets: CRC-16/ARC.</summary>
public sealed class Crc16(ushort start = 0)
{
    const ushort POLYNOMIAL = 0xA001;

    static readonly ushort[] Crc16Table = MakeCrcTable();

    ushort m_checksum = start;

    public ushort Checksum => m_checksum;

    static ushort[] MakeCrcTable()
    {
        var table = new ushort[256];
        for (var i = 0; i < table.Length; i++)
        {
            var value = i;
            for (var bit = 0; bit < 8; bit++)
                value = (value & 1) != 0 ? value >> 1 ^ POLYNOMIAL : value >> 1;
            table[i] = (ushort)value;
        }
        return table;
    }

    public void ProcessBytes(byte[] data, int start, int length) => ProcessBytes(data.AsSpan(start, length));

    public void ProcessBytes(ReadOnlySpan<byte> data) => m_checksum = Of(data, m_checksum);

    public static ushort Of(ReadOnlySpan<byte> data, ushort checksum = 0)
    {
        foreach (var value in data)
            checksum = (ushort)(checksum >> 8 ^ Crc16Table[(byte)(checksum ^ value)]);
        return checksum;
    }

    public void Reset() => m_checksum = 0;
}
