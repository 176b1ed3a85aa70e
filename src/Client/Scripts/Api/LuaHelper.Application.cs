using GameSystemSate = Courtlark.Client.GameSystemSateManager.GameSystemSate;

namespace Courtlark.Client;

/// <summary>The state of the game, the device and the engine.</summary>
public static partial class LuaHelper
{

    public static GameSystemSate GameState
    {
        get => GameSystemSateManager.GameState;
        set => GameSystemSateManager.GameState = value;
    }
}
