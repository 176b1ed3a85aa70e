namespace Courtlark.Client;

/// <summary>The signed-in account: reports and service requests on their way to the publisher.</summary>
public sealed partial class MainPlayer
{
    /// <param name="updateType">"1" for a gain, "0" for a loss.</param>
    public void SendGoodsLog(string updateType, string itemId, string itemName, int itemCount, string note) =>
        ThirdPartManager.SendGoodsLog(updateType, itemId, itemName, itemCount, note);

    public void SendPlayerLog(string key, string value, string change) => ThirdPartManager.SendPlayerLog(key, value, change);
    public void AddCreateNewRoleLog(int isLogin) => ThirdPartManager.AddCreateNewRoleLog(isLogin);

    /// <summary>The code is worth money, so it stays out of the log.</summary>
    public void SendGiftExchangeCode(string giftCode, string url, string extendParams)
    {
        Log.Info("##SendGiftExchangeCode");
        ThirdPartManager.SendGiftExchangeCode(giftCode, url, extendParams);
    }

    public void OpenPlayerPlat()
    {
        Log.Info("OpenPlayerPlat called");
        ThirdPartManager.OpenPlayerPlat();
    }

    public bool EnterServiceQuestion() => ThirdPartManager.EnterServiceQuestion();
}
