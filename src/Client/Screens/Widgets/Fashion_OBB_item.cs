namespace Courtlark.Client;

/// <summary>A row in a list of outfits that are bought together: icon, name, price, a drop-down for the duration and a check box.</summary>
public sealed class Fashion_OBB_item : Component
{
    public delegate void OnItemChangeDelegate(Fashion_OBB_item row);

    const int ICON_SIZE = 80;

    /// <summary>Reaches the drop-down by <see cref="updateDropDown"/>.</summary>
    public Fashion_OBB_item_selectTime.onDropDownDelegate? _onDropDownDelegate;
    public OnItemChangeDelegate? _onItemChangeDelegate;
    public bool _displayMultiple;

    /// <summary>The chosen duration; -1 while the row is left out.</summary>
    public int _selectIndex;
    public bool _isSelect = true;

    FashionShopConfigItem _configItem = null!;
    Fashion_OBB_item_selectTime _selectTimeScript = null!;

    public FashionShopConfigItem ConfigItem
    {
        get => _configItem;
        set
        {
            _configItem = value;
            var icon = Object.Need<Sprite>("icon");
            OutfitOffer.ShowIcon(value, icon);
            icon.Width = icon.Height = ICON_SIZE;
            Object.Need<Label>("name").Text = value.getName() ?? "";
            _selectTimeScript.ConfigItem = value;
            OnSelectDayChange(0);
        }
    }

    public void OnSelectDayChange(int index)
    {
        _selectIndex = index;
        if (index >= 0)
            OutfitOffer.ShowPrice(_configItem, index, Object.Need<Label>("cost/costNum"), Object.Need<Sprite>("cost/costType"));
    }

    public void OnCheckBoxClick(SceneObject clicked)
    {
        _isSelect = !_isSelect;
        OnSelectDayChange(_isSelect ? 0 : -1);
        if (_isSelect)
            _selectTimeScript.ShowFirstDuration();
        Object.Need("checkBox/select").Active = _isSelect;
        _onItemChangeDelegate?.Invoke(this);
    }

    public void OnClickDropDown(SceneObject clicked) => _displayMultiple = !_displayMultiple;
    public void closeDropDown() => _selectTimeScript.updateDropDownClick(false);
    public void updateDropDown() => _selectTimeScript._onDropDownDelegate = _onDropDownDelegate;

    protected override void OnCreated()
    {
        Object.Need("checkBox").On.Click = OnCheckBoxClick;
        _selectTimeScript = OutfitOffer.Create<Fashion_OBB_item_selectTime>("Prefab/GUI/Fashion_OBB_item_selectTime", Object.Need("qixian/timeSelectFather"));
        _selectTimeScript._selectTimeChangeDelegate = OnDurationChosen;
        updateDropDown();
    }

    void OnDurationChosen(Fashion_OBB_item_selectTime dropDown)
    {
        OnSelectDayChange(dropDown.selectIndex);
        _onItemChangeDelegate?.Invoke(this);
    }
}
