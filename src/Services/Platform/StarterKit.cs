namespace Courtlark.Services;

/// <summary>What the platform gives every account, to wear and to show, as there is no shop. Only the ball and the pet follow its gold.</summary>
static class StarterKit
{
    /// <summary>Rio, who wears the courier's suit.</summary>
    const uint COURIER = 1003;

    /// <summary>The winged bag on the back, the ember at the left hand.</summary>
    static readonly (uint Slot, uint Item)[] courierSuit = [(5, 2501), (10, 2601)];

    /// <summary>The one at which a pet knows all its tricks.</summary>
    const uint PET_LEVEL = 2;

    const uint PET_STRENGTH = 100;

    public static uint ShowsOutfit(uint role) => role == COURIER ? 1u : 0;

    public static IEnumerable<FashionSlotProto> OutfitOf(uint role) =>
        role == COURIER ? courierSuit.Select(worn => new FashionSlotProto { id = worn.Slot, goods_id = worn.Item, fashion_uuid = $"{worn.Item}" }) : [];

    public static IEnumerable<GoalShowSlotProto> GoalShowsOf(uint role, Rules rules) =>
        rules.GoalShows.GetValueOrDefault(role, []).Select((show, place) => new GoalShowSlotProto { id = (uint)place + 1, goal_show_id = show, goal_show_uuid = $"{show}" });

    /// <summary>
    /// The best one for its gold. In a match, whoever would have the same one as somebody else gets another that is left: one that he has had before,
    /// if there is any.
    /// </summary>
    public static uint BallSkinOf(Account account, Rules rules, params IEnumerable<uint> taken)
    {
        var skins = rules.BallSkins.Where(skin => skin.Gold <= account.Gold).Reverse().Concat(rules.BallSkins).Select(skin => skin.Id).ToList();
        return skins.Except(taken).Concat(skins).FirstOrDefault();
    }

    /// <summary>Every account has all pets. Which one comes to the court depends on its gold.</summary>
    public static PartnerInfo PartnersOf(Account account, Rules rules) => new()
    {
        pets = { rules.Pets.Select(pet => new PetInfo { id = pet.Id, level = PET_LEVEL, strength = PET_STRENGTH, max_strength = PET_STRENGTH }) },
        cheer_team = new()
        {
            // The second place is the one on the court. At level 0 the team cheers, but makes nobody stronger.
            slots = { new() { unlock = 1 }, new() { unlock = 1, pet_id = rules.Pets.LastOrDefault(pet => pet.Gold <= account.Gold).Id } },
        },
    };
}
