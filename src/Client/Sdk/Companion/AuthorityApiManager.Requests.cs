using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace Courtlark.Client;

// The tool's JSON requests. Each gets one reply; the texts are part of the protocol.
public sealed partial class AuthorityApiManager
{
    const int SUCCESS = 0, WRONG_SECRET = 1, REFUSED = -1;

    /// <summary>After this many wrong codes a new one is made, and none is accepted for a while: six digits would not last against guessing.</summary>
    const int MOST_WRONG_CODES = 5, LOCK_OUT_SECONDS = 30;

    int wrongCodes;
    float lockedUntil;

    public delegate void jsonMessageHander(AuthorityApiSession session, string id, string tag, JsonObject request);

    void onJsonMessage(AuthorityApiSession session, string id, string tag, JsonObject request)
    {
        if (!_isStarted)
            session.sendJsonMsg(tag, Reply(REFUSED, "server not start yet!"));
        else if (jsonMessgeHanders.TryGetValue(id, out var handle))
            handle(session, id, tag, request);
        else
            session.sendJsonMsg(tag, Reply(REFUSED, $"not support json msgdId:{id}"));
    }

    void OnLogin(AuthorityApiSession session, string id, string tag, JsonObject request)
    {
        if (Refusal(session, request, "code", TryCode) is { } refusal)
            session.sendJsonMsg(tag, refusal);
        else
            Pair(session, tag, updateAccessToken());
    }

    /// <summary>For a tool that has paired before; the token stays.</summary>
    void OnAuth(AuthorityApiSession session, string id, string tag, JsonObject request)
    {
        if (Refusal(session, request, "access_token", token => IsSame(token, _access_token)) is { } refusal)
            session.sendJsonMsg(tag, refusal);
        else
            Pair(session, tag, newToken: null);
    }

    void OnRegisterProtoMsg(AuthorityApiSession session, string id, string tag, JsonObject request)
    {
        if (!session.isLogind())
        {
            session.sendJsonMsg(tag, Reply(REFUSED, "user not login yet!"));
            return;
        }
        if (request["registers"] is not JsonArray registers || !registers.All(entry => entry is JsonValue value && value.TryGetValue(out uint _)))
        {
            session.sendJsonMsg(tag, Reply(REFUSED, "param registers error!"));
            return;
        }
        foreach (var messageId in registers.GetValues<uint>())
            if (_msgHandlers.Add(messageId))
                Registry?.RegisterHandler((MsgID)messageId, msgHandle);
        session.sendJsonMsg(tag, Reply(SUCCESS, "successed!"));
    }

    /// <summary>Null when the request's secret lets the session pair.</summary>
    static JsonObject? Refusal(AuthorityApiSession session, JsonObject request, string member, Func<string, bool> isRight) =>
        session.isLogind() ? Reply(REFUSED, "user already login yet!")
        : TextOf(request, member) is not { } secret ? Reply(REFUSED, $"param {member} error!")
        : isRight(secret) ? null
        : Reply(WRONG_SECRET, $"check {member} faild!");

    bool TryCode(string code)
    {
        if (Clock.RealNow < lockedUntil)
            return false;
        var isRight = IsSame(code, _checkCode);
        wrongCodes = isRight ? 0 : wrongCodes + 1;
        if (wrongCodes == MOST_WRONG_CODES)
        {
            (wrongCodes, lockedUntil) = (0, Clock.RealNow + LOCK_OUT_SECONDS);
            updateCheckCode();
            Log.Warning($"AuthorityApi: {MOST_WRONG_CODES} wrong check codes; a new code holds in {LOCK_OUT_SECONDS} s");
        }
        return isRight;
    }

    void Pair(AuthorityApiSession session, string tag, string? newToken)
    {
        var reply = Reply(SUCCESS, "successed!");
        if (newToken != null)
            reply["access_token"] = newToken;
        reply["authority_info"] = new JsonArray([.. _authority_info.Select(id => (JsonNode)id)]);
        session.sendJsonMsg(tag, reply);
        addSession(session);
    }

    static JsonObject Reply(int ret, string msg) => new() { ["ret"] = ret, ["msg"] = msg };
    static string? TextOf(JsonObject request, string member) => request[member] is JsonValue value && value.TryGetValue(out string? text) ? text : null;
    static bool IsSame(string given, string secret) => CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(given), Encoding.UTF8.GetBytes(secret));
}
