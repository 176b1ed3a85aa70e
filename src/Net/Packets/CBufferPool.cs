namespace Courtlark.Net;

/// <summary>A few buffers to use again. From any thread.</summary>
public static class CBufferPool
{
    public const int MAX_POOL = 20;
    public const int BUFFER_SIZE = 1024;

    static readonly CBuffer?[] m_Pools = new CBuffer?[MAX_POOL];

    public static CBuffer GetBuffer(int logicalSize)
    {
        lock (m_Pools)
        {
            for (var slot = 0; slot < m_Pools.Length; slot++)
            {
                if (m_Pools[slot] is not { } buffer || buffer.MemorySize < logicalSize)
                    continue;
                m_Pools[slot] = null;
                buffer.Reset(logicalSize);
                return buffer;
            }
        }
        return new(Math.Max(logicalSize, BUFFER_SIZE), logicalSize);
    }

    /// <summary>Keeps a buffer while there is room.</summary>
    public static void ReleaseBuffer(CBuffer? buffer)
    {
        if (buffer == null)
            return;
        lock (m_Pools)
        {
            var slot = Array.IndexOf(m_Pools, null);
            if (slot >= 0)
                m_Pools[slot] = buffer;
        }
    }

    public static void ClearEmpty()
    {
        lock (m_Pools)
            Array.Clear(m_Pools);
    }
}
