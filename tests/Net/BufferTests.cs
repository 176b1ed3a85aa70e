using System.Text;

namespace Courtlark.Net.Tests;

public class BufferTests
{
    [Theory]
    [InlineData("", 0)]
    [InlineData("123456789", 0xBB3D)]
    public void Checksums(string text, int expected)
    {
        var crc = new Crc16();
        crc.ProcessBytes(Encoding.ASCII.GetBytes(text));
        Assert.Equal(expected, crc.Checksum);
    }

    [Fact]
    public void A_fill_keeps_to_the_limit_only_when_asked()
    {
        var buffer = new CBuffer(30, 24);
        buffer.Fill(new byte[20], false);
        Assert.Equal(4, buffer.Fill(new byte[30], true));
        Assert.True(buffer.IsFull);

        buffer.Reset(24);
        buffer.Fill(new byte[20], false);
        Assert.Equal(30, buffer.Fill(new byte[30], false));
        Assert.Equal((50, 50), (buffer.Length, buffer.MemorySize));
    }

    [Fact]
    public void The_pool_hands_out_what_is_large_enough()
    {
        CBufferPool.ClearEmpty();
        var pooled = new CBuffer(2048, 0);
        CBufferPool.ReleaseBuffer(pooled);
        Assert.NotSame(pooled, CBuffer.Create(3000));
        Assert.Same(pooled, CBuffer.Create(2000));
        Assert.Equal((1024, 10, 0), CBuffer.Create(10) is var small ? (small.MemorySize, small.BufSize, small.Length) : default);
    }

    [Fact]
    public void Bytes_leave_the_queue_in_order()
    {
        var queue = new NetBuffer();
        var all = Enumerable.Range(0, 1100).Select(i => (byte)i).ToArray();
        queue.buffer_add(all[..1000], 1000);
        queue.buffer_add(all[1000..], 100);
        queue.buffer_drain(-1);
        queue.buffer_drain(50);
        var front = new byte[2000];

        Assert.Equal(1050, queue.buffer_copy(front, 2000));
        Assert.Equal(all[50..], front[..1050]);
        queue.buffer_drain(1050);
        Assert.Equal(0, queue.DataSize);
    }
}
