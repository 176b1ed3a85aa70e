/*
 * Keeps the VIP record, its experience, the gifts taken and the recharge offers. TakeVip fills
 * them, and small setters then change the held record in place.
 */
namespace Courtlark.Client;

/// <summary>The signed-in account: the VIP level, and what recharges give.</summary>
public sealed partial class MainPlayer
{
    public VipInfo? _vipInfo;
    public uint _vipExp;
    public List<uint> VipGifts = []; // the levels whose gift was taken
    public List<uint> VipRechargeList = [];
    public LuaTable? MonthCardInfo;
    public uint firstRecharge_startStamp; // the offer for a first recharge begins
    public bool isPopFirstRecharge;
    public List<RechargeRetGoods> rechargeList = [];

    public VipInfo? VipInfo
    {
        get => _vipInfo;
        set
        {
            // Null is ignored, so a record once set is not lost through this property.
            if (value != null)
                Set(ref _vipInfo, value, DataType.VIP);
        }
    }

    /// <summary>
    /// Announced as VIP, like the record itself, so listeners can't tell which of the two changed.
    /// </summary>
    public uint VipExp { get => _vipExp; set => Set(ref _vipExp, value, DataType.VIP); }

    /// <summary>
    /// This and the next two write into the record without announcing a change, and do nothing
    /// without a record.
    /// </summary>
    public void SetFirstRechargeState(uint state) => VipInfo?.first_recharge = state;
    public void AddFirstRechargeIndex(uint index) => VipInfo?.buy_first_recharge.Add(index);
    public void SetFirstRechargeTime(uint time) => VipInfo?.first_recharge_time = time;

    public RechargeRetGoods? GetRechargeInfoById(uint id)
    {
        var found = rechargeList.Find(recharge => recharge.id == id);
        if (found == null)
            Log.Info($"活动id对应的记录没有找到：{id}");
        return found;
    }

    void TakeVip(PlayerInfo info)
    {
        VipInfo = info.vip ?? new();
        VipExp = VipInfo!.exp;
        VipGifts.AddRange(VipInfo.gift.Select(gift => gift.level));
        VipRechargeList = VipInfo.recharge_rec;
        // When the message brings no offers, those held so far are copied into it and so survive.
        if (info.recharge_ret_info == null)
            (info.recharge_ret_info = new()).ret_goods.AddRange(rechargeList);
        rechargeList = info.recharge_ret_info.ret_goods;
    }
}
