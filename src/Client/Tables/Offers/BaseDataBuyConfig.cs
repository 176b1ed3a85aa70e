namespace Courtlark.Client;

/// <summary>A row of BuyGold: what a purchase of gold costs and gives.</summary>
public sealed class BuyData
{
    /// <summary>The number of the purchase.</summary>
    public uint times;
    public uint diamond_need;
    public uint value;
    public uint level_min;
    public uint level_max;
}

/// <summary>What gold costs in diamonds, by the number of the purchase and the account's level.</summary>
public sealed class BaseDataBuyConfig : ConfigBase
{
    public List<BuyData> BuyGoldDatas = [];

    /// <summary>The same for stamina; no file fills it.</summary>
    public List<BuyData> BuyHpDatas = [];

    public BaseDataBuyConfig() => RegisterTable("BuyGold", Read);

    void Read(TableRow row) => BuyGoldDatas.Add(new()
    {
        times = row.UInt("times"),
        diamond_need = row.UInt("diamond_need"),
        value = row.UInt("value_get"),
        level_min = row.UInt("level_min"),
        level_max = row.UInt("level_max"),
    });

    public BuyData? GetBuyGoldDataByTimes(uint times)
    {
        var level = MainPlayer.Instance.Level;
        return Find(BuyGoldDatas, step => step.times == times && step.level_min <= level && level <= step.level_max,
            $"没有找到times : {times}对应的数据, from 配置文件[BuyGold]");
    }

    public BuyData? GetBuyHpDataByTimes(uint times) => Find(BuyHpDatas, step => step.times == times, $"没有找到times：{times}对应的数据, from 配置文件[BuyHp]");

    public uint GetBuyGoldMaxTimes() => MaxTimes(BuyGoldDatas);

    public uint GetBuyHpMaxTimes() => MaxTimes(BuyHpDatas);

    BuyData? Find(List<BuyData> steps, Predicate<BuyData> fits, string missing)
    {
        CheckState();
        var step = steps.Find(fits);
        if (step == null)
            Log.Info(missing);
        return step;
    }

    uint MaxTimes(List<BuyData> steps) => Checked(steps).LastOrDefault()?.times ?? 0;
}
