using Courtlark.Client;
using Courtlark.Engine;

namespace Courtlark.Game;

/// <summary>For a player whose friend has stopped hosting: asks him in his own hall, once the friend hosts again, whether to go back.</summary>
sealed class WayBack : Component
{
    /// <summary>He isn't busy, and nobody plays at his place.</summary>
    static bool CanLeave => Scenes.Find("UIHall(Clone)") != null && Scenes.First<SceneLoading>() == null && FocusFrame.Topmost is { Object.Name: "UIHall(Clone)" }
        && GameSystem.Instance.mClient is { mCurMatch: null } && GuideSystem.Instance.curStep == null && HostedPlayers.Others is [];

    public static void Offer(Task friendIsBack, Action goBack)
    {
        var offer = new SceneObject(nameof(WayBack)) { SurvivesScenes = true }.Add<WayBack>();
        offer.Run(offer.Ask(friendIsBack, goBack));
    }

    IEnumerator<Wait> Ask(Task friendIsBack, Action goBack)
    {
        yield return Wait.Until(() => friendIsBack.IsCompletedSuccessfully && CanLeave);
        CommonFunction.ShowPopupMsg(CommonFunction.GetConstString("STR_FRIEND_IS_BACK"), null, _ => goBack(), _ => { },
            CommonFunction.GetConstString("BUTTON_GO_BACK"), CommonFunction.GetConstString("BUTTON_STAY"));
        Object.Destroy();
    }
}
