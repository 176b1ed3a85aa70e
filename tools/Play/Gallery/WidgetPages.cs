using System.Numerics;
using Code.Tools;
using Courtlark.Client;
using Courtlark.Engine;
using HalvexSDK;

namespace Courtlark.Play;

/// <summary>The gallery's pages of widgets. They need a signed-in client, and each is driven here as a screen's script would drive it.</summary>
sealed partial class WidgetPages : Component
{
    const string FOLDER = "Gallery/Widgets", ROW = $"{FOLDER}/Parts/Row";
    const uint PARTNER = 1;

    /// <summary>A row of the direct-purchase table.</summary>
    const uint TEST_GOODS = 1;

    static readonly Dictionary<string, Action<SceneObject>> drivers = new()
    {
        ["Shop"] = DriveShop,
        ["Purchase"] = page => page.Need<FashionBuy>("Popup").ConfigItem = Offers.First(),
        ["Order"] = _ => PlatformPrivilegeManager.PayGoods(TEST_GOODS, 1, "test", "", "", ""),
        ["Small"] = DriveSmall,
        ["Models"] = DriveModels,
        ["Lists"] = DriveLists,
        ["Motion"] = DriveMotion,
        ["Entrances"] = DriveEntrances,
        ["Permission"] = page => PermissionUtils.ShowTip(PermissionUtils.READ_PHONE_STATE).Object.SetParent(page, keepWorld: false),
        ["TestBuild"] = _ => new SceneObject(nameof(TestEnvironmentPrompt)).Add<TestEnvironmentPrompt>(),
    };

    static IEnumerable<FashionShopConfigItem> Offers =>
        GameSystem.Instance.FashionShopConfig.configs.Values.Concat(GameSystem.Instance.FashionShopConfig.makeConfigs.Values);

    public static void Open(string[] paths, string? pictures, float seconds) =>
        new SceneObject(nameof(WidgetPages)) { SurvivesScenes = true }.Add<WidgetPages>().Run(OpenOverHall(paths, pictures, seconds));

    static IEnumerator<Wait> OpenOverHall(string[] paths, string? pictures, float seconds)
    {
        yield return Wait.Until(() => Scenes.Find("UIHall(Clone)") != null);
        // The watch would take the hidden hall for one that failed to build.
        Scenes.Find("HallWatch")?.Destroy();
        Scenes.Find("UIHall(Clone)")!.Active = false;
        Pages.Open(paths is [] ? Pages.In(FOLDER) : paths, pictures, seconds, UIManager.Instance!.m_uiRootBasePanel, Drive);
    }

    static void Drive(string name, SceneObject page)
    {
        // The notice of a test build removes itself once there is nothing to warn of.
        BuildParamGetter.UseZVKFormalAdress = name != "TestBuild";
        drivers.GetValueOrDefault(name)?.Invoke(page);
    }

    static void DriveShop(SceneObject page)
    {
        var machine = page.Need<SlotMachine>("Machine");
        (machine.onCreateItem, machine.onEnd) = (machine.OnCreateItem, machine.OnEnd);
        machine.onHandleClick += machine.OnHandleClickTest;
        machine.Begin();
        var rows = page.AllBelow<Fashion_OBB_item>();
        foreach (var (row, offer) in rows.Zip(Offers))
            row.ConfigItem = offer;
        rows[1].Object.GetBelow<Fashion_OBB_item_selectTime>()!.updateDropDownClick(true);
        rows[^1].OnCheckBoxClick(page);
    }

    static void DriveSmall(SceneObject page)
    {
        var (flyer, bag) = (page.Need("Flyer"), page.Need("Bag"));
        var step = Vector3.UnitX * 0.5f;
        bag.Need<ParabolaAnimation>().StartAtPosition(bag.Position - step, bag.Position, $"{FOLDER}/Parts/Ball");
        flyer.Need<BezierAnimator>().PlayAni(flyer.Position + step);
        page.Need<UIDragPageNum>("Dots").SetPage(2, 5);
        page.Need<CaptainInfoDisplay>("Chart").setScale(0.9f, 0.6f, 1, 0.5f, 0.8f);
        var spread = page.Need<ScrollViewAsyncLoadItem>("Spread");
        spread.OnFillItemData = Number;
        spread.Refresh(50);
        var window = page.Need<ScrollViewIncLoad>("Window");
        window.onAcquireItem = (index, parent) => Number(index, CommonFunction.InstantiateObject(ROW, parent)!);
        window.Refresh();
    }

    static void DriveModels(SceneObject page)
    {
        foreach (var (item, role) in page.AllBelow<ModelShowItem>().Zip([1001u, 1002u]))
            item.ModelID = role;
        page.Need<PartnerModelShowItem>("Partner").ModelID = PARTNER;
        page.Need<ItemAssistRoleDrag>("Role/Icon").onRelease = (slot, role) => slot.Need<Label>("Name").Text = $"Role {role}";
    }

    static SceneObject Number(int index, SceneObject row)
    {
        row.GetBelow<Label>()!.Text = $"Row {index}";
        return row;
    }
}
