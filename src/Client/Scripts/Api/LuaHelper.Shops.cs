/*
 * Gives scripts the rows of stores, offers and the piggy bank, and keeps the counters of limited
 * purchases in Me. Getters project config rows or account records into Lua tables, and texts that
 * pack several values are split by Items on the way. The setters make a missing store or goods
 * entry before they write to it, so the getters see the new counter at the next call. They change
 * memory only.
 */
using static Courtlark.Client.Records;

namespace Courtlark.Client;

/// <summary>What the screens of stores, offers and the piggy bank ask, and the purchase counters that they keep in the account.</summary>
public static partial class LuaHelper
{
    public static LuaTable? GetFineOperatingStoreConfigById(uint id) => LuaTool.GetLuaTable(Tables.fineOperatingConfig.GetFineOperatingStoreConfigById(id));

    /// <summary>
    /// The payback text holds pairs: "3:10|5:20" becomes { id = 3, num = 10 } and { id = 5, num =
    /// 20 }. A part that is not a whole number makes int.Parse throw.
    /// </summary>
    public static LuaTable? GetMonthCardByID(uint id) => RecordOf(Tables.MonthCardConfig.GetMonthCardData(id), row => new
    {
        id = row.card_id, cardPrice = row.card_price, row.coupons, row.continueDay,
        payback = ListOf(Items(row.payback, 2, '|', ':'), item => new { id = int.Parse(item[0]), num = int.Parse(item[1]) }),
    });

    /// <summary>The first offer of each day.</summary>
    public static LuaTable GetTrialStoreConfig() => Keyed(FirstRows(Tables.trialStoreConfig.GetTrialStoreConfig()), row => row.day, Record);

    /// <summary>Its "goodsShow" counts from 0, with a table of one pair for each of the goods.</summary>
    public static LuaTable? GetDirectPurchaseInfoByID(uint id) => RecordOf(Tables.directPurchaseConfig.GetDirectPurchaseInfoByID(id), row => new
    {
        row.id, row.type, row.award, row.price, row.name, row.desc, row.pid, row.buyLimit, row.pic, row.startTime, row.endTime, row.disappear,
        row.pid_overseas, row.dollar, goodsShow = ListOf(row.goodsShow.Select(goods => CopyOf([goods])), first: 0),
    });

    /// <summary>
    /// Here goodsShow is one table with all the goods, not the list from 0 that
    /// GetDirectPurchaseInfoByID gives. Only this list has dayBuyLimit and channels; only the
    /// lookup has pid_overseas and dollar.
    /// </summary>
    public static LuaTable GetDirectPurchaseConfig() => ListOf(FirstRows(Tables.directPurchaseConfig.GetDirectPurchaseConfig()), row => new
    {
        row.id, row.type, row.award, row.price, row.name, row.desc, row.pid, row.buyLimit, row.dayBuyLimit, row.pic, row.channels,
        goodsShow = CopyOf(row.goodsShow), row.startTime, row.endTime, row.disappear,
    });

    /// <summary>
    /// AwardPack goes out under the key awardPark, and scripts must use that spelling.
    /// </summary>
    public static LuaTable GetSkillBuyGiftConfig() => ListOf(FirstRows(Tables.speedUpConfig.GetSkillBuyGiftConfig()), row =>
        new { id = row.ID, name = row.Name, pic = row.Pic, awardPark = row.AwardPack, cost = row.Cost, show = CopyOf(row.Show) });

    /// <summary>
    /// Each item of price_str has three values, which stay texts, so a script must convert them
    /// before it calculates.
    /// </summary>
    public static LuaTable GetFloatingPriceDataConfig() => ListOf(Tables.StoreGoodsConfigData.GetFloatingPriceConfigByID().Values, row =>
        new { row.id, price = ListOf(Items(row.price_str, 3), item => new { start = item[0], end = item[1], curPrice = item[2] }) });

    public static LuaTable GetStoreGoodsTimeLimit() =>
        Keyed(Me.storeGoodsTimeLimit, store => store.store_id, store => ListOf(store.goods_list, goods => new { goods.goods_id, goods.end_time, goods.count }));

    /// <summary>
    /// Only the count is written: an existing entry keeps its end_time, and one added here has the
    /// default.
    /// </summary>
    public static void SetStoreGoodsTimeLimit(uint storeId, uint goodsId, uint count)
    {
        var store = (Me.storeGoodsTimeLimit ??= []).FirstOrAdded(store => store.store_id == storeId, () => new() { store_id = storeId });
        store.goods_list.FirstOrAdded(goods => goods.goods_id == goodsId, () => new() { goods_id = goodsId }).count = count;
    }

    public static void SetCouponGoodsTimeLimit(uint goodsId, uint value) => SetOutletLimits(Me.CouponsLimitInfo ??= new(), goodsId, value);
    public static void SetAdStroeGoodsTimeLimit(uint goodsId, uint value) => SetOutletLimits(Me.AdStoreLimitInfo ??= new(), goodsId, value);

    /// <summary>All but the monthly one.</summary>
    static void SetOutletLimits(OutletsStoreLimit limits, uint goodsId, uint value)
    {
        // The same value goes into all three lists, whatever they held before.
        foreach (var list in (ReadOnlySpan<List<KeyValueData>>)[limits.daily_info, limits.forever_info, limits.week_info])
        {
            // Makes sure that the list has an entry, since the loop below only changes those it
            // finds. If a list holds goods 7 twice, a value of 3 is written to both; if it lacks
            // them, one entry is added and set to 3.
            list.FirstOrAdded(entry => entry.id == goodsId, () => new() { id = goodsId });
            foreach (var entry in list.FindAll(entry => entry.id == goodsId))
                entry.value = value;
        }
    }

    public static LuaTable? GetPiggyBankTimeConfig() =>
        RecordOf(Tables.PiggyBankConfig.GetPiggyBankTimeConfig(), times => new { times.id, times.start_time, times.end_time, dec = times.intro });

    /// <summary>
    /// Several rows can belong to one activity, so the result is a list and ID is compared instead
    /// of looked up as a key.
    /// </summary>
    public static LuaTable GetPiggyBankScriptConfig(uint activityId) => ListOf(
        Tables.PiggyBankConfig.GetPiggyBankScriptConfig().Values.Where(row => row.ID == activityId),
        row => new { id = row.ID, row.conditionKey, row.conditionValue, row.dec });

    /// <summary>
    /// Nil means that the account has no piggy bank record. In its records, type goes out as types.
    /// </summary>
    public static LuaTable? GetPlayerPiggyBankActivityInfo() => RecordOf(Me.piggyBankActivityInfo, bank => new
    {
        bank.activity_id, bank.flag, bank.coupons_value, bank.heat_value, bank.knock_times, bank.total_spend_value, bank.total_recharge_value,
        record = ListOf(bank.record, record => new { types = record.type, record.time, record.value, record.add_value }),
        tasks = ListOf(bank.tasks, task => new { task.condition_id, task.condition_need, task.condition_cur, task.award_value, task.last_time, task.state }),
    });
}
