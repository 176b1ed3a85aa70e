using HalvexSDK;

namespace Courtlark.Client.Tests;

/// <summary>Works the account SDK's pages as a player does. Pages are named without their prefix "Halvex".</summary>
public abstract class AccountPagesTest : ClientTest
{
    protected static List<string> Toasts => [.. Shown<FloatTip>().Select(toast => toast.Object.Need<Label>("Line/Text").Text)];
    protected static List<string> Messages => [.. Shown<ConfirmTip>().Select(tip => tip.Object.Need<Label>("Window/Message").Text)];
    protected static List<string> Pages => [.. Shown<SdkPage>().Where(page => page is not ConfirmTip).Select(page => page.GetType().Name)];

    protected static SceneObject Part(string path) => FocusFrame.Topmost?.Object.Find(path) ?? throw new InvalidOperationException($"No '{path}' on top.");
    protected static string TextOf(string path) => Part(path).Need<Label>().Text;

    /// <summary>Makes the sign-in flow, which starts the SDK, and waits for the service's first answer.</summary>
    protected void StartSdk()
    {
        _ = LoginManager.Instance;
        StepUntil(() => HalvexSDKInit.InitRet != null || HalvexSDKInit.HasFailed);
    }

    protected void AwaitPage(string page)
    {
        StepUntil(() => Pages.Contains(page));
        Step(15);
    }

    /// <summary>With a finger, on the topmost window: what is hidden or covered is not reached.</summary>
    protected static void Click(string path)
    {
        Step(15);
        var point = PointOf(Part(path));
        Assert.Equal(Part(path), EventCamera.Current!.Hit(point)?.Object);
        Tap(point);
    }

    protected static void Fill(string field, string text)
    {
        Click($"{field}/Input");
        Part($"{field}/Input").Need<TextInput>().Text = "";
        Input.Send(text);
        Step();
    }

    static List<T> Shown<T>() where T : Component => Scenes.FindTagged("UIRoot")?.AllBelow<T>() ?? [];
}
