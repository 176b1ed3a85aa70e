using System.Net;
using System.Security.Cryptography;

namespace Courtlark.Client;

/// <summary>
/// A WebSocket service for a companion tool. Paired by a six-digit code, the tool hears the platform messages that it subscribes to and
/// sends its own through the player's link. Nothing starts it by itself. Main thread only; no code or token reaches the log.
/// </summary>
public sealed partial class AuthorityApiManager : Singleton<AuthorityApiManager>
{
    readonly Dictionary<string, jsonMessageHander> jsonMessgeHanders;

    /// <summary>The subscribed message ids; they outlive a session.</summary>
    readonly HashSet<uint> _msgHandlers = [];

    WebSocketServer? _wssv;
    int _port = 9090;

    /// <summary>The one paired tool.</summary>
    AuthorityApiSession? _curSession;
    string _checkCode = "", _access_token = "";
    List<uint> _authority_info = [];

    public AuthorityApiManager()
    {
        updateCheckCode();
        updateAccessToken();
        jsonMessgeHanders = new() { ["Login"] = OnLogin, ["Auth"] = OnAuth, ["RegisterProtoMsg"] = OnRegisterProtoMsg };
    }

    bool _isStarted => _wssv != null;

    static PlatMsgHandler? Registry => GameSystem.Instance.mNetworkManager?.m_platMsgHandler;

    public static AuthorityApiManager instance() => Instance;

    public int getPort() => _port;
    public string getCheckCode() => _checkCode;
    public string getAccessToekn() => _access_token;
    public int getAuthorityCount() => _authority_info.Count;
    public void setAuthorityInfo(IEnumerable<uint> ids) => _authority_info = [.. ids];
    public string updateCheckCode() => _checkCode = RandomNumberGenerator.GetString("0123456789", 6);
    public string updateAccessToken() => _access_token = $"{Guid.NewGuid()}";

    /// <param name="port">0 takes a free one.</param>
    /// <param name="address">Null is every interface, because the tool runs on another device.</param>
    public void start(int port, IPAddress? address = null)
    {
        if (_isStarted)
        {
            Log.Info("AuthorityApiManager already started!");
            return;
        }
        _wssv = new(new(address ?? IPAddress.Any, port), "/authority_api", () => new AuthorityApiSession(this));
        _port = _wssv.Port;
    }

    public void stop()
    {
        if (!_isStarted)
        {
            Log.Info("AuthorityApiManager not started yet!");
            return;
        }
        _wssv!.Dispose();
        (_wssv, _curSession) = (null, null);
        foreach (var id in _msgHandlers)
            Registry?.UnregisterHandler((MsgID)id, msgHandle);
        _msgHandlers.Clear();
    }

    public void msgHandle(Pack pack)
    {
        if (_curSession == null)
            return;
        var body = pack.BodyBuffer!;
        _curSession.sendProtoMsg(pack.MessageID, body.Bytes, body.BufSize);
        Log.Info($"AuthorityApi msgHandle msgId:{pack.MessageID} Length:{body.BufSize}");
    }

    public override void Destroy()
    {
        _wssv?.Dispose();
        base.Destroy();
    }

    /// <summary>The newest tool wins.</summary>
    void addSession(AuthorityApiSession session)
    {
        if (!_isStarted || session == _curSession)
            return;
        _curSession?.loginout();
        _curSession = session;
        session.setLogined(true);
    }
}
