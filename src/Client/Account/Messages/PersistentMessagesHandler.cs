namespace Courtlark.Client;

/// <summary>Messages of the platform that are heard for as long as the player is signed in, whatever shows.</summary>
public static class PersistentMessagesHandler
{
    public readonly record struct MsgBundle(MsgID msgID, MsgHandler.Handle handle);

    static List<MsgBundle> msgs =>
    [
        new(MsgID.PushLuckyCatActivityConfigID, MainPlayer.Instance.SetLuckyCatConfig),
        new(MsgID.UpdateLuckyCatActivityInfoID, MainPlayer.Instance.UpdateLuckyCatInfo),
        new(MsgID.PushMaterialObjectGoodsInfoID, MainPlayer.Instance.UpdateOrderInfo),
        new(MsgID.UpdateMaterialObjectGoodsInfoID, MainPlayer.Instance.UpdateMaterialObjectGoodsInfo),
    ];

    /// <summary>A client that is started again in the same process has a new handler.</summary>
    static MsgHandler? registeredWith;

    static bool m_flag => registeredWith != null && registeredWith == Platform;

    static MsgHandler Platform => GameSystem.Instance.mNetworkManager!.m_platMsgHandler;

    public static void Register()
    {
        if (m_flag)
            return;
        foreach (var (id, handle) in msgs)
            Platform.RegisterHandler(id, handle);
        registeredWith = Platform;
    }

    public static void UnRegister()
    {
        if (!m_flag)
            return;
        foreach (var (id, handle) in msgs)
            Platform.UnregisterHandler(id, handle);
        registeredWith = null;
    }
}
