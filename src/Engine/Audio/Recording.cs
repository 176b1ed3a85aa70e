using System.Buffers.Binary;

namespace Courtlark.Engine;

/// <summary>What the mixer plays, as a WAV file with 16 bits.</summary>
sealed class Recording : IDisposable
{
    const int HEADER = 44;

    readonly FileStream file;
    byte[] bytes = [];

    public Recording(string path)
    {
        file = File.Create(path);
        file.Write(new byte[HEADER]);
    }

    public void Add(ReadOnlySpan<float> samples)
    {
        if (bytes.Length < samples.Length * 2)
            bytes = new byte[samples.Length * 2];
        for (var i = 0; i < samples.Length; i++)
            BinaryPrimitives.WriteInt16LittleEndian(bytes.AsSpan(i * 2), (short)MathF.Round(samples[i] * short.MaxValue));
        file.Write(bytes.AsSpan(0, samples.Length * 2));
    }

    /// <summary>Only now is it known how long it is.</summary>
    public void Dispose()
    {
        Span<byte> header = stackalloc byte[HEADER];
        "RIFF"u8.CopyTo(header);
        BinaryPrimitives.WriteInt32LittleEndian(header[4..], (int)file.Length - 8);
        "WAVEfmt "u8.CopyTo(header[8..]);
        BinaryPrimitives.WriteInt32LittleEndian(header[16..], 16);
        BinaryPrimitives.WriteInt16LittleEndian(header[20..], 1);
        BinaryPrimitives.WriteInt16LittleEndian(header[22..], 2);
        BinaryPrimitives.WriteInt32LittleEndian(header[24..], Mixer.RATE);
        BinaryPrimitives.WriteInt32LittleEndian(header[28..], Mixer.RATE * 4);
        BinaryPrimitives.WriteInt16LittleEndian(header[32..], 4);
        BinaryPrimitives.WriteInt16LittleEndian(header[34..], 16);
        "data"u8.CopyTo(header[36..]);
        BinaryPrimitives.WriteInt32LittleEndian(header[40..], (int)file.Length - HEADER);
        file.Position = 0;
        file.Write(header);
        file.Dispose();
    }
}
