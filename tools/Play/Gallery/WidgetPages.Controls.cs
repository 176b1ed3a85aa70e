using System.Numerics;
using Courtlark.Client;
using Courtlark.Engine;
using Courtlark.Game;

namespace Courtlark.Play;

/// <summary>The pages whose widgets answer a finger. Each is used once, so that its picture shows the answer.</summary>
sealed partial class WidgetPages
{
    const int LOOP_ROWS = 6, LOOP_ENTRIES = 1000, DRAG_FRAMES = 12;

    static void DriveLists(SceneObject page)
    {
        var loop = page.Need<LoopScrollView_ZX>("Loop/Grid");
        for (var index = 0; index < LOOP_ROWS; index++)
            Number(index, CommonFunction.InstantiateObject(ROW, loop.Object)!);
        loop.Init(clickItem: false);
        loop.SetDelegate(row => Number(int.Parse(row.Name), row), null);
        loop.UpdateListItem(LOOP_ENTRIES);
        page.Need<UIDragDropItemEvent>("Item").OnDragDrop = surface => surface?.Find("Name")?.Need<Label>().Text = "Dropped";
        var (swipe, said) = (page.Need<SliderDectector>("Swipe"), page.Need<Label>("Swipe"));
        (swipe.leftDlg, swipe.rightDlg) = (() => said.Text = "Swiped left", () => said.Text = "Swiped right");
        swipe.Run(Drag((new(-510, 50), new(0, 280)), (new(0, 240), new(170, 0)), (new(300, 50), new(-500, 0))));
    }

    static void DriveMotion(SceneObject page)
    {
        page.Need("Switch").On.Click = _ => page.Need<AnimatorContrl>("Switched").操作();
        AutoSignIn.Press(page.Need("Switch"));
        var once = page.Need<StateAnimator>("Once");
        var driver = page.Add<WidgetPages>();
        driver.After(0.8f, () => page.Need<Label>("Once/State").Text = once.Enabled ? "Animator on" : "Animator off");
        driver.After(0.2f, () => page.Need<UIPopup_Miss>("Miss").SetColor(new(1, 0.4f, 0.4f, 0.8f)));
    }

    static void DriveEntrances(SceneObject page)
    {
        var choice = page.Need<PVEEntrance>("Choice");
        choice.onCareer = choice.onTour = choice.onClose = button => page.Need<Label>("Choice/Chosen").Text = $"Chosen: {button.Name}";
        AutoSignIn.Press(page.Need("Choice/Tour"));
        var (panel, service) = (page.Need<UISettingAuthority>("Authority"), AuthorityApiManager.Instance);
        panel.ipLabel!.Text = $"Address {UISettingAuthority.GetLocalIps().FirstOrDefault("unknown")}";
        panel.portLabel!.Text = $"Port {service.getPort()}";
        panel.refreshButton!.Clicked += () => panel.codeLabel!.Text = $"Code {service.updateCheckCode()}";
        AutoSignIn.Press(panel.refreshButton.Object);
        page.Need<UISettingAuthorityEnable>("Enable").windowA!.Need<Label>("Name").Text = "Window A";
    }

    /// <summary>One stroke after the other, in the units of a page.</summary>
    static IEnumerator<Wait> Drag(params (Vector2 From, Vector2 Way)[] strokes)
    {
        foreach (var (from, way) in strokes)
            for (var frame = 0; frame <= DRAG_FRAMES + 1; frame++)
            {
                yield return Wait.Frame;
                var place = from + way * Math.Min(frame, DRAG_FRAMES) / DRAG_FRAMES;
                var phase = frame switch { 0 => TouchPhase.Began, <= DRAG_FRAMES => TouchPhase.Moved, _ => TouchPhase.Ended };
                Input.Send(new Touch(0, new Vector2(Device.Width, Device.Height) / 2 + place * Device.Height / 720, phase));
            }
    }
}
