using System.Runtime.InteropServices;
using Courtlark.Engine;

namespace Courtlark.Content.Sound;

/// <summary>Writes WAV files.</summary>
static class Wave
{
    const short PLAIN = 1;

    /// <summary>16 bits with a little dither, so that quiet tails end in hiss and not in steps.</summary>
    public static void Write(string path, params double[][] channels)
    {
        using var file = Begin(path, PLAIN, channels.Length, channels.Length * 2, 16, []);
        End(file, MemoryMarshal.AsBytes<short>(Round(channels)));
    }

    /// <summary>Compresses to a quarter of the size, for music, of which there is a lot.</summary>
    public static void WritePacked(string path, params double[][] channels)
    {
        using var file = Begin(path, PackedSamples.KIND, channels.Length, channels.Length * PackedSamples.BLOCK_SIZE, 4, [2, 0, .. BitConverter.GetBytes((short)PackedSamples.BLOCK_SAMPLES)]);
        file.Write("fact"u8);
        file.Write(4);
        file.Write(channels[0].Length);
        End(file, PackedSamples.Pack(Round(channels), channels.Length));
    }

    static short[] Round(double[][] channels)
    {
        var dither = new Rng(7);
        var samples = new short[channels[0].Length * channels.Length];
        for (var i = 0; i < samples.Length; i++)
        {
            var sample = channels[i % channels.Length][i / channels.Length];
            var noise = sample == 0 ? 0 : (dither.White() + dither.White()) * 0.5;
            samples[i] = (short)Math.Clamp(Math.Round(sample * short.MaxValue + noise), short.MinValue, short.MaxValue);
        }
        return samples;
    }

    static BinaryWriter Begin(string path, short kind, int channels, int blockSize, short bits, byte[] more)
    {
        var perBlock = kind == PLAIN ? 1 : PackedSamples.BLOCK_SAMPLES;
        var file = new BinaryWriter(File.Create(path));
        file.Write("RIFF"u8);
        file.Write(0);
        file.Write("WAVEfmt "u8);
        file.Write(16 + more.Length);
        file.Write(kind);
        file.Write((short)channels);
        file.Write(Audio.Rate);
        file.Write((int)((long)Audio.Rate * blockSize / perBlock));
        file.Write((short)blockSize);
        file.Write(bits);
        file.Write(more);
        return file;
    }

    static void End(BinaryWriter file, ReadOnlySpan<byte> data)
    {
        file.Write("data"u8);
        file.Write(data.Length);
        file.Write(data);
        var size = (int)file.BaseStream.Position;
        file.Seek(4, SeekOrigin.Begin);
        file.Write(size - 8);
    }
}
