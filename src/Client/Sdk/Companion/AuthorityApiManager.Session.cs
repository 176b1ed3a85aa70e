using System.Buffers.Binary;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Courtlark.Client;

public sealed partial class AuthorityApiManager
{
    /// <summary>One tool's connection. A frame is a kind byte, then either a JSON object or a little-endian message id and that message's body.</summary>
    public sealed class AuthorityApiSession(AuthorityApiManager manager) : WebSocketSession
    {
        const byte JSON = 0, PROTOCOL = 1;

        bool _isLogind;

        public bool isLogind() => _isLogind;
        public void setLogined(bool isPaired) => _isLogind = isPaired;
        public void loginout() => Close();

        public void sendJsonMsg(string tag, JsonObject reply)
        {
            reply["session"] = tag;
            sendJsonMsg(reply.ToJsonString());
        }

        public void sendJsonMsg(string text) => Send([JSON, .. Encoding.UTF8.GetBytes(text)]);

        public void sendProtoMsg(uint msgId, byte[] body, int length)
        {
            Span<byte> id = stackalloc byte[sizeof(uint)];
            BinaryPrimitives.WriteUInt32LittleEndian(id, msgId);
            Send([PROTOCOL, .. id, .. body.AsSpan(0, length)]);
        }

        /// <exception cref="InvalidOperationException">There is no platform link.</exception>
        public void send2ServerMsg(uint msgId, byte[] body) =>
            (GameSystem.Instance.mNetworkManager?.m_platConn ?? throw new InvalidOperationException("There is no platform link.")).SendBytes(msgId, body);

        protected override void OnOpen() => Log.Info("AuthorityApiSession OnOpen!");

        protected override void OnClose()
        {
            if (manager._curSession == this)
                manager._curSession = null;
            Log.Info("AuthorityApiSession OnClose!");
        }

        protected override void OnMessage(WebSocketMessageType type, byte[] data)
        {
            if (type != WebSocketMessageType.Binary)
                Log.Warning($"AuthorityApiSession OnMessage not support opcode:{type}");
            else if (data.Length == 0)
                Log.Warning("AuthorityApiSession OnMessage empty data!");
            else if (data[0] == JSON)
                onJsonMessage(data.AsSpan(1));
            else if (!_isLogind)
                Log.Warning("AuthorityApiSession OnMessage not logind!");
            else
                onProtobufMessage(data.AsSpan(1));
        }

        void onJsonMessage(ReadOnlySpan<byte> text)
        {
            try
            {
                if (JsonNode.Parse(text) is not JsonObject request || TextOf(request, "id") is not { } id || TextOf(request, "session") is not { } tag)
                    throw new ArgumentException("A request is an object with the texts \"id\" and \"session\".");
                Log.Info($"AuthorityApiSession onJsonMessage msgId:{id.ReplaceLineEndings(" ")}");
                manager.onJsonMessage(this, id, tag, request);
            }
            catch (Exception error) when (error is JsonException or ArgumentException or InvalidOperationException)
            {
                // The parser's message may quote the request, and with it a code.
                Log.Warning($"AuthorityApiSession onJsonMessage Exception:{(error is JsonException ? "The request is no JSON." : error.Message)}");
            }
        }

        void onProtobufMessage(ReadOnlySpan<byte> frame)
        {
            if (!BinaryPrimitives.TryReadUInt32LittleEndian(frame, out var msgId))
            {
                Log.Warning(" AuthorityApiSession onProtobufMessage Faild!");
                return;
            }
            try
            {
                send2ServerMsg(msgId, frame[sizeof(uint)..].ToArray());
                Log.Info($"AuthorityApiSession onProtobufMessage send2ServerMsg id:{msgId}");
            }
            catch (InvalidOperationException error)
            {
                Log.Warning($" AuthorityApiSession onProtobufMessage Exception:{error.Message}");
            }
        }
    }
}
