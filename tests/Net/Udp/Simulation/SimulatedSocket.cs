using System.Net;

namespace Courtlark.Net.Tests;

/// <summary>A datagram socket whose traffic goes through its owner's hands, on the owner's thread.</summary>
sealed class SimulatedSocket(Action<ReadOnlySpan<byte>> output) : DgramSocket
{
    /// <summary>An address kept for documentation; nothing is sent there.</summary>
    public static readonly IPEndPoint Server = new(IPAddress.Parse("192.0.2.1"), 9000);

    public void Receive(byte[] datagram) => OnPacketReceived(Server, datagram);

    public void Receive(IPEndPoint sender, byte[] datagram) => OnPacketReceived(sender, datagram);

    protected override void OnPacketQueued()
    {
        mSendQueue.Switch();
        output(mSendQueue.Pop().segment);
    }
}
