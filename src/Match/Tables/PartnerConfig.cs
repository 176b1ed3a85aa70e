namespace Courtlark.Match;

public sealed class PartnerConfigData
{
    public string keys = "";
    public string values = "";
}

public sealed class PartnerLevelData
{
    public uint level;
    public string? condition;
    public string? consume;
    public string? unlock;
    public string? awards;
}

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
        public string unlock = "";
        public string? consume;
        public uint modelID;
    }
}

public sealed class PartnerModelData
{
    public uint modelID;
    public uint modelType;
    public uint bone;
    public string? shape;
    public List<float>? uiScale;
    public List<float>? matchScale;
    public List<PartnerModelActionInfo> PartnerModelActionList = [];

    public sealed class PartnerModelActionInfo
    {
        public uint condition;
        public string? actionName;
        public string? actionEffect;
        public float effectTime;
    }
}

public sealed class PartnerModelAcrionTrigger
{
    public uint condition;
    public string trigger = "";
}

/// <summary>The pets that cheer for a role.</summary>
public sealed class PartnerConfig : ConfigBase
{
    public readonly OrderedDictionary<string, PartnerConfigData> addPartnerConfigDic = [];
    public readonly OrderedDictionary<uint, PartnerLevelData> addPartnerLevelDic = [];
    public readonly OrderedDictionary<uint, PartnerPetsData> addPartnerPetsDic = [];
    public readonly OrderedDictionary<uint, PartnerModelData> addPartnerModelDic = [];
    public readonly OrderedDictionary<uint, PartnerModelAcrionTrigger> addPartnerModelTrigger = [];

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
    public OrderedDictionary<uint, uint> GetPetsAttrs(uint pet_id, uint level) => [];

    public uint GetModelIDByPetLevel(uint pet_id, uint level)
        => GetPartnerPetsDataConfigByID(pet_id)?.PetsAttrsList.Find(attrs => attrs.level == level)?.modelID ?? 0;

    public List<uint> GetActionByPetLevel(uint pet_id, uint level) => [];

    TRows Checked<TRows>(TRows rows)
    {
        CheckState();
        return rows;
    }
}
