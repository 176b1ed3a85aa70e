namespace Courtlark.Services;

/// <summary>The handlers, by a link's stage and a message's id.</summary>
sealed class Router
{
    readonly Dictionary<(Stage, MsgID), Action<Peer, byte[]>> handlers = [];

    public void On<T>(Stage stage, MsgID id, Action<Peer, T> handle) where T : Message, new() =>
        handlers.Add((stage, id), (peer, body) => handle(peer, Codec.Decode<T>(body)));

    public void OnPlatform<T>(MsgID id, Action<User, T> handle) where T : Message, new() =>
        On<T>(Stage.Platform, id, (peer, request) => handle(peer.User!, request));

    public void OnGame<T>(MsgID id, Action<Seat, T> handle) where T : Message, new() => On<T>(Stage.Game, id, (peer, request) => handle(peer.Seat!, request));

    /// <summary>Clients send much that needs no answer, such as statistics: past its first packet, a link's unknown messages are passed over.</summary>
    public void Handle(Peer peer, Packet packet)
    {
        if (handlers.TryGetValue((peer.Stage, packet.Id), out var handle))
            handle(peer, packet.Body);
        else if (peer.Stage == Stage.New)
            throw new InvalidDataException($"Its first message is {packet.Id}.");
    }
}
