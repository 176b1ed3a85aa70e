namespace Courtlark.Services;

/// <summary>How far a link has come, which decides what it may ask. Its first packet tells a login link from the others.</summary>
enum Stage
{
    New,
    Login,

    /// <summary>The handshake is done; the peer has not shown his session yet.</summary>
    BeforePlatform,
    Platform,

    /// <summary>The handshake is done; the peer has not shown his ticket yet.</summary>
    BeforeGame,
    Game,
}
