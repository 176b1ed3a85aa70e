namespace Courtlark.Client;

/// <summary>The drop-down of the durations for which an outfit is offered.</summary>
public sealed class Fashion_OBB_item_selectTime : Component
{
    public delegate void selectTimeChangeDelegate(Fashion_OBB_item_selectTime dropDown);
    public delegate void onDropDownDelegate(uint fashionId);

    public selectTimeChangeDelegate? _selectTimeChangeDelegate;

    /// <summary>Told of each click, so that a list can close its other drop-downs.</summary>
    public onDropDownDelegate? _onDropDownDelegate;

    FashionShopConfigItem _configItem = null!;
    Label _timeDisplayLabel = null!;
    Grid _selectTimeGrid = null!;
    bool _isShow;

    /// <summary>-1 until the player has chosen.</summary>
    public int selectIndex { get; private set; } = -1;

    public FashionShopConfigItem ConfigItem
    {
        set
        {
            _configItem = value;
            ShowFirstDuration();
            CommonFunction.ClearGridChild(_selectTimeGrid.Object);
            foreach (var (index, days) in value.getActualDayDur().Index())
            {
                var entry = OutfitOffer.Create<Fashion_OBB_item_selectTime_subItem>("Prefab/GUI/Fashion_OBB_item_selectTime_subItem", _selectTimeGrid.Object);
                (entry.Days, entry.Index) = (days, index);
                entry._onSelectDelegate += OnSelect;
            }
            _selectTimeGrid.Reposition();
        }
    }

    public void updateDropDownClick(bool show) => _selectTimeGrid.Object.Active = _isShow = show;

    internal void ShowFirstDuration() => _timeDisplayLabel.Text = _configItem.getActualDayDur() is [var days, ..] ? OutfitOffer.DurationText(days) : "";

    protected override void OnCreated()
    {
        _timeDisplayLabel = Object.Need<Label>("timeDisplay/timeDisplayLabel");
        _selectTimeGrid = _timeDisplayLabel.Object.Need<Grid>("selectTimeGrid");
        updateDropDownClick(false);
        Object.On.Click = OnDropDownClick;
    }

    void OnDropDownClick(SceneObject clicked)
    {
        updateDropDownClick(!_isShow);
        _onDropDownDelegate?.Invoke(_configItem._fashionID);
    }

    void OnSelect(Fashion_OBB_item_selectTime_subItem entry)
    {
        _timeDisplayLabel.Text = OutfitOffer.DurationText(entry.Days);
        updateDropDownClick(false);
        selectIndex = entry.Index;
        _selectTimeChangeDelegate?.Invoke(this);
    }
}
