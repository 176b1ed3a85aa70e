using Courtlark.Client;
using Courtlark.Engine;

namespace Courtlark.Game;

/// <summary>For a window that nobody operates: presses Guest, or continues with the remembered account, and then presses Start.</summary>
public sealed class AutoSignIn : Component
{
    static readonly string[] signInButtons = ["HalvexTokenLogin(Clone)/Window/Login", "HalvexVerifyCodeLogin(Clone)/Window/Guest"];

    /// <summary>The title is there, the login server has verified the account, and no answer is awaited.</summary>
    public static bool CanStart => UILogin.Instance is { HadLogin: true } && UIManager.Instance is { IsReconnecting: false }
        && ServerManager.Instance.CurrentChooseArea != null;

    /// <param name="start">False: stays at the title.</param>
    public static void Begin(bool start = true)
    {
        var player = new SceneObject(nameof(AutoSignIn)) { SurvivesScenes = true }.Add<AutoSignIn>();
        player.Run(player.SignIn(start));
    }

    /// <summary>Does what a click on it does.</summary>
    public static void Press(SceneObject button)
    {
        button.Get<Toggle>()?.Press();
        button.Get<Button>()?.Clicked?.Invoke();
        button.On.Click?.Invoke(button);
    }

    static SceneObject? SignInButton() => signInButtons.Select(Scenes.Find).FirstOrDefault(button => button != null);

    IEnumerator<Wait> SignIn(bool start)
    {
        // A stale token is refused with a message, and the guest page follows.
        for (SceneObject? pressed = null; !CanStart;)
        {
            yield return Wait.Until(() => CanStart || SignInButton() is { } next && next != pressed);
            // A page binds its buttons when it starts.
            yield return Wait.Frame;
            if (pressed is not null)
                Scenes.First<HalvexSDK.ConfirmTip>()?.OnConfirm();
            if (SignInButton() is { } button && button != pressed)
                Press(pressed = button);
        }
        if (start)
            Press(UILogin.Instance!.Object.Need("Middle/ButtonOK"));
        Object.Destroy();
    }
}
