namespace Courtlark.Client;

/// <summary>Shows queued messages one after another, and reports the pressed button to each message's receiver.</summary>
public class UIMessageBox : UIForm
{
    public enum eResult
    {
        none,
        ok,
        cancel,
    }

    public sealed class Message
    {
        public string txt = "";

        /// <summary>Gets the answer: its method <see cref="func"/> is called with this message.</summary>
        public SceneObject? goEventObj;
        public string func = "";
        public object? data;
        public eResult result;
    }

    public static UIMessageBox? mInstance;

    [Setting] public Label? txtMsg;
    [Setting] public Label? txtTitle;
    public readonly Queue<Message> qMsg = [];
    Message? mCurMsg;

    public void OnBtnOK() => Answer(eResult.ok);
    public void OnBtnCancel() => Answer(eResult.cancel);

    protected override void OnDestroyed() => mInstance = null;

    void Answer(eResult result)
    {
        if (mCurMsg != null)
        {
            mCurMsg.result = result;
            if (mCurMsg.goEventObj != null)
                mCurMsg.goEventObj.Send(mCurMsg.func, mCurMsg);
        }
        if (qMsg.Count > 0)
            ShowNext();
        else
            UIManager.Instance?.HideUIForm(this, ShowHideDirection.none);
    }

    void ShowNext()
    {
        mCurMsg = qMsg.Dequeue();
        txtMsg?.Text = mCurMsg.txt;
    }
}
