namespace Courtlark.Client;

/// <summary>What the platform tells the account while the player is signed in.</summary>
public sealed partial class MainPlayer
{
    public void SetLuckyCatConfig(Pack pack) => m_LuckyCatConfig.Value = pack.Deserialize<PushLuckyCatActivityConfig>().config;

    public void UpdateLuckyCatInfo(Pack pack) => m_LuckyCatInfos.Value = pack.Deserialize<UpdateLuckyCatActivityInfo>().info;

    public void UpdateOrderInfo(Pack pack) => m_OrderInfo.Value = pack.Deserialize<PushMaterialObjectGoodsInfo>().infos;

    public void UpdateMaterialObjectGoodsInfo(Pack pack)
    {
        var order = pack.Deserialize<UpdateMaterialObjectGoodsInfo>().info;
        var orders = m_OrderInfo.Value ?? [];
        var index = orders.FindIndex(other => other.id == order?.id);
        if (index < 0)
            return;
        orders[index] = order!;
        m_OrderInfo.SetDirty();
    }

    /// <summary>No screen hears of the account any more. What is left of it goes when the next one is taken in.</summary>
    public void OnLogout()
    {
        Log.Info("MainPlayer Logout");
        Level = 1;
        WorldChatList.Clear();
        ChatWordsNum.Clear();
        onNewChatMessage = onFriendChatMessage = OnTeamChatMessage = OnRoomChatMessage = null;
        TeamChatMessage = FriendChatMessage = RoomChatMessage = null;
        cachedOnDataChanged.Clear();
        onDataChanged = null;
    }

    /// <summary>How a promotion match has ended.</summary>
    public void HandleUpdataPromotion(Pack pack)
    {
        var answer = pack.Deserialize<ExitGameResp>();
        if ((ErrorID)answer.result is ErrorID.SUCCESS or ErrorID.MATCH_LOSE)
        {
            promoted_info = answer.promoted_info;
            LuaScriptMgr.Instance?.CallLuaFunction("Promotion.SetLastResult", answer.last_result);
        }
        LuaScriptMgr.Instance?.CallLuaFunction("Promotion.SetPromotionMatchByMatchType", answer.match_type);
    }
}
