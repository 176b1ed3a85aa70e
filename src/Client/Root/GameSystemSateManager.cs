namespace Courtlark.Client;

/// <summary>Roughly what the player is doing.</summary>
public static class GameSystemSateManager
{
    public enum GameSystemSate
    {
        GAME_STATE_NONE,
        GAME_STATE_CHECK,
        GAME_STATE_LOGIN,
        GAME_STATE_LOAD_CONFIG,
        GAME_STATE_HOME,
        GAME_STATE_MATCHING,
        GAME_STATE_SELECT_ROLE,
        GAME_STATE_LOAD_MATCH,
        GAME_STATE_GAME,
    }

    /// <summary>Called with the old and the new state.</summary>
    public static Action<GameSystemSate, GameSystemSate>? OnGameSystemSateChange;

    public static GameSystemSate GameState
    {
        get;
        set
        {
            if (value == field)
                return;
            var old = field;
            field = value;
            OnGameSystemSateChange?.Invoke(old, value);
        }
    }

    public static bool IsInGame => GameState > GameSystemSate.GAME_STATE_HOME;
}
