using static Courtlark.Client.Records;

namespace Courtlark.Client;

/// <summary>What the screens of outfits, collections, partners and expressions ask.</summary>
public static partial class LuaHelper
{
    public static LuaTable GetFashionItemByID(uint id) => RecordOrEmpty(Tables.FashionConfig.GetConfig(id), row =>
        new { row.fashion_id, row.scream_point, row.combat_point, row.wins_point, row.gold, row.awardPack, row.awardPercent });

    public static LuaTable GetFashionImprovePlaneByID(uint id) => RecordOrEmpty(Tables.FashionConfig.GetFashionImprovePlaneData(id), row => new
    {
        row.id, row.plan_type, row.cost, row.att_range,
        row.range1, row.range2, row.range3, row.range4, row.range5, row.range6, row.range7, row.range8, row.range9, row.range10,
    });

    public static LuaTable GetFashionImproveAttRangeByID(uint id) => RecordOrEmpty(Tables.FashionConfig.GetFashionImproveAttRangeData(id), RangeFields);
    public static LuaTable GetFashionImproveAttRangeConfig() => CopyOf(Tables.FashionConfig.GetFashionImproveAttRangeConfig(), row => Record(RangeFields(row)));

    static object RangeFields(FashionImproveAttRangeData row) => new { row.id, row.attid, row.num_range, row.add_num };

    /// <summary>Both this list and the outfits in it count from 0.</summary>
    public static LuaTable GetFashionTreasureList() => ListOf(first: 0, items: Tables.FashionMakerConfig.fashionTreasureList.Select(row =>
        Record(new { row.awardId, row.name, icon = row.Icon, fashionList = ListOf(row.fashionIdList, first: 0) })));

    public static LuaTable GetFahionCombinationConfig() => CopyOf(Tables.FashionConfig.GetFahionCombinationConfig(), row =>
        Record(new { id = row.ID, row.name, row.iconPath, row.collectionID, row.frame, bodyInfo = ListOf(row.bodyInfo) }));

    public static LuaTable GetFahionCollectionConfig() => CopyOf(Tables.FashionConfig.GetFahionCollectionConfig(), row => Record(new
    {
        id = row.ID, row.name, row.iconPath, row.backdrop, awards = ListOf(Items(row.awards, 3), item => new { value = item[0], goodsid = item[1], num = item[2] }),
    }));

    public static LuaTable GetFahionCollectionList() => CopyOf(Tables.FashionConfig.GetFahionCollectionList(), ids => ListOf(ids));
    public static LuaTable GetFahionCombinationList() => CopyOf(Tables.FashionConfig.GetFahionCombinationList(), ids => ListOf(ids));

    public static LuaTable GetFahionCollectionAwardsInfo() =>
        ListOf(Me.fashionCollectionsAwardsInfo?.infos, info => new { info.id, awards_flags = ListOf(info.awards_flags) });

    /// <summary>Only reads, in spite of its name.</summary>
    public static LuaTable UpdateFashionCollectionInfo() => ListOf(Me.fashionCollectionInfo, collection => new
    {
        collection.id,
        collection.owned_count,
        owned_value = collection.favorite_value,
        combinationInfo = ListOf(collection.infos, combination => new
        {
            combination.id, combinationFahionInfo = ListOf(combination.infos, outfit => new { outfit.id, outfit.equip_state, outfit.role_id }),
        }),
    });

    public static LuaTable GetFashionDeformationConfig() => ListOf(Tables.FashionDeformationConfig.GetFashionDeformationConfig().Values, row => new
    {
        id = row.fashionID,
        deformation = ListOf(row.FashionDeformationList, stage =>
            new { nextFashionID = stage.next_fashion, stage.currentStage, nextCondition = TextPairs(stage.deformationCondition, ':') }),
    });

    public static LuaTable GetPartnerPetsConfig() => ListOf(Tables.PartnerConfig.GetPartnerPetsDataConfig().Values, pet => new
    {
        id = pet.petID, pet.name, pet.quality, repeat_output = TextPairs(pet.repeat_output), regular_price = TextPairs(pet.regular_price), pet.access,
        petsAttrsList = ListOf(pet.PetsAttrsList, row => new
        {
            row.level, row.modelID, condition = TextPairs(row.condition), consume = TextPairs(row.consume),
            unlock = ListOf(Items(row.unlock, 2), item => new { unlocl_type = item[0], unlocl_ID = item[1], unlocl_Num = item.ElementAtOrDefault(2) }),
        }),
    });

    /// <summary>Keys and values stay texts.</summary>
    static LuaTable TextPairs(string? cell, char between = ',') => Keyed(Items(cell, 2, betweenParts: between), pair => pair[0], pair => pair[1]);

    public static LuaTable? GetPartnerInfo() => RecordOf(Me.PartnerInfo, partners => new
    {
        allLevel = partners.level,
        levelAwards = ListOf(partners.level_awards),
        petsInfo = ListOf(partners.pets, pet => new { pet.id, pet.level, pet.strength, pet.state, pet.strength_update_time, pet.max_strength }),
        cheerTeam = RecordOf(partners.cheer_team, team => new { team.level, slots = ListOf(team.slots, slot => new { petID = slot.pet_id, slot.unlock }) }),
        upgradePetRoom = partners.upgrade_pet_room?.level,
        expeditionTeam = partners.expedition_team?.level,
    });

    public static LuaTable GetExpressions() => CopyOf(Tables.expressionConfig.configs, expression => expression.ToLuaTable());
}
