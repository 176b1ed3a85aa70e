/*
 * Keeps the launch platform and two privileges that depend on it. The setters turn a value that
 * does not fit into NONE_PRIVILEGE, so Platform must be set before the privileges.
 */
namespace Courtlark.Client;

/// <summary>What a player may show because of the platform that he has started the game from.</summary>
public static class PlatformPrivilegeManager
{
    public const uint NONE_PLATFORM = 0;
    public const uint TOLO_PLATFORM = 1;
    public const uint PIM_PLATFORM = 2;

    public const uint NONE_PRIVILEGE = 0;
    public const uint TOLO_PRIVILEGE = 1;
    public const uint PIM_PRIVILEGE = 2;
    public const uint PIM_VIP_PRIVILEGE = 3;
    public const uint PIM_SUPER_PRIVILEGE = 4;

    public static uint Platform
    {
        get;
        set
        {
            field = value;
            // A privilege of the former platform is dropped: with privilege 1, a change from
            // platform 1 to 2 leaves 0.
            if (!Fits(LoginPrivilege))
                LoginPrivilege = Refuse(value);
        }
    }

    public static uint LoginPrivilege
    {
        get;
        // On platform 1, the value 1 stays, 2 becomes 0 silently, and 3 becomes 0 with a warning.
        set => field = value > PIM_PRIVILEGE ? Refuse(value) : Fits(value) ? value : NONE_PRIVILEGE;
    }

    public static uint VipPrivilege
    {
        get;
        // On PIM_PLATFORM 0, 3 and 4 are accepted. Elsewhere even 0 passes through Refuse, which
        // logs a warning and gives 0.
        set => field = Platform == PIM_PLATFORM && value is (NONE_PRIVILEGE or PIM_VIP_PRIVILEGE or PIM_SUPER_PRIVILEGE) ? value : Refuse(value);
    }

    /// <summary>The launch privileges have the numbers of their platforms.</summary>
    static bool Fits(uint loginPrivilege) => loginPrivilege is NONE_PRIVILEGE || loginPrivilege == Platform;

    static uint Refuse(uint value)
    {
        Log.Warning($"{Platform} => Error Privilege Value : {value} ==> Defaut : NONE_PRIVILEGE");
        return NONE_PRIVILEGE;
    }
}
