using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Courtlark.Content.Pictures;

/// <summary>A picture to draw lines on, for looking at what was made.</summary>
sealed class Canvas(int width, int height)
{
    readonly byte[] pixels = new byte[width * height * 3];

    public void Fill(int x, int y, int w, int h, int color)
    {
        for (var row = y; row < y + h; row++)
            for (var column = x; column < x + w; column++)
                Set(column, row, color);
    }

    public void Line(double x1, double y1, double x2, double y2, int color)
    {
        var steps = (int)Math.Ceiling(Math.Max(Math.Abs(x2 - x1), Math.Abs(y2 - y1))) + 1;
        for (var i = 0; i <= steps; i++)
            Set((int)Math.Round(x1 + (x2 - x1) * i / steps), (int)Math.Round(y1 + (y2 - y1) * i / steps), color);
    }

    void Set(int x, int y, int color)
    {
        if (x < 0 || y < 0 || x >= width || y >= height)
            return;
        var at = (y * width + x) * 3;
        pixels[at] = (byte)(color >> 16);
        pixels[at + 1] = (byte)(color >> 8);
        pixels[at + 2] = (byte)color;
    }

    public void Save(string file)
    {
        using var png = File.Create(file);
        png.Write([0x89, .. "PNG\r\n\x1a\n"u8]);
        var header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), height);
        header[8] = 8;
        header[9] = 2;
        WriteChunk(png, "IHDR", header);

        using var packed = new MemoryStream();
        using (var zip = new ZLibStream(packed, CompressionLevel.Optimal, true))
            for (var row = 0; row < height; row++)
            {
                zip.WriteByte(0);
                zip.Write(pixels, row * width * 3, width * 3);
            }
        WriteChunk(png, "IDAT", packed.ToArray());
        WriteChunk(png, "IEND", []);
    }

    static void WriteChunk(Stream png, string type, byte[] data)
    {
        byte[] body = [.. Encoding.ASCII.GetBytes(type), .. data];
        var number = new byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        png.Write(number);
        png.Write(body);
        BinaryPrimitives.WriteUInt32BigEndian(number, Checksum(body));
        png.Write(number);
    }

    static uint Checksum(byte[] data)
    {
        var sum = uint.MaxValue;
        foreach (var value in data)
        {
            sum ^= value;
            for (var bit = 0; bit < 8; bit++)
                sum = (sum & 1) != 0 ? sum >> 1 ^ 0xEDB88320 : sum >> 1;
        }
        return ~sum;
    }
}
