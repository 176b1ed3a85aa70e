namespace Courtlark.Net;

/// <summary>What packets and their buffers have in common: they are released once, by hand or by the collector.</summary>
public abstract class CDisposable : IDisposable
{
    protected bool m_Disposed;

    ~CDisposable()
    {
        if (!m_Disposed)
            OnDispose(false);
        m_Disposed = true;
    }

    public virtual void Dispose()
    {
        if (m_Disposed)
            return;
        OnDispose(true);
        GC.SuppressFinalize(this);
        m_Disposed = true;
    }

    protected virtual void OnDispose(bool disposing) => m_Disposed = true;
}
