namespace Courtlark.Match;

/// <summary>A row of SkillLevel: one level of one skill, what it costs, how likely it is drawn and what it can do.</summary>
public sealed class SkillLevel
{
    public uint level;
    public List<SkillConsumable> consumables = [];
    /// <summary>Attribute symbol to the value that the level adds.</summary>
    public OrderedDictionary<string, uint> additional_attrs = [];
    public uint stama;
    public Number weight;
    /// <summary>By <see cref="SkillSpecParam"/>.</summary>
    public OrderedDictionary<uint, SkillSpec> parameters = [];
    public OrderedDictionary<uint, List<string>> special_attrs = [];
    public OrderedDictionary<uint, List<Number>> special_hedging_attrs = [];
    public KeyValuePair<uint, uint> pre_skill_condition;
    public int level_strengthen;
    public List<KeyValuePair<string, string>>? text_strengthens;
    /// <summary>Item and count.</summary>
    public KeyValuePair<uint, int> consume_strengthen;

    public int GetTextStrengthensCount() => text_strengthens?.Count ?? 0;

    public KeyValuePair<string, string> GetTextStrengthensDataByIndex(int index)
        => index >= 0 && index < GetTextStrengthensCount() ? text_strengthens![index] : default;
}

/// <summary>An item that a skill costs, and how many.</summary>
public sealed class SkillConsumable
{
    public uint consumable_id;
    public uint consumable_quantity;
}

/// <summary>A number that a skill or talent adds to a quantity, or multiplies it by. A percentage is kept as written: 20% is 20.</summary>
public sealed class SkillSpec
{
    /// <summary>A <see cref="SkillSpecParam"/>.</summary>
    public uint paramId;
    public Number value;
    public SkillSpecParamOp paramOp;

    /// <summary>A value with "%" multiplies, any other is added.</summary>
    internal static SkillSpec Read(string id, string value)
    {
        _ = uint.TryParse(id, out var paramId);
        return new()
        {
            paramId = paramId,
            value = Number.Parse(value.TrimEnd('%')),
            paramOp = value.Contains('%') ? SkillSpecParamOp.eMulti : SkillSpecParamOp.eAdd,
        };
    }

    internal static void AddTo(OrderedDictionary<uint, SkillSpec> specs, string id, string value)
    {
        var spec = Read(id, value);
        specs.Add(spec.paramId, spec);
    }
}

/// <summary>A row of SkillSpecialPram: how screens name a number of a skill.</summary>
public sealed class SkillSpecialPram
{
    public uint id;
    public string? name;
    public string? types;
    public string? unit;
}

/// <summary>A row of SkillSlot: a place for a skill, and what it takes to open it.</summary>
public sealed class SkillSlot
{
    public uint id;
    public uint type;
    public uint open_sort;
    public string? condition;
    public List<SkillConsumable> consumables = [];
}

/// <summary>A side effect of a skill, such as a better rate.</summary>
public sealed class SkillSideEffect
{
    public int type;
    public Number value;
}

/// <summary>A row of SkillEffects: an effect that is shown with a skill. The frames are those of its clip.</summary>
public sealed class SkillEffectData
{
    public uint id;
    public string? effectRes;
    public uint playBackType;
    public uint tagPointOwner;
    public List<string> tagPoints = [];
    public uint moveWithTagPoint;
    public uint startFrame;
    public uint endFrame;
}

/// <summary>A skill's place in a group of fancy skills; group 0 is none.</summary>
public sealed class SkillGroupInfo
{
    public uint skillId;
    public uint groupId;
    public uint order;
    public List<uint>? frontInfo;
    public List<uint>? postInfo;
}
