namespace Courtlark.Services;

/// <summary>There is no shop: what there is to wear and to show, every account has from the start.</summary>
static class StarterKit
{
    /// <summary>A row of the table SkinFXball.</summary>
    public const uint BALL_SKIN = 7002;

    /// <summary>Rio, who wears the courier's suit.</summary>
    const uint COURIER = 1003;

    /// <summary>The winged bag on the back, the ember at the left hand.</summary>
    static readonly (uint Slot, uint Item)[] courierSuit = [(5, 2501), (10, 2601)];

    public static uint ShowsOutfit(uint role) => role == COURIER ? 1u : 0;

    public static IEnumerable<FashionSlotProto> OutfitOf(uint role) =>
        role == COURIER ? courierSuit.Select(worn => new FashionSlotProto { id = worn.Slot, goods_id = worn.Item, fashion_uuid = $"{worn.Item}" }) : [];
}
