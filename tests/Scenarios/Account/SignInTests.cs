using System.Net;
using System.Net.Sockets;

namespace Courtlark.Client.Tests;

public sealed class SignInTests : PlayTest
{
    /// <summary>Lets everybody in, on loopback.</summary>
    sealed class PlatformServer : IDisposable
    {
        readonly TcpListener listener = new(IPAddress.Loopback, 0);
        readonly List<MsgID> heard = [];
        TcpClient? player;

        public PlatformServer()
        {
            listener.Start();
            _ = Serve();
        }

        public uint Port => (uint)((IPEndPoint)listener.LocalEndpoint).Port;

        public int Count(MsgID id)
        {
            lock (heard) return heard.Count(other => other == id);
        }

        async Task Serve()
        {
            while (true)
            {
                player = await listener.AcceptTcpClientAsync();
                _ = Listen(player);
            }
        }

        async Task Listen(TcpClient client)
        {
            var buffer = new byte[4096];
            var pack = new PackTCP();
            while (await client.GetStream().ReadAsync(buffer) is > 0 and var count)
                for (var offset = 0; count > 0;)
                    if (pack.FillPack(buffer, ref offset, ref count))
                    {
                        Answer((MsgID)pack.MessageID);
                        pack = new();
                    }
        }

        void Answer(MsgID id)
        {
            lock (heard) heard.Add(id);
            if (id == MsgID.GatewayHandshakeReqID)
                Send(MsgID.GatewayHandshakeRespID, new GatewayHandshakeResp { heartbeat_timeout = 10, secret_key = 0x12345678 });
            else if (id == MsgID.EnterPlatID)
            {
                var answer = LocalAccount.Enter();
                answer.player_id = answer.info!.acc_id_str = PLAYER;
                Send(MsgID.EnterPlatRespID, answer);
            }
        }

        public void Send<T>(MsgID id, T message) where T : Message
        {
            var body = Codec.Encode(message);
            var pack = new PackTCP(0, 0, (uint)id, (uint)body.Length, "0") { BodyBuffer = CBuffer.Create(body.Length) };
            pack.BodyBuffer.Fill(body, true);
            var whole = pack.Assembly();
            whole.Fill(BitConverter.GetBytes(NetworkConn.GetCrcCode(whole.Bytes, whole.Length)), false);
            player!.GetStream().Write(whole.Bytes, 0, whole.Length);
        }

        public void Drop() => player!.Close();

        public void Dispose()
        {
            player?.Close();
            listener.Stop();
        }
    }

    /// <summary>Account 12345 in zone 7.</summary>
    const string PLAYER = "3848290709561";

    [Fact]
    public void A_player_enters_comes_back_after_a_lost_link_and_leaves()
    {
        EnterHall();
        using var server = new PlatformServer();
        var platform = PlatNetwork.Instance;
        ServerManager.Instance.CurrentChooseArea = new() { AreaID = 7 };
        platform.SaveCDKeyRespResult(new() { account_id = "12345", session = "s", session_expire = 100, plat_ip = "127.0.0.1", plat_port = server.Port, plat_id = 3 });
        platform.SavePlatServerInfo("127.0.0.1", server.Port);
        Assert.Equal(PLAYER, platform.getAccID());
        var links = GameSystem.Instance.mNetworkManager!;
        links.CurrentGameState = GameState.Loging;

        platform.ConnectToPS();
        StepUntil(() => links.CurrentGameState == GameState.InGame);
        Assert.Equal(PLAYER, MainPlayer.Instance.AccountID);
        Assert.True(links.connPlat);

        server.Drop();
        StepUntil(() => UIManager.Instance!.m_uiNetLoading!.play);
        StepUntil(() => server.Count(MsgID.EnterPlatID) == 2 && !UIManager.Instance!.m_uiNetLoading!.play);
        Assert.True(links.connPlat);

        // Thrown out, he begins anew, here with the account of those who play without servers.
        StepUntil(() => platform.plat_entered);
        server.Send(MsgID.LogoutRespID, new LogoutResp { type = (uint)LogoutType.LOGOUT_KICK });
        StepUntil(() => MainPlayer.Instance.AccountID == "1" && Scenes.Active == GlobalConst.SCENE_HALL);
        Assert.True(platform.VerifyCDKeyIsNull && links.m_platConn == null);
    }

    [Fact]
    public void A_lost_game_server_means_that_the_platform_must_be_asked_again()
    {
        EnterHall();
        var links = GameSystem.Instance.mNetworkManager!;
        List<(string, NetworkConnType)> told = [];
        links.onServerConnected += type => told.Add(("connected", type));
        links.onServerDisconnect += type => told.Add(("lost", type));
        var (platform, game) = (Link(NetworkConnType.ePlatformServer), Link(NetworkConnType.eGameServer));
        foreach (var link in (NetworkConn[])[platform, game, game])
            links.OnEvent(NetworkConn.NetworkEvent.connected, link);
        Assert.True(links.connPlat && links.connGS);
        links.OnEvent(NetworkConn.NetworkEvent.disconnected, game);
        Assert.Equal((false, true), (links.connPlat, links.connGS));
        Assert.Equal([("connected", platform.m_type), ("connected", game.m_type), ("lost", game.m_type)], told);

        NetworkConn Link(NetworkConnType type) => new(links.m_platMsgHandler, "", type, false, null, new NetHost());
    }

    [Fact]
    public void Whoever_fails_three_times_waits_and_a_restart_does_not_help()
    {
        EnterHall();
        var limit = LimitLogin.Instance;
        limit.OnLoginSuccess();
        foreach (var error in (ErrorID[])[ErrorID.LOGIN_LOADING, ErrorID.INVALID_SESSION, ErrorID.LOGIN_SERVER_BUSY])
            limit.OnLoginFail((int)error);
        Assert.False(limit.CheckIsFailCountOut());
        limit.OnLoginFail((int)ErrorID.ACCOUNT_FROZEN);
        Assert.True(limit.CheckIsFailCountOut());
        limit.OnApplicationQuit();
        limit.Init();
        Assert.True(limit.CheckIsFailCountOut());
        Step(12, seconds: 1);
        Assert.False(limit.CheckIsFailCountOut());
        Assert.Equal(["You can sign in again now.", "59 s", "5 min"], new[] { 0, 59, 300 }.Select(LimitLogin.GetTimeTipStr));
        limit.OnLoginSuccess();
    }
}
