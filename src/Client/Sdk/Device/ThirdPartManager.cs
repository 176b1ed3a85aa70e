namespace Courtlark.Client;

public enum StatisticsType
{
    LEVEL = 1,
    DiamondBuy,
    DiamondFree,
    GetGold,
    CommonBuy,
}

/// <summary>What the device tells about itself, and what a publisher would like to hear.</summary>
public static class ThirdPartManager
{
    public static bool IsWifi() => Device.Network == "wifi";

    public static bool IsNetworkRestricted() => false;

    public static string GetDeviceUUID()
    {
        Log.Info($"DeviceUUID is {Device.Id}");
        return Device.Id;
    }

    public static void SetStatistics(StatisticsType type, string data) => Log.Info($"SetStatistics type :{type},data {data}");

    /// <summary>Nobody is reminded of his stamina here.</summary>
    public static void SetHpPush() { }

    public static void AddCreateNewRoleLog(int isLogin) { }

    // TODO
    public static void SetPush(int pushId, int pushType, string date, string time, int online, string content) { }

    public static void SendGoodsLog(string updateType, string itemId, string itemName, int itemCount, string custom) { }
    public static void SendPlayerLog(string propKey, string propValue, string rangeAbility) { }
    public static void SendGiftExchangeCode(string giftCode, string url, string extendParams) { }
    public static void ConfirmBuy(uint buyItemId, uint buyItemNum, uint buyItemCost) { }
    public static void OpenPlayerPlat() { }
    public static bool EnterServiceQuestion() => false;
}
