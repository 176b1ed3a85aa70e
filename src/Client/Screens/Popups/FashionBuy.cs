namespace Courtlark.Client;

/// <summary>The purchase popup of one outfit, with a buy button for each duration.</summary>
public sealed class FashionBuy : Component
{
    public delegate void OnBuySelectOne(FashionBuy popup);

    /// <summary>The duration that was bought; -1 before.</summary>
    public int _select = -1;
    public OnBuySelectOne? _onBuySelectOne;

    readonly List<SceneObject> buyButtons = [];
    FashionShopConfigItem _configItem = null!;

    public FashionShopConfigItem ConfigItem
    {
        get => _configItem;
        set
        {
            _configItem = value;
            Object.Need<Label>("itemName").Text = value.getName() ?? "";
            OutfitOffer.ShowIcon(value, Object.Need<Sprite>("itemIcon"));
            var grid = Object.Need<Grid>("gridSelectTimes");
            CommonFunction.ClearGridChild(grid.Object);
            buyButtons.Clear();
            foreach (var (index, days) in value.getActualDayDur().Take(value._costType.Count).Index())
                AddRow(grid.Object, index, days);
            grid.Reposition();
        }
    }

    /// <summary>The button tells the duration. Its price cannot: two may show the same number, even in different currencies.</summary>
    public void OnClickSelectBuy(SceneObject clicked)
    {
        _select = buyButtons.IndexOf(clicked);
        _onBuySelectOne?.Invoke(this);
    }

    public void OnClickClose(SceneObject clicked) => Object.Destroy();

    protected override void OnCreated() => Object.Need("PopupFrame/TitleBar/Close").On.Click = OnClickClose;

    void AddRow(SceneObject grid, int index, uint days)
    {
        var row = UIManager.Instance!.CreateUI("FashionBuy_selectTime", grid) ?? throw new InvalidOperationException("FashionBuy_selectTime is missing.");
        OutfitOffer.ShowPrice(_configItem, index, row.Need<Label>("Property/Num"), row.Need<Sprite>("Property/Icon"));
        var daysKey = _configItem.isMine() ? "UI_FASHION_RENEW_DAYS" : "UI_FASHION_BUY_DAY";
        row.Need<Label>("day").Text = OutfitOffer.DurationText(days, "UI_FASHION_FORVER_DURING", daysKey);
        var button = row.Need("buyBtn");
        button.On.Click = OnClickSelectBuy;
        buyButtons.Add(button);
    }
}
