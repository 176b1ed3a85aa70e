namespace Courtlark.Client;

/// <summary>What scripts ask of the two gamepads that have libraries of their own.</summary>
public static partial class LuaHelper
{
    public static bool isOpenGameSir;
    public static bool isHadInitGameSir;

    public static bool IsQBPadConnect => QBGamepadManager.IsConnect;

    public static void ConnectQBGamepad() => QBGamepadManager.ConnectGamepad();

    public static void DisconnectQBGamepad() => QBGamepadManager.DisconnectGamepad();

    /// <summary>Returns the handle for <see cref="UnRigistQBOnConnect"/>.</summary>
    public static Action<bool>? RigistQBOnConnect(LuaFunction? fun)
    {
        if (fun == null)
            return null;
        Action<bool> callback = connected => fun.Call(connected);
        QBGamepadManager.OnConnectStateChange += callback;
        return callback;
    }

    public static void UnRigistQBOnConnect(Action<bool>? fun) => QBGamepadManager.OnConnectStateChange -= fun;

    public static void iOSInitGameSir() => EngineFramework.InitGameSir();

    public static int GameSirState() => GameSir.State;

    public static bool GameSirIsGCMConnected() => GameSystem.Instance.mEngineFramework is { GameSirEnable: true };

    public static void GamesirAutoConnectToGCM() => GameSir.AutoConnect(GameSir.Mode.GameController);
    public static void GamesirAutoConnectToHID() => GameSir.AutoConnect(GameSir.Mode.Hid);
    public static void GamesirAutoConnectToSpp() => GameSir.AutoConnect(GameSir.Mode.SerialPort);
    public static void GamesirDisconnectedGCM() => GameSir.Disconnect(GameSir.Mode.GameController);
    public static void GamesirDisconnectedHID() => GameSir.Disconnect(GameSir.Mode.Hid);
    public static void GamesirDisconnectedSpp() => GameSir.Disconnect(GameSir.Mode.SerialPort);
}
