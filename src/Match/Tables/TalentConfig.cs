namespace Courtlark.Match;

/// <summary>All talents. Their parameter texts are read when they are first asked for, and kept with the row.</summary>
public sealed class TalentConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, TalentItem> TalentItems = [];

    public TalentConfig()
    {
        if (CoreConst.IS_READ_TXT_CONFIG)
            RegisterTable("Talent", ParseFileTxt, TableOptions.MayBeEmpty);
        else
            RegisterFile("Talent", ParseFile);
    }

    /// <summary>The XML form names its elements like the fields, and has only the numbers and texts.</summary>
    void ParseFile(string text)
    {
        foreach (var (id, talent) in XmlUtils.LoadXml<TalentItem>("Talent", text))
            TalentItems[id] = talent;
    }

    void ParseFileTxt(TableRow row)
    {
        var talent = new TalentItem
        {
            ID = (int)row.UInt("ID"),
            types = row.UInt("type"),
            feedBackBuffID = row.UInt("feed_back"),
            name = row.TextOrNull("name"),
            icon = row.TextOrNull("icon"),
            desc = row.TextOrNull("desc"),
            attr_desc = row.TextOrNull("attr_desc"),
            use_desc = row.TextOrNull("use_desc"),
            talentDec = row.TextOrNull("talent_dec"),
            talentShowDec = row.TextOrNull("talent_show_dec"),
            fadeCondition = row.TextOrNull("fade_condition"),
            isAddPlayerAttr = row.OptionalUInt("is_add_player_attr"),
            special_parameter = row.Text("special_parameter"),
            special_parameter1 = row.Text("special_parameter1"),
            condition_parameter = row.Text("condition_parameter"),
            effects_id = row.UInts("effects_id", ':', parsedOnly: true),
        };
        if (row.Text("disable_condition") is not "" and var disabled)
            talent.disableCondition = (int)ParseConditions(disabled);
        if (row.Text("overlying_Count") is not "" and var count)
            talent.overlyingCount = (int)ParseConditions(count);
        if (row.Text("talent_effects_id") is not "" and var effects)
            talent.talentEffectsId = [.. effects.Split('|').Select(int.Parse)];
        if (row.Text("team_buff") is not "" and var buffs)
            ReadTeamBuffs(talent, buffs);
        if (talent.ID != 0)
            TalentItems[(uint)talent.ID] = talent;
    }

    public TalentItem? GetConfigData(uint talent_id)
    {
        CheckState();
        if (TalentItems.TryGetValue(talent_id, out var item))
            return item;
        Debug.LogFormat("没有找到id : {0}对应的Talent信息, 配置文件[Talent]", talent_id);
        return null;
    }

    /// <summary>The numbers that the talent changes, by <see cref="SkillSpecParam"/>: those of its first list for index 0, of its second for any other.</summary>
    public OrderedDictionary<uint, SkillSpec>? GetTalentSpecialAttr(uint talent_id, int index)
    {
        if (GetConfigData(talent_id) is not { } item)
            return null;
        return index == 0
            ? item.specs ??= ReadParameters<SkillSpec>(item, item.special_parameter, SkillSpec.AddTo)
            : item.specs1 ??= ReadParameters<SkillSpec>(item, item.special_parameter1, SkillSpec.AddTo);
    }

    /// <summary>By <see cref="TalentConditionParamID"/>.</summary>
    public OrderedDictionary<uint, TalentCondtionParam>? GetTalentConditionParams(uint talent_id)
        => GetConfigData(talent_id) is { } item
            ? item.conditions ??= ReadParameters<TalentCondtionParam>(item, item.condition_parameter, TalentCondtionParam.AddTo)
            : null;

    /// <summary>Whether all of the talent's parameters can be read; one that cannot has been reported.</summary>
    public bool IsWellFormed(uint talent_id)
    {
        GetTalentSpecialAttr(talent_id, 0);
        GetTalentSpecialAttr(talent_id, 1);
        GetTalentConditionParams(talent_id);
        return GetConfigData(talent_id) is not { isMalformed: true };
    }

    /// <summary>The attributes raised by those of the talents that aren't match buffs.</summary>
    public List<TalentAddAttrSpec> GetTalentAddAttrs(List<uint> talent_ids)
    {
        var additions = new List<TalentAddAttrSpec>();
        foreach (var id in talent_ids)
        {
            if (GetConfigData(id) is not { isAddPlayerAttr: not 0, special_parameter: not "" } item)
                continue;
            foreach (var text in item.special_parameter.Split('&'))
                try
                {
                    var parts = text.Split(':');
                    var spec = SkillSpec.Read(parts[0], parts[1]);
                    additions.Add(new() { attrID = spec.paramId, value = spec.value, paramOp = spec.paramOp });
                }
                catch (Exception error) when (error is FormatException or OverflowException or IndexOutOfRangeException)
                {
                    LogMalformed(item, text, error);
                }
        }
        return additions;
    }

    /// <summary>Names or numbers, joined by "&amp;".</summary>
    public static TalentCondition ParseConditions(string text)
    {
        var conditions = TalentCondition.None;
        foreach (var name in text.Split('&'))
            conditions |= Enum.Parse<TalentCondition>(name);
        return conditions;
    }

    /// <summary>The holder's own talent, then those of his team-mates: "talent:strength&amp;position:talent:strength;..."</summary>
    static void ReadTeamBuffs(TalentItem talent, string text)
    {
        var (own, others) = TableCells.Halves(text, '&');
        var (ownId, ownModify) = TableCells.Halves(own);
        talent.selfBuff = new() { talentID = uint.Parse(ownId), talentModify = Number.Parse(ownModify) };
        foreach (var entry in others.Split(';'))
            if (entry.Split(':') is [var position, var id, var modify, ..])
                talent.otherBuff.Add(uint.Parse(position), new() { talentID = uint.Parse(id), talentModify = Number.Parse(modify) });
            else
                throw new FormatException($"\"{entry}\" is no position, talent and strength");
    }

    /// <summary>A match asks for these in the middle of a step, so a malformed entry is reported once and left out.</summary>
    static OrderedDictionary<uint, T>? ReadParameters<T>(TalentItem item, string text, Action<OrderedDictionary<uint, T>, string, string> add)
    {
        if (text == "")
            return null;
        var parameters = new OrderedDictionary<uint, T>();
        foreach (var entry in text.Split('&'))
            if (entry.Split(':') is [var id, var value])
                try
                {
                    add(parameters, id, value);
                }
                catch (Exception error) when (error is FormatException or ArgumentException or OverflowException)
                {
                    item.isMalformed = true;
                    LogMalformed(item, entry, error);
                }
        return parameters;
    }

    static void LogMalformed(TalentItem item, string entry, Exception error)
        => Debug.LogErrorFormat("[Talent] id:{0}, parameter {1}: {2}", item.ID, entry, error.Message);
}
