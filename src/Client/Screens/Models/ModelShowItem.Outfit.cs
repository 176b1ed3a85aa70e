namespace Courtlark.Client;

/// <summary>Clothes that a script gives, and those that are only tried on.</summary>
public sealed partial class ModelShowItem
{
    /// <summary>With fewer slots the account's own clothes tell which suit is worn.</summary>
    const int WHOLE_OUTFIT = 5;

    /// <summary>For a role that is not dressed by the account.</summary>
    public List<FashionSlotProto>? fashion_slot_info;

    /// <summary>What is worn now; made anew with each model.</summary>
    public List<FashionSlotProto> fashion_slot_info_change = [];

    /// <summary>1: clothes are shown, with what a whole suit brings.</summary>
    public uint is_show_fashion;

    List<FashionSlotProto>? WornSlots =>
        fashion_slot_info is { Count: >= WHOLE_OUTFIT } given ? given : MainPlayer.Instance.GetRole(_modelID)?.RoleInfo.fashion_slot_info;

    /// <summary>Each value of the table is a slot: { goods_id = , id = , fashion_uuid = }.</summary>
    public void SetFashionSlots(LuaTable? table)
    {
        if (table == null)
            return;
        fashion_slot_info = [];
        foreach (var value in table.Values)
            if (value is LuaTable slot)
                fashion_slot_info.Add(new()
                {
                    goods_id = TableCell.UInt($"{slot["goods_id"]}"),
                    id = TableCell.UInt($"{slot["id"]}"),
                    fashion_uuid = $"{slot["fashion_uuid"]}",
                });
    }

    public void RefreshFashionSlotChange(int index, uint fashionid, bool isDress, uint changeid)
    {
        var slot = fashion_slot_info_change[index];
        (slot.goods_id, slot.change_id) = isDress ? (fashionid, changeid) : (0, 0);
    }

    FashionExclusive? RefreshFashionExclusive(List<FashionSlotProto> slots)
    {
        exclusiveFashionId = (uint)GameSystem.Instance.fashionExMappingConfig.GetActiveSuit(slots.ConvertAll(slot => (int)slot.goods_id));
        return SuitOf(exclusiveFashionId);
    }
}
