namespace Courtlark.Client;

public enum NetworkConnType
{
    eLoginServer,
    ePlatformServer,
    eGameServer,
    eVirtualServer,
}

public enum GameState
{
    Loging,
    InGame,
}

public sealed class NetworkManager
{
    public Action<NetworkConnType>? onServerConnected;
    public Action<NetworkConnType>? onServerConnectFailed;
    public Action<NetworkConnType>? onServerDisconnect;
    public GameState CurrentGameState;

    public void Update(float deltaTime) { }
    public void Destroy() { }
    public void Exit() { }
    public void ReturnToLogin(SceneObject? sender) { }
}
