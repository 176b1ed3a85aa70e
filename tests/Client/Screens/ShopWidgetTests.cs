/*
 * Drives the shop's widgets by clicks and touches and checks what they report through their
 * callbacks. The constructor enters the hall, since the pages are placed under the UIManager's
 * base panel. The two fashion tests share one offer, whose three lists run in parallel: index 0 is
 * 7 days for 20, index 1 is 30 days for 60, and index 2, with duration 0, is for good.
 */
namespace Courtlark.Client.Tests;

public sealed class ShopWidgetTests : ClientTest
{
    const uint DAY = 24 * 60;

    /// <summary>The last two cost the same number, in gold and in diamonds.</summary>
    readonly FashionShopConfigItem offer = new() { _fashionID = 2202, _timeDur = [7 * DAY, 30 * DAY, 0], _costType = [2, 2, 1], _costNum = [20, 60, 60] };

    public ShopWidgetTests() => EnterHall();

    static void Click(SceneObject what) => what.On.Click!(what);

    [Fact]
    public void A_row_shows_the_price_of_the_chosen_duration_and_starts_over_when_checked_again()
    {
        var row = UIManager.Instance!.CreateUI("Fashion_OBB_item")!.Need<Fashion_OBB_item>();
        var dropDown = row.Object.GetBelow<Fashion_OBB_item_selectTime>()!.Object;
        List<string> seen = [];
        row.ConfigItem = offer;
        // Each report is taken down together with the label and price at that moment, so the list
        // also proves that the row was redrawn before the callback ran.
        row._onItemChangeDelegate = _ => seen.Add($"{row._selectIndex} {dropDown.GetBelow<Label>()!.Text}: "
            + $"{row.Object.Need<Label>("cost/costNum").Text} {row.Object.Need<Sprite>("cost/costType").Image}");
        Click(dropDown);
        Step();
        var entries = dropDown.AllBelow<Fashion_OBB_item_selectTime_subItem>();
        Assert.Equal([7u, 30, 0], entries.Select(entry => entry.Days));
        Click(entries[2].Object);
        Assert.False(entries[2].Object.ActiveInScene);
        // The first click unchecks the row: the index becomes -1 while the old price stays. The
        // second checks it again, which starts over at index 0 with 20 gold.
        Click(row.Object.Need("checkBox"));
        Click(row.Object.Need("checkBox"));
        Assert.Equal(["2 Yours for good: 60 com_property_diamond2", "-1 Yours for good: 60 com_property_diamond2", "0 7 d left: 20 com_property_gold2"], seen);
    }

    [Fact]
    public void The_popup_buys_the_duration_of_its_button_even_at_an_equal_price()
    {
        var popup = UIManager.Instance!.CreateUI("FashionBuy")!.Need<FashionBuy>();
        // The callback reads _select when it is called, so the popup must set the index before
        // reporting. Since indexes 1 and 2 both cost 60, a choice found by its number alone would
        // give the wrong one.
        List<int> bought = [];
        (popup.ConfigItem, popup._onBuySelectOne) = (offer, _ => bought.Add(popup._select));
        var rows = popup.Object.Need("gridSelectTimes").Children;
        Assert.Equal(["For 7 days", "For 30 days", "For good"], rows.Select(row => row.Need<Label>("day").Text));
        foreach (var row in rows)
            Click(row.Need("buyBtn"));
        Assert.Equal([0, 1, 2], bought);
    }

    /// <summary>
    /// Without a tap (-1) all three prizes land and report 1, 2 and 3. A tap ends the show with the
    /// single report 3: at frame 5 no glow is left in a slot, at frame 28 there is one, though its
    /// own report never comes.
    /// </summary>
    [Theory]
    [InlineData(-1, 3, "1 2 3")]
    [InlineData(5, 0, "3")]
    [InlineData(28, 1, "3")]
    public void A_lottery_reveals_each_prize_until_it_is_tapped(int tapFrame, int flights, string reports)
    {
        var page = CommonFunction.InstantiateObject("Gallery/Widgets/Shop", UIManager.Instance!.m_uiRootBasePanel)!;
        var effect = page.GetBelow<GoodsLotteryPopupEffect>()!;
        List<int> told = [];
        effect.OnFlyOver = told.Add;
        for (var frame = 0; frame < 100; frame++, Step())
            if (frame == tapFrame)
                Click(effect.Object);
        Assert.Equal(reports, string.Join(' ', told));
        // Each slot's first child is passed over, so only the glows added during the show are
        // counted.
        var landed = effect.nodes.SelectMany(slot => slot.Children.Skip(1)).ToList();
        Assert.Equal(new[] { "Blue(Clone)", "Yellow(Clone)", "Blue(Clone)" }.Take(flights), landed.Select(glow => glow.Name));
        Assert.All(landed, glow => Assert.True(glow.Need("End_yanwu").Active && glow.LocalPosition.Length() < 0.01f));
    }

    [Theory]
    [InlineData("2AI", "2AI 1001")]
    [InlineData("Backdrop", null)]
    public void A_role_is_reported_only_when_it_is_dropped_on_a_slot(string target, string? expected)
    {
        var page = Assets.Load<SceneObject>("Gallery/Widgets/Models")!.Copy(UIManager.Instance!.m_uiRootBasePanel);
        page.Need("Team").Active = false;
        string? dropped = null;
        page.Need<ItemAssistRoleDrag>("Role/Icon").onRelease = (slot, role) => dropped = $"{slot.Name} {role}";
        Step(2);
        // The finger crosses 1Player on its way, which must not be reported: only the place of
        // release counts. A release on Backdrop gives no callback but a log line.
        foreach (var (path, phase) in new[] { ("Role", TouchPhase.Began), ("1Player", TouchPhase.Moved), (target, TouchPhase.Moved), (target, TouchPhase.Ended) })
        {
            Input.Send(new Touch(0, PointOf(page.Need(path)), phase));
            Step();
        }
        Assert.Equal(expected, dropped);
        Assert.Equal(expected == null, Lines.Contains("Log: position error: no set position"));
    }

    [Fact]
    public void An_unlock_notice_stays_until_it_is_tapped()
    {
        UnlockRadiance.Show("Open");
        var notice = Scenes.First<UnlockRadiance>()!.Object;
        Assert.Equal("Open", notice.Need<Label>("Window/Box/Label").Text);
        Click(notice);
        Step();
        Assert.Null(Scenes.First<UnlockRadiance>());
    }
}
