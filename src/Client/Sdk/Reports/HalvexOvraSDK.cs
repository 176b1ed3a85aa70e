using System.Globalization;

namespace HalvexSDK.Ovra;

/// <summary>The reporter to Ovra, an ad-attribution network. Nothing is sent: every report is a log line.</summary>
public sealed class HalvexOvraSDK : Singleton<HalvexOvraSDK>
{
    const string HIGHEST_LEVEL_KEY = "UpdateLevel";

    readonly HashSet<int> _bpGoodsIds = [1, 2];
    readonly HashSet<int> _bpMasterMedalIds = [102, 103, 104, 105, 106, 107, 108];

    public void Init() => Report("Init");
    public void OnLogin() => Report("OnLogin");
    public void OnRegister() => Report("OnRegister");
    public void SetUserUniqueId() => Report("SetUserUniqueId");
    public void OnCreateRole() => Report($"OnCreateRole   AccountID : {MainPlayer.Instance.AccountID} ");

    public void OnCheckout(string goodsId, string? goodsName, string currency) =>
        Report($"OnCheckout  goodsId : {goodsId}   goodsName : {goodsName}   currency : {currency}");

    public void OnPurchase(string goodsId, string? goodsName, string channel, string currency, double price, bool success) =>
        Report($"OnPurchase  goodsId : {goodsId}   goodsName : {goodsName}   channel : {channel}   currency : {currency}   price : {price}   success : {success}");

    public void OnUpdateLevel(int level)
    {
        Report($"OnUpdateLevel  level : {level}");
        if (!Prefs.Has(HIGHEST_LEVEL_KEY) || Prefs.Get(HIGHEST_LEVEL_KEY, 0) < level)
            Prefs.Set(HIGHEST_LEVEL_KEY, level);
    }

    public void OnBuyBP(string goodsId, int price) => ReportIfAmong(_bpGoodsIds, nameof(OnBuyBP), goodsId, price);
    public void OnBuyMasterMedal(string goodsId, int price) => ReportIfAmong(_bpMasterMedalIds, nameof(OnBuyMasterMedal), goodsId, price);
    public void OnLogAction(string key, string value) { }
    public void LogStartApp() { }

    static void ReportIfAmong(HashSet<int> goods, string report, string goodsId, int price)
    {
        if (int.TryParse(goodsId, CultureInfo.InvariantCulture, out var id) && goods.Contains(id))
            Report($"{report}  goodsId : {goodsId}   price : {price}  ");
    }

    static void Report(string text) => Log.Info($"----HalvexOvraSDK {text}");
}
