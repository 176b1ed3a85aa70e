using System.Net;

namespace Courtlark.Net.Tests;

/// <summary>An engine of either protocol, set up as a session does it, that writes to a <see cref="Wire"/>.</summary>
abstract class Peer
{
    public const ulong CONV = 7ul << 32 | 5;

    readonly byte[] chunk = new byte[1 << 16];

    /// <summary>The stream as it has arrived.</summary>
    public readonly List<byte> Received = [];

    /// <summary>A close signal has come.</summary>
    public bool IsClosed { get; private set; }

    public static Peer Of(char protocol, Action<ReadOnlySpan<byte>> output) => protocol == 'R' ? new Rcp(output) : new Kcp(output);

    public abstract void Send(byte[] bytes);
    public abstract void Input(byte[] datagram);

    public void Update(uint time)
    {
        Advance(time);
        while (Recv(chunk) is > 0 and var size)
            Received.AddRange(chunk.AsSpan(0, size));
    }

    protected abstract void Advance(uint time);
    protected abstract int Recv(byte[] into);

    sealed class Rcp : Peer
    {
        readonly RcpEx engine;
        readonly Action close;

        public Rcp(Action<ReadOnlySpan<byte>> output)
        {
            engine = new(CONV, (buffer, length) => output(buffer.AsSpan(0, length)));
            engine._MakeReliableBuffer(new IPEndPoint(IPAddress.Loopback, 1));
            close = () => IsClosed = true;
        }

        public override void Send(byte[] bytes) => engine.Send(0, bytes);
        public override void Input(byte[] datagram) => engine.Input(datagram, close);
        protected override void Advance(uint time) => engine.Update(time);
        protected override int Recv(byte[] into) => engine.Recv(into);
    }

    sealed class Kcp : Peer
    {
        readonly KCP engine;

        public Kcp(Action<ReadOnlySpan<byte>> output)
        {
            var fast = SessionConfigure.Fast;
            engine = new(CONV, (buffer, length) => output(buffer.AsSpan(0, length)));
            engine.NoDelay(fast.NoDelay, fast.Interval, fast.Resend, fast.NC);
            engine.WndSize(fast.SndWindow, fast.RcvWindow);
        }

        public override void Send(byte[] bytes) => engine.Send(bytes);
        public override void Input(byte[] datagram) => engine.Input(datagram);
        protected override void Advance(uint time) => engine.Update(time);
        protected override int Recv(byte[] into) => engine.Recv(into);
    }
}
