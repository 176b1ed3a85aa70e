namespace Courtlark.Client;

/// <summary>Messages of the platform that are heard for as long as the player is signed in, whatever shows.</summary>
public static class PersistentMessagesHandler
{
    public readonly record struct MsgBundle(MsgID msgID, MsgHandler.Handle handle);

    static readonly List<MsgBundle> msgs =
    [
        new(MsgID.PushLuckyCatActivityConfigID, MainPlayer.Instance.SetLuckyCatConfig),
        new(MsgID.UpdateLuckyCatActivityInfoID, MainPlayer.Instance.UpdateLuckyCatInfo),
        new(MsgID.PushMaterialObjectGoodsInfoID, MainPlayer.Instance.UpdateOrderInfo),
        new(MsgID.UpdateMaterialObjectGoodsInfoID, MainPlayer.Instance.UpdateMaterialObjectGoodsInfo),
    ];

    static bool m_flag;

    static MsgHandler Platform => GameSystem.Instance.mNetworkManager!.m_platMsgHandler;

    public static void Register()
    {
        if (m_flag)
            return;
        foreach (var (id, handle) in msgs)
            Platform.RegisterHandler(id, handle);
        m_flag = true;
    }

    public static void UnRegister()
    {
        if (!m_flag)
            return;
        foreach (var (id, handle) in msgs)
            Platform.UnregisterHandler(id, handle);
        m_flag = false;
    }
}
