/*
 * Builds the rows that show what a skill level gives. GetSkillAttrInfo finds the level and lets
 * RowsAtTop or RowsOfChange choose the attributes; AttributeRow, NumericRow and TextRow then
 * format one each, and all end in CreateSkillAttrInfoLuaTable, so every row has the same keys. The
 * remaining methods hand over slots and raw level data.
 */
using System.Globalization;
using static Courtlark.Client.Records;

namespace Courtlark.Client;

/// <summary>What the skill screens ask: the slots, and what a level of a skill gives beside the next one.</summary>
public static partial class LuaHelper
{
    /// <summary>The kinds of a level's special attributes: ids of its parameters, and texts of the form "description;value".</summary>
    const uint NUMERIC_ATTRS = 1, TEXT_ATTRS = 2;

    public static LuaTable GetSkillSlotConfig() =>
        CopyOf(Tables.SkillConfig.slots, slot => Keyed(slot.consumables, goods => goods.consumable_id, goods => goods.consumable_quantity));

    public static LuaTable? GetSkillslot(uint id) => RecordOf(Tables.SkillConfig.GetSlot(id), slot => new { slot.id, slot.type, slot.open_sort, slot.condition });

    /// <summary>At the top level all that the skill gives; below it what the next level changes. Nil for a level that the table lacks.</summary>
    public static LuaTable? GetSkillAttrInfo(uint skillId, uint level)
    {
        if (Tables.SkillConfig.GetSkill(skillId) is not { } skill || skill.GetSkillLevel(level) is not { } current)
            return null;
        // The top is told by maxLevel, not by a missing next level. With a maxLevel of 10, level 9
        // is compared with 10, and level 10 is listed alone.
        if (level == skill.maxLevel)
            return ListOf(RowsAtTop(current));
        return skill.GetSkillLevel(level + 1) is { } next ? ListOf(RowsOfChange(current, next)) : null;
    }

    /// <summary>
    /// Amounts of 0 are left out, and every special kind but NUMERIC_ATTRS is read as text. The
    /// next value stays empty throughout.
    /// </summary>
    static IEnumerable<LuaTable> RowsAtTop(SkillLevel current) =>
    [
        .. current.additional_attrs.Where(attr => attr.Value != 0).Select(attr => AttributeRow(attr.Key, attr.Value, null)),
        .. current.special_attrs.SelectMany(kind => kind.Value, (kind, text) => kind.Key == NUMERIC_ATTRS ? NumericRow(text, current, null) : TextRow(text, null)),
    ];

    /// <summary>
    /// A plain attribute appears only if it is not 0 now and differs at the next level: 5 to 8 is
    /// shown, 5 to 5 and 0 to 3 are not. Special ones appear even if unchanged. Numeric ids come
    /// from the next level, so a new parameter shows with an empty current value; texts come from
    /// the current level.
    /// </summary>
    static IEnumerable<LuaTable> RowsOfChange(SkillLevel current, SkillLevel next) =>
    [
        .. current.additional_attrs
            .Where(attr => attr.Value != 0 && next.additional_attrs.TryGetValue(attr.Key, out var amount) && amount != attr.Value)
            .Select(attr => AttributeRow(attr.Key, attr.Value, next.additional_attrs[attr.Key])),
        .. next.special_attrs.GetValueOrDefault(NUMERIC_ATTRS, []).Select(id => NumericRow(id, current, next)),
        .. current.special_attrs.GetValueOrDefault(TEXT_ATTRS, []).Select(text => TextRow(text, next)),
    ];

    /// <summary>
    /// A null next becomes an empty text in the interpolated string, which marks the top level.
    /// </summary>
    static LuaTable AttributeRow(string symbol, uint amount, uint? next) =>
        CreateSkillAttrInfoLuaTable(Tables.AttrNameConfigData.GetAttrName(symbol), $"{amount}", $"{next}", "addAttr", "");

    static LuaTable NumericRow(string parameter, SkillLevel current, SkillLevel? next)
    {
        var id = uint.Parse(parameter);
        var about = Tables.SkillConfig.GetSkillSpecialInfoByID(id);
        return CreateSkillAttrInfoLuaTable(about?.name, Shown(current), Shown(next), "specialAttr_1", about?.unit);

        string Shown(SkillLevel? level) => level?.parameters.GetValueOrDefault(id) is { } spec ? PraseNumber((float)spec.value) : "";
    }

    /// <summary>
    /// The next value is found by the description, as the value after the semicolon may change
    /// between levels.
    /// </summary>
    static LuaTable TextRow(string text, SkillLevel? next)
    {
        var (description, value) = SplitTextAttr(text);
        return CreateSkillAttrInfoLuaTable(description, value, next == null ? "" : GetSpecialAttrValueByKey2(next, description), "specialAttr_2", "");
    }

    /// <summary>
    /// "speed;5" gives ("speed", "5"). A text without a semicolon is all description with an empty
    /// value, and parts after the second are dropped.
    /// </summary>
    static (string Description, string Value) SplitTextAttr(string text) => text.Split(';') is [var description, var value, ..] ? (description, value) : (text, "");

    /// <summary>
    /// Searches the texts of all kinds and takes the first match. Without one, FirstOrDefault gives
    /// a tuple of nulls, which becomes an empty text.
    /// </summary>
    public static string GetSpecialAttrValueByKey2(SkillLevel level, string description) =>
        level.special_attrs.Values.SelectMany(texts => texts).Select(SplitTextAttr).FirstOrDefault(attr => attr.Description == description).Value ?? "";

    public static LuaTable CreateSkillAttrInfoLuaTable(string? name, string? curValue, string? nextValue, string? type, string? unit) =>
        Record(new { name, curValue, nextValue, type, unit });

    /// <summary>At most two decimals. Positive numbers are rounded half up, negative ones always down.</summary>
    public static string PraseNumber(float number)
    {
        var hundredths = number * 100;
        // 1.234 becomes 123.4 and then 123, shown as 1.23. For -1.234 the remainder is about -0.4,
        // so Floor gives -124 and the text is -1.24.
        var rounded = (int)(hundredths % 1 >= 0.5f ? MathF.Ceiling(hundredths) : MathF.Floor(hundredths));
        // Fifteen digits hide the tiny binary error of multiplying by 0.01, and the invariant
        // culture keeps the decimal point.
        return (rounded * 0.01).ToString("G15", CultureInfo.InvariantCulture);
    }

    public static LuaTable? GetSkillLevelSpecalAttr(uint skillId, uint level) =>
        Tables.SkillConfig.GetSkill(skillId)?.GetSkillLevel(level) is { } row ? CopyOf(row.special_attrs, texts => ListOf(texts)) : null;

    public static LuaTable GetSkillSpecialAttrByID(uint id) =>
        RecordOrEmpty(Tables.SkillConfig.GetSkillSpecialInfoByID(id), row => new { row.id, row.name, row.types, row.unit });

    /// <summary>
    /// Keyed by paramId, with values as plain floats that have not been rounded by PraseNumber.
    /// </summary>
    public static LuaTable? GetSkillSpecialPramByID(uint skillId, uint level) =>
        Tables.SkillConfig.GetSkill(skillId)?.GetSkillLevel(level) is { } row ? Keyed(row.parameters.Values, spec => spec.paramId, spec => (float)spec.value) : null;
}
