namespace Courtlark.Client;

/// <summary>One duration in an outfit's drop-down.</summary>
public sealed class Fashion_OBB_item_selectTime_subItem : Component
{
    public delegate void OnSelectDelegate(Fashion_OBB_item_selectTime_subItem entry);

    public OnSelectDelegate? _onSelectDelegate;

    public int Index { get; set; } = -1;

    public uint Days
    {
        get;
        set => Object.Need<Label>("Label").Text = OutfitOffer.DurationText(field = value);
    }

    protected override void OnStarted() => Object.On.Click = _ => _onSelectDelegate?.Invoke(this);
}
