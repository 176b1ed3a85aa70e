/*
 * Turns the panel's events into account state and tells the hall and task screens to refresh.
 * OnCalyxEvent is the way in: it stores the red point and the status first, then acts on the
 * event's type, through TakeTaskAwards for prizes and ReFreashCalyxUI for the screens. Two helpers
 * create a goods icon and a tip from templates and fill in their scripts.
 */
namespace Courtlark.Client;

/// <summary>The signed-in account: the publisher's panel of activities and adverts. The scripts pass its events on; the account keeps what the hall shows of them.</summary>
public sealed partial class MainPlayer
{
    /// <summary>
    /// Counts up from 1 to 10 in the order written, so an entry put in the middle would shift the
    /// numbers of those after it.
    /// </summary>
    public enum CalyxEventCode
    {
        AD_DATA_LOAD = 1,
        AD_CIDEO_LOAD,
        AD_WILL_VISIBLE,
        AD_DID_EXPOSED,
        AD_DID_CLOSE,
        AD_DID_CLICKED,
        AD_DID_REWARD_EFFECTIVE,
        AD_DID_PLAY_FINISHED,
        AD_INIT_SUCCESS,
        AD_INIT_FAILED,
    }

    const string HALL_SCREEN = "UIHall(Clone)", TASK_SCREEN = "UITaskLevel(Clone)";
    const string HALL_ADVERT = "AdvertisementHall", TASK_ADVERT = "AdvertisementTask";

    [OutlivesAccount] public bool calyxIsReady; // the publisher's panel may be shown
    public bool isCanGetAward; // the publisher's panel has a lottery open
    public int calyxStatus;
    /// <summary>
    /// By activity name; the inner keys are redpoint and content. activitySaveWord is built alike,
    /// with status in place of redpoint.
    /// </summary>
    public Dictionary<string, Dictionary<string, string>> activityRedPoint = [];
    public Dictionary<string, Dictionary<string, string>> activitySaveWord = [];
    public Dictionary<uint, uint> taskAward = [];

    /// <summary>The client brings no panel of its own: there is nothing to start, and nothing to send to.</summary>
    public void CalyxStart() { }

    public void SendDataToCalyx(string type, string content) { }
    public Dictionary<string, string> GetAccountTokens() => new() { ["sAccessToken"] = LoginManager.Instance.GetAccessToken(), ["sPayToken"] = "none" };

    public void ShowGoodsIconByID(SceneObject parent, uint goodsID)
    {
        var icon = ScriptOfNew("Prefab/GUI/GoodsIcon", parent);
        icon.Set("goodsID", goodsID);
        icon.Set("showTips", false);
    }

    public void ShowTipsByID(string text, uint goodsID)
    {
        var tip = ScriptOfNew("Prefab/GUI/TipPopup", LuaUIManager.RootBasePanel);
        tip.Set("id", goodsID);
        tip.Set("isFashion", false);
        tip.Set("roleid", 0);
        ((LuaFunction)tip["SetOtherDes"]!).Call(tip, text);
    }

    /// <summary>
    /// Throws if the template, its component or its table is missing, so callers can set fields
    /// without checking.
    /// </summary>
    static LuaTable ScriptOfNew(string template, SceneObject? parent) => CommonFunction.InstantiateObject(template, parent)?.Get<LuaComponent>()?.table
        ?? throw new InvalidOperationException($"{template} is missing, or has no script.");

    public void OnCalyxEvent(Dictionary<string, string> data)
    {
        // A key that is absent or null reads as empty text, so the tests below need to compare
        // with "" alone.
        var (activity, content, redPoint, status) = (Read("activityName"), Read("content"), Read("redpoint"), Read("status"));
        var hasRedPoint = activity != "" && redPoint != "" && content != "";
        if (hasRedPoint)
            activityRedPoint[activity] = new() { ["redpoint"] = redPoint, ["content"] = content };
        // An empty status keeps the old number, but one that is no integer sets it to 0.
        if (status != "")
            calyxStatus = int.TryParse(status, out var number) ? number : 0;
        // An event of another type, or one whose condition fails, ends here without an error; its
        // red point and status have already been stored.
        switch (Read("type"))
        {
            case "calyxShowEntrance":
                calyxIsReady = true;
                // The red point was stored above, before the hall is told, so the hall can already
                // read the new one. Without one there is nothing new to show.
                if (hasRedPoint)
                    ReFreashCalyxUI(HALL_SCREEN, false);
                break;
            case "calyxShowLotteryWindow":
                isCanGetAward = true;
                if (content != "")
                    CommonFunction.ShowPopupMsg($"[00CD00]{content}[-]");
                ReFreashCalyxUI(TASK_SCREEN, false);
                ReFreashCalyxUI(HALL_SCREEN, false);
                break;
            case "calyxShowLotteryGift" when activity == TASK_ADVERT:
                TakeTaskAwards(content);
                break;
            case "calyxShowMessage" when content != "":
                CommonFunction.ShowPopupMsg(content);
                break;
            case "calyxSaveWord":
                activitySaveWord[activity] = new() { ["status"] = status, ["content"] = content };
                // An activity that is neither the hall's nor the task's maps to "", which
                // ReFreashCalyxUI ignores; its word is saved all the same.
                ReFreashCalyxUI(activity switch { HALL_ADVERT => HALL_SCREEN, TASK_ADVERT => TASK_SCREEN, _ => "" }, true);
                break;
        }

        string Read(string key) => data.GetValueOrDefault(key) ?? "";
    }

    /// <param name="awards">Such as "11*2_12*5": task and amount.</param>
    void TakeTaskAwards(string awards)
    {
        // "11*2_12*5" sets task 11 to 2 and task 12 to 5. An amount replaces the one held and is
        // not added to it. A malformed piece is logged and skipped while the rest still count;
        // empty content is one such piece.
        foreach (var award in awards.Split('_'))
            if (award.Split('*') is [var first, var second, ..] && uint.TryParse(first, out var task) && uint.TryParse(second, out var amount))
                taskAward[task] = amount;
            else
                Log.Warning($"The panel's award \"{award}\" is not of the form task*amount.");
    }

    public void ReFreashCalyxUI(string screen, bool ischeckAudio)
    {
        // The audio message is the same for both screens; otherwise the hall is told of red points
        // and the task screen of data. Other screen names are ignored.
        if (screen is HALL_SCREEN or TASK_SCREEN)
            UIManager.TellScreen(screen, ischeckAudio ? "SetGameAudio" : screen == HALL_SCREEN ? "SetCalyxAvtivityRed" : "SetCalyxData", active: true);
    }
}
