using System.Buffers.Binary;
using System.IO.Compression;

namespace Courtlark.Engine;

/// <summary>Writes pictures of eight bits a channel. The content tool compiles this file too.</summary>
static class Png
{
    static readonly uint[] crcOfByte = [.. Enumerable.Range(0, 256).Select(CrcOf)];

    static ReadOnlySpan<byte> Signature => [0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10];

    /// <param name="channels">3 for red, green and blue; 4 with alpha.</param>
    /// <param name="bottomUp">The pixels start with the lowest row, as everywhere in the engine.</param>
    public static byte[] Write(int width, int height, ReadOnlySpan<byte> pixels, int channels = 3, bool bottomUp = false,
        CompressionLevel compression = CompressionLevel.Optimal)
    {
        var file = new MemoryStream();
        file.Write(Signature);

        Span<byte> header = [0, 0, 0, 0, 0, 0, 0, 0, 8, (byte)(channels == 4 ? 6 : 2), 0, 0, 0];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header[4..], height);
        WriteChunk(file, "IHDR"u8, header);

        var rows = new MemoryStream();
        using (var zip = new ZLibStream(rows, compression, leaveOpen: true))
        {
            var stride = width * channels;
            var row = new byte[stride + 1];
            row[0] = 1;
            for (var y = 0; y < height; y++)
            {
                var line = pixels.Slice((bottomUp ? height - 1 - y : y) * stride, stride);
                for (var i = 0; i < stride; i++)
                    row[i + 1] = (byte)(line[i] - (i >= channels ? line[i - channels] : 0));
                zip.Write(row);
            }
        }
        WriteChunk(file, "IDAT"u8, rows.GetBuffer().AsSpan(0, (int)rows.Length));
        WriteChunk(file, "IEND"u8, []);
        return file.ToArray();
    }

    static void WriteChunk(Stream file, ReadOnlySpan<byte> name, ReadOnlySpan<byte> data)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(name);
        file.Write(data);
        BinaryPrimitives.WriteUInt32BigEndian(number, ~Crc(Crc(uint.MaxValue, name), data));
        file.Write(number);
    }

    static uint Crc(uint crc, ReadOnlySpan<byte> data)
    {
        foreach (var value in data)
            crc = crcOfByte[(crc ^ value) & 0xFF] ^ crc >> 8;
        return crc;
    }

    static uint CrcOf(int value)
    {
        var crc = (uint)value;
        for (var bit = 0; bit < 8; bit++)
            crc = (crc & 1) != 0 ? 0xEDB88320 ^ crc >> 1 : crc >> 1;
        return crc;
    }
}
