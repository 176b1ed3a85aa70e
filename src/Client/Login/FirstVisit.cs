using HalvexSDK;

namespace Courtlark.Client;

/// <summary>The welcome and the tour of the hall are for people who are new to the game, not for every account that is new to a host.</summary>
public static class FirstVisit
{
    public const string IS_OVER = "FIRST_VISIT_IS_OVER";

    /// <summary>Somebody at this machine has seen both.</summary>
    public static bool IsOver
    {
        get => Prefs.Get(IS_OVER, 0) == 1;
        set => Prefs.Set(IS_OVER, value ? 1 : 0);
    }

    /// <summary>The account is new, the player isn't. On his own services a new name is taken for a new person.</summary>
    public static bool IsRepeated { get; private set; }

    public static void Enter(bool isNewAccount) =>
        IsRepeated = isNewAccount && IsOver && (FriendsGame.Joined != null || StoredAccount.Type == LoginType.Guest);
}
