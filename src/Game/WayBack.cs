using Courtlark.Client;
using Courtlark.Engine;

namespace Courtlark.Game;

/// <summary>For a player whose program had joined the services of a friend, who then stopped hosting: asks him in his own hall, once the friend hosts again, whether to go back.</summary>
sealed class WayBack : Component
{
    /// <summary>He isn't busy, and nobody plays at his place.</summary>
    static bool CanLeave => Scenes.Find("UIHall(Clone)") != null && Scenes.First<SceneLoading>() == null && FocusFrame.Topmost is { Object.Name: "UIHall(Clone)" }
        && GameSystem.Instance.mClient is { mCurMatch: null } && GuideSystem.Instance.curStep == null && HostedPlayers.Others is [];

    /// <param name="waitForFriend">Completes once the friend hosts.</param>
    public static void Offer(Func<Task> waitForFriend, Action goBack, Action stay)
    {
        var offer = new SceneObject(nameof(WayBack)) { SurvivesScenes = true }.Add<WayBack>();
        offer.Run(offer.Ask(waitForFriend, goBack, stay));
    }

    /// <summary>Once: whoever stays isn't asked again until he has been at a friend's again.</summary>
    IEnumerator<Wait> Ask(Func<Task> waitForFriend, Action goBack, Action stay)
    {
        do
        {
            // During a match the friend may come and go again.
            yield return Wait.Until(() => CanLeave);
            var friendIsBack = waitForFriend();
            yield return Wait.Until(() => friendIsBack.IsCompletedSuccessfully);
        }
        while (!CanLeave);
        CommonFunction.ShowPopupMsg(CommonFunction.GetConstString("STR_FRIEND_IS_BACK"), null, _ => goBack(), _ => stay(),
            CommonFunction.GetConstString("BUTTON_GO_BACK"), CommonFunction.GetConstString("BUTTON_STAY"));
        Object.Destroy();
    }
}
