namespace Courtlark.Net;

public enum NetworkConnType
{
    eLoginServer,
    ePlatformServer,
    eGameServer,

    /// <summary>The game server of matches that need none: it runs in the client.</summary>
    eVirtualServer,
}
