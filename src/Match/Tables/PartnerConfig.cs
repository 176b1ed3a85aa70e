namespace Courtlark.Match;

/// <summary>A row of Partner: a single value about pets, by key.</summary>
public sealed class PartnerConfigData
{
    public string keys = "";
    public string? values;
}

/// <summary>A row of PartnerLevel: a level of the team of pets.</summary>
public sealed class PartnerLevelData
{
    public uint level;
    public string? condition;
    public string? consume;
    public string? unlock;
    public string? awards;
}

/// <summary>A row of Pet: a pet, and what its levels add to a role.</summary>
public sealed class PartnerPetsData
{
    public uint petID;
    public string? name;
    public string? quality;
    public string? icon;
    public string? repeat_output;
    public string? regular_price;
    public string? access;
    public List<PetsAttrs> PetsAttrsList = [];

    public sealed class PetsAttrs
    {
        public uint level;
        public string? condition;
        /// <summary>"1,attribute,value" raises an attribute, "2,action" unlocks an action; joined by "&amp;".</summary>
        public string? unlock;
        public string? consume;
        public uint modelID;
    }
}

/// <summary>A row of PetModel: how a pet looks, and how it moves when something happens in the match.</summary>
public sealed class PartnerModelData
{
    public uint modelID;
    public uint modelType;
    public uint bone;
    public string shape = "";
    public List<float>? uiScale;
    public List<float>? matchScale;
    public List<PartnerModelActionInfo> PartnerModelActionList = [];

    public sealed class PartnerModelActionInfo
    {
        public uint condition;
        public string actionName = "";
        public string actionEffect = "";
        public float effectTime;
    }
}

/// <summary>A row of PetModelActionTrigger: what lets a pet move.</summary>
public sealed class PartnerModelAcrionTrigger
{
    public uint condition;
    public string? trigger;
}

/// <summary>The pets that cheer for a role during a match, and what they add to it.</summary>
public sealed class PartnerConfig : ConfigBase
{
    public readonly OrderedDictionary<string, PartnerConfigData> addPartnerConfigDic = [];
    public readonly OrderedDictionary<uint, PartnerLevelData> addPartnerLevelDic = [];
    public readonly OrderedDictionary<uint, PartnerPetsData> addPartnerPetsDic = [];
    public readonly OrderedDictionary<uint, PartnerModelData> addPartnerModelDic = [];
    public readonly OrderedDictionary<uint, PartnerModelAcrionTrigger> addPartnerModelTrigger = [];

    public PartnerConfig()
    {
        RegisterTable("Partner", row => addPartnerConfigDic[row.Required.Text("key")] = new()
        {
            keys = row.Text("key"),
            values = row.TextOrNull("value"),
        }, TableOptions.MayBeEmpty);
        RegisterTable("PartnerLevel", row => addPartnerLevelDic[row.UInt("level")] = new()
        {
            level = row.UInt("level"),
            condition = row.TextOrNull("condition"),
            consume = row.TextOrNull("consume"),
            unlock = row.TextOrNull("unlock"),
            awards = row.TextOrNull("awards"),
        }, TableOptions.MayBeEmpty);
        RegisterTable("Pet", ReadPet, TableOptions.MayBeEmpty);
        RegisterTable("PetModel", ReadModel, TableOptions.MayBeEmpty);
        RegisterTable("PetModelActionTrigger", row => addPartnerModelTrigger[row.UInt("action_condition")] = new()
        {
            condition = row.UInt("action_condition"),
            trigger = row.TextOrNull("action_trigger"),
        }, TableOptions.MayBeEmpty);
    }

    public OrderedDictionary<string, PartnerConfigData> GetPartnerConfig() => Checked(addPartnerConfigDic);

    public PartnerConfigData? PartnerConfigDataByString(string key) => Checked(addPartnerConfigDic).Find(key);

    public OrderedDictionary<uint, PartnerLevelData> GetPartnerLevelDataConfig() => Checked(addPartnerLevelDic);

    public PartnerLevelData? GetPartnerLevelDataByLevel(uint level) => Checked(addPartnerLevelDic).Find(level);

    public OrderedDictionary<uint, PartnerPetsData> GetPartnerPetsDataConfig() => Checked(addPartnerPetsDic);

    public PartnerPetsData? GetPartnerPetsDataConfigByID(uint pet_id) => Checked(addPartnerPetsDic).Find(pet_id);

    public PartnerModelData? GetPartnerModelConfigByID(uint model_id) => Checked(addPartnerModelDic).Find(model_id);

    public OrderedDictionary<uint, PartnerModelAcrionTrigger> GetPartnerAcrionTriggerConfig() => Checked(addPartnerModelTrigger);

    public PartnerModelAcrionTrigger? GetPartnerActionTriggerByID(uint condition) => Checked(addPartnerModelTrigger).Find(condition);

    public string GetTriggerByID(uint condition) => addPartnerModelTrigger.Find(condition)?.trigger ?? "";

    public PartnerModelData.PartnerModelActionInfo? GetModelActionInfoByID(uint model_id, uint condition)
        => addPartnerModelDic.Find(model_id)?.PartnerModelActionList.Find(action => action.condition == condition);

    /// <summary>Attribute id to value: what the pet grants up to its level.</summary>
    public OrderedDictionary<uint, uint> GetPetsAttrs(uint pet_id, uint level)
    {
        var attrs = new OrderedDictionary<uint, uint>();
        foreach (var unlock in Unlocked(pet_id, level))
            if (unlock is [1, var attr, var value, ..])
                attrs[attr] = value;
        return attrs;
    }

    public uint GetModelIDByPetLevel(uint pet_id, uint level)
        => GetPartnerPetsDataConfigByID(pet_id)?.PetsAttrsList.Find(attrs => attrs.level == level)?.modelID ?? 0;

    public List<uint> GetActionByPetLevel(uint pet_id, uint level)
    {
        var actions = new List<uint>();
        foreach (var unlock in Unlocked(pet_id, level))
            if (unlock is [2, var action, ..])
                actions.Add(action);
        return actions;
    }

    /// <summary>What the pet has unlocked up to a level, as the numbers of each entry; entries that are not numbers are left out.</summary>
    IEnumerable<List<uint>> Unlocked(uint pet_id, uint level)
    {
        foreach (var attrs in GetPartnerPetsDataConfigByID(pet_id)?.PetsAttrsList ?? [])
        {
            if (attrs.level > level)
                continue;
            foreach (var entry in attrs.unlock?.Split('&') ?? [])
            {
                var numbers = new List<uint>();
                foreach (var text in entry.Split(','))
                    if (uint.TryParse(text, out var number))
                        numbers.Add(number);
                yield return numbers;
            }
        }
    }

    /// <summary>The columns of a pet's levels are numbered from 1; the first empty one ends them.</summary>
    void ReadPet(TableRow row)
    {
        var pet = new PartnerPetsData
        {
            petID = row.UInt("id"),
            name = row.TextOrNull("name"),
            quality = row.TextOrNull("quality"),
            icon = row.TextOrNull("icon"),
            repeat_output = row.TextOrNull("repeat_output"),
            regular_price = row.TextOrNull("regular_price"),
            access = row.TextOrNull("access"),
        };
        for (var n = 1; row.Text($"level{n}") != ""; n++)
            pet.PetsAttrsList.Add(new()
            {
                level = row.Strict.UInt($"level{n}"),
                unlock = row.Required.Text($"unlock{n}"),
                condition = row.Required.Text($"condition{n}"),
                consume = row.Required.Text($"consume{n}"),
                modelID = row.Required.Strict.UInt($"model{n}"),
            });
        addPartnerPetsDic[pet.petID] = pet;
    }

    void ReadModel(TableRow row)
    {
        var model = new PartnerModelData
        {
            modelID = row.UInt("ID"),
            modelType = row.UInt("modeltype"),
            bone = row.UInt("bone"),
            shape = row.Text("shape"),
            uiScale = ReadScale(row, "ui_scale", 250),
            matchScale = ReadScale(row, "match_scale", 1),
        };
        for (var n = 1; row.Text($"reaction{n}") != ""; n++)
            model.PartnerModelActionList.Add(new()
            {
                condition = row.Strict.UInt($"reaction{n}"),
                actionName = row.Text($"action{n}"),
                actionEffect = row.Text($"effect{n}"),
                effectTime = row.Strict.Float($"effectTime{n}"),
            });
        addPartnerModelDic[model.modelID] = model;
    }

    /// <summary>Width, height and depth; what the cell leaves out stays as usual.</summary>
    static List<float>? ReadScale(TableRow row, string title, float usual)
    {
        if (!row.Has(title))
            return null;
        List<float> scale = [usual, usual, usual];
        foreach (var (axis, text) in row.List(title, ',').Index())
            scale[axis] = TableCell.Float(text);
        return scale;
    }
}
