namespace Courtlark.Client.Tests;

/// <summary>Stands in for the link to the platform and keeps what the client sends. Only real platform links encipher.</summary>
sealed class PlatformEar() : NetworkConn(new MsgHandler(), "Plat", NetworkConnType.eVirtualServer, false, null, new NetHost())
{
    readonly List<(uint Id, byte[] Body)> sent = [];

    public static PlatformEar Open()
    {
        var ear = new PlatformEar();
        var links = GameSystem.Instance.mNetworkManager!;
        links.m_platConn?.Close();
        links.m_platConn = ear;
        return ear;
    }

    public override bool SendPack(Pack pack)
    {
        sent.Add((pack.MessageID, pack.BodyBuffer!.Filled.ToArray()));
        return true;
    }

    public IEnumerable<T> Heard<T>(MsgID id) where T : Message, new() =>
        from message in sent where message.Id == (uint)id select Codec.Decode<T>(message.Body);
}
