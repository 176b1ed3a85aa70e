namespace Courtlark.Net;

/// <summary>Bytes that wait to be sent over TCP, first in, first out. It grows and never shrinks.</summary>
public sealed class NetBuffer
{
    const int GROWTH = 256;

    byte[] buffer_ = new byte[1024];
    int data_size_;

    public int DataSize => data_size_;

    public void buffer_reset() => data_size_ = 0;

    public bool buffer_add(byte[] bytes, int size)
    {
        buffer_expand(data_size_ + size);
        Array.Copy(bytes, 0, buffer_, data_size_, size);
        data_size_ += size;
        return true;
    }

    void buffer_expand(int needed)
    {
        if (needed > buffer_.Length)
            Array.Resize(ref buffer_, buffer_.Length + (needed - buffer_.Length + GROWTH - 1) / GROWTH * GROWTH);
    }

    /// <summary>Copies from the front without taking it out, and returns how many bytes.</summary>
    public int buffer_copy(byte[] destination, int size)
    {
        var count = Math.Min(size, data_size_);
        Array.Copy(buffer_, destination, count);
        return count;
    }

    public void buffer_drain(int size)
    {
        if (size < 1)
            return;
        var rest = Math.Max(0, data_size_ - size);
        Array.Copy(buffer_, data_size_ - rest, buffer_, 0, rest);
        data_size_ = rest;
    }
}
