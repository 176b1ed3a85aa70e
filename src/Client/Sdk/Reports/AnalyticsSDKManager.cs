/*
 * Feeds a native analytics object in two stages. InitAnalyticsSDK launches it and identifies the
 * device, which needs no player. SetPublicEvent then needs the player and login data: it signs in
 * the account, sets the properties and turns on automatic tracking.
 */
namespace Courtlark.Client;

/// <summary>Tells the analytics service who plays, and what others may know of him.</summary>
public static class AnalyticsSDKManager
{
    const int AUTO_TRACKING = 35;

    internal static readonly NativeObject Service = new("Analytics");

    public static void InitAnalyticsSDK()
    {
        // A token or address missing from the preferences is passed as an empty string.
        Service.Call("launch", Prefs.Get("MetricsToken", ""), Prefs.Get("MetricsUrl", ""), "normal", TimeZoneInfo.Local.Id);
        Service.Call("identify", ThirdPartManager.GetDeviceUUID());
    }

    public static void SetPublicEvent()
    {
        var (player, login) = (MainPlayer.Instance, LoginManager.Instance);
        // Without an account "0" stands in, and the same value is used for the login, the property
        // and both zone lookups.
        var account = player.AccountID ?? "0";
        Service.Call("login", account);
        // The values are read once, at this call; a later change of level or gold needs another
        // call to show. Missing VIP data counts as 0, and a missing battle pass gives an empty
        // string.
        Service.Call("setSuperProperties", new Dictionary<string, object?>
        {
            ["vrolename"] = player.Name,
            ["#account_id"] = account,
            ["gamesvrid"] = player.GetZoneIDByAccID(account),
            ["vgameappid"] = "",
            ["platid"] = (uint)login.GetPlatId(),
            ["izoneareaid"] = player.GetZoneNameByAccID(account),
            ["vopenid"] = login.open_id,
            ["level"] = player.Level,
            ["viplevel"] = player.VipInfo?.level ?? 0,
            ["channel"] = login.GetAreaId(),
            ["corp_id"] = "",
            ["medal"] = player.medal,
            ["gold"] = player.Gold,
            ["coupons"] = player.DiamondBuy,
            ["fashion_crystal"] = player.NewCoin5,
            ["recharge"] = player.VipInfo?.total_recharge ?? 0,
            ["great_medal"] = player.MasterCoin,
            ["roles"] = player.RoleList.Count,
            ["battlepasslevel"] = player.BattlePassTable is { } pass ? pass["level"] : "",
            ["register_time"] = "",
            ["championship_points"] = player.ChampionScore,
            ["event_amethyst"] = player.violet_gold,
            ["corps_prestige"] = "",
            ["qualifyinggrade"] = "",
            ["tourgrade"] = "0",
        });
        // Comes last, so tracking starts with the account and the properties already set.
        Service.Call("enableAutoTrack", AUTO_TRACKING);
    }
}
