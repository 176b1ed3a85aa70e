namespace Courtlark.Client;

/// <summary>Counts the friends' unread messages beside the player's figures in a match, until the player dismisses it.</summary>
public sealed class FriendMarker : Component
{
    SceneObject friendMsgTip = null!;
    bool hadShowfriendMsgTipNum;

    protected override void OnCreated()
    {
        friendMsgTip = Object.Need("MsgTip");
        friendMsgTip.On.Click += OnClickFriendChatMsg;
        MainPlayer.Instance.OnFriendChatMsgNumChange += OnFriendChatMsgNumChange;
        InitFriendChatMsg();
    }

    public void InitFriendChatMsg() => friendMsgTip.Active = hadShowfriendMsgTipNum = false;

    protected override void OnDestroyed() => MainPlayer.Instance.OnFriendChatMsgNumChange -= OnFriendChatMsgNumChange;

    public void OnClickFriendChatMsg(SceneObject go)
    {
        hadShowfriendMsgTipNum = true;
        friendMsgTip.Active = false;
    }

    public void OnFriendChatMsgNumChange(int num)
    {
        if (hadShowfriendMsgTipNum)
            return;
        friendMsgTip.Active = num > 0;
        friendMsgTip.Get<Label>("Tip/count")?.Text = $"{num}";
    }
}
