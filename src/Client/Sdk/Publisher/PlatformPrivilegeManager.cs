/*
 * Keeps the platform that the game was started from and settles which privileges count on it. The
 * setters check a privilege against Platform, so Platform has to be set before the privileges.
 * InitPrivilege picks the launch and VIP privilege out of a list. FreshPrivilege changes the
 * player's own list, runs the same choice again and writes the result to MainPlayer, not to the
 * properties here.
 */
using AwardConfig = vesk.proto.config.AwardConfig;

namespace Courtlark.Client;

/// <summary>What a player may show because of the platform that he has started the game from.</summary>
public static partial class PlatformPrivilegeManager
{
    /// <summary>
    /// A launch privilege has the same number as its platform, and Fits relies on that: changing
    /// one set of numbers means changing the other.
    /// </summary>
    public const uint NONE_PLATFORM = 0;
    public const uint TOLO_PLATFORM = 1;
    public const uint PIM_PLATFORM = 2;

    public const uint NONE_PRIVILEGE = 0;
    public const uint TOLO_PRIVILEGE = 1;
    public const uint PIM_PRIVILEGE = 2;
    public const uint PIM_VIP_PRIVILEGE = 3;
    public const uint PIM_SUPER_PRIVILEGE = 4;

    // What the three properties below have checked.
    public static uint platform { get; private set; }
    public static uint loginPrivilege { get; private set; }
    public static uint vipPrivilege { get; private set; }

    public static uint Platform
    {
        get => platform;
        set
        {
            // Stored before the check, because Fits compares with the new platform. A login
            // privilege of 2 falls back to 0 when the platform becomes 1.
            platform = value;
            if (!Fits(LoginPrivilege))
                LoginPrivilege = Refuse(value);
        }
    }

    public static uint LoginPrivilege
    {
        get => loginPrivilege;
        // A number above 2 is refused with a warning, while a known one that belongs to another
        // platform quietly becomes none. On platform 1, setting 3 gives 0 and a warning, and
        // setting 2 gives 0 without one.
        set => loginPrivilege = value > PIM_PRIVILEGE ? Refuse(value) : Fits(value) ? value : NONE_PRIVILEGE;
    }

    public static uint VipPrivilege
    {
        get => vipPrivilege;
        // On a platform other than PIM_PLATFORM even 0 goes through Refuse, which gives the same 0
        // but logs a warning.
        set => vipPrivilege = Platform == PIM_PLATFORM && value is (NONE_PRIVILEGE or PIM_VIP_PRIVILEGE or PIM_SUPER_PRIVILEGE) ? value : Refuse(value);
    }

    /// <summary>The account that the privileges were granted to.</summary>
    public static string OpenID = "";
    public static bool IOS => false;
    public static bool isAndroid => true;
    public static bool isPC => false;
    public static bool PlatformFlag => true;
    public static string SDKType => "ZVKSDK";

    /// <summary>
    /// These three are on from the start; turning one off makes its checks below fail on every
    /// platform.
    /// </summary>
    public static bool LoginPrivilegePimFlag = true;
    public static bool LoginPrivilegeToloFlag = true;
    public static bool VipPrivilegeFlag = true;

    /// <summary>
    /// Needs both the switch and the matching platform. The VIP numbers 3 and 4 give false, which
    /// lets InitPrivilege pass them on to the VIP check.
    /// </summary>
    public static bool CheckLoginPrivilege(uint privilege) => privilege switch
    {
        TOLO_PRIVILEGE => LoginPrivilegeToloFlag && Platform == TOLO_PLATFORM,
        PIM_PRIVILEGE => LoginPrivilegePimFlag && Platform == PIM_PLATFORM,
        _ => false,
    };

    public static bool CheckLoginPrivilegeFlag() => CheckLoginPrivilege(PIM_PRIVILEGE) || CheckLoginPrivilege(TOLO_PRIVILEGE);
    public static bool CheckVipPrivilege(uint privilege) => CheckVipPrivilegeFlag() && privilege is (PIM_VIP_PRIVILEGE or PIM_SUPER_PRIVILEGE);
    public static bool CheckVipPrivilegeFlag() => VipPrivilegeFlag && Platform == PIM_PLATFORM;

    public static List<AwardConfig>? GetAwardByPackID(uint id) => GameSystem.Instance.AwardPackConfigData.GetAwardPackDatasByID(id);
    public static void PayMonth(int index) => PaymentManager.Instance.PayMonth(index, null);

    public static void PayGoods(uint id, int count, string token, string? sdk_parm, string? notify_url, string? order_sign) =>
        PaymentManager.Instance.PayGoods(id, count, token, sdk_parm, notify_url, null, order_sign);

    /// <summary>Of the launch privileges the last one counts, of the others the highest.</summary>
    public static void InitPrivilege(List<uint>? privileges, ref uint login, ref uint vip)
    {
        // Without a list both numbers keep what the caller put in, so the caller has to give them
        // a start value.
        if (privileges == null)
        {
            Log.Warning("Not Valid Platform privileges");
            return;
        }
        // On platform 2 with the switches on, the list 2, 3, 4, 1 gives login 2 and vip 4: the 1
        // passes neither check and is skipped.
        foreach (var privilege in privileges)
            if (CheckLoginPrivilege(privilege))
                login = privilege;
            else if (CheckVipPrivilege(privilege))
                vip = Math.Max(vip, privilege);
    }

    /// <summary>Adds or removes a privilege for the server, and works out again which of them count.</summary>
    public static void FreshPrivilege(uint privilege, bool disable)
    {
        Log.Info($"FreshPrivilege : {privilege} => {disable}");
        var player = MainPlayer.Instance;
        if (player.PlatformPrivilege?.privileges is not { } held)
        {
            Log.Info("FreshPrivilege : Data Error");
            return;
        }
        // Stops where there is nothing to do: removing a privilege that isn't held, or adding one
        // that is. This also keeps a repeated message from putting a duplicate into the list.
        if (held.Contains(privilege) != disable)
            return;
        if (disable)
            held.Remove(privilege);
        else
            held.Add(privilege);
        Log.Info($"FreshPrivilege : {(disable ? "Remove" : "Add")} Privilege =>{privilege}");
        // Counted again from zero, because InitPrivilege only replaces or raises what it is given;
        // starting from the old values, a removed privilege would go on counting.
        var (login, vip) = (0u, 0u);
        InitPrivilege(held, ref login, ref vip);
        (player.LoginPrivilege, player.PlatformVipPrivilege) = (login, vip);
        Log.Info($"FreshPrivilege : LoginPrivilege => {player.LoginPrivilege}     PlatformVipPrivilege => {player.PlatformVipPrivilege}");
    }

    /// <summary>The launch privileges have the numbers of their platforms.</summary>
    static bool Fits(uint loginPrivilege) => loginPrivilege is NONE_PRIVILEGE || loginPrivilege == Platform;

    static uint Refuse(uint value)
    {
        Log.Warning($"{Platform} => Error Privilege Value : {value} ==> Defaut : NONE_PRIVILEGE");
        return NONE_PRIVILEGE;
    }
}
