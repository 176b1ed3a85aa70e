namespace Courtlark.Match;

/// <summary>What ends a talent's effect, as its row says it.</summary>
[Flags]
public enum TalentCondition
{
    None = 0,
    FarShoot = 1,
    MiddleShoot = 2,
    NearShoot = 4,
    MiddleLayup = 8,
    NearLayup = 16,
    MiddleDunk = 32,
    NearDunk = 64,
    Attack = 127,
    FarShootGoal = 128,
    MiddleShootGoal = 256,
    NearShootGoal = 512,
    MiddleLayupGoal = 1024,
    NearLayupGoal = 2048,
    MiddleDunkGoal = 4096,
    NearDunkGoal = 8192,
    Goal = 16256,
    DropBall = 16384,
    SwitchRole = 32768,
}

/// <summary>The parameters that a talent's row can have for its conditions.</summary>
public enum TalentConditionParamID : uint
{
    None = 0,
    DistToBallOwner = 1,
    ValidTime = 2,
    DistToPlayer = 3,
    MinAngle = 4,
    MaxAngle = 5,
    DistToPlayer_2 = 6,
    SkillActiveRate = 7,
    CheckScore = 8,
    RemainingTime = 9,
    MultCondition = 10,
    StaminaCostPreSec = 11,
    Zone = 12,
    CheckOffense = 13,
    Dist2Basket = 14,
    IgnoreDisturbAdd = 15,
    IgnoreBlockAdd = 16,
    DisTo3Point = 17,
    HitDown = 18,
    MvpScore = 19,
    MvpScoreSkill = 20,
    SkillActiveRateArray = 21,
    ExtraSkillActiveRateArray = 22,
    SkillActiveOverlyingCount = 23,
    PassDistMin = 24,
    PassDistMax = 25,
}

/// <summary>What makes the streak of a talent longer or shorter, such as a badly timed shot.</summary>
public enum TalentFadeConditionID
{
    None = 0,
    Be_Blocked = 1,
    Block = 2,
    Shoot_Normal = 3,
    Be_Disturbed = 4,
    Be_Crossed = 5,
    Be_Stealed = 6,
    Shoot_Perfect = 7,
    Shoot_Bad = 8,
}

/// <summary>A row of Talent: the buff that realises the talent, whom else it touches and its parameters.</summary>
public sealed class TalentItem : ItemBase
{
    public string? name;
    public string? icon;
    public string? desc;
    public string? attr_desc;
    public string? use_desc;
    public string special_parameter = "";
    public string special_parameter1 = "";
    public string condition_parameter = "";
    /// <summary>Bits of <see cref="TalentCondition"/>.</summary>
    public int disableCondition;
    public int overlyingCount;
    public List<uint> effects_id = [];
    /// <summary>A further talent for the holder himself.</summary>
    public teamBuffParam? selfBuff;
    /// <summary>Talents for his team-mates, by court position.</summary>
    public OrderedDictionary<uint, teamBuffParam> otherBuff = [];
    /// <summary>The <see cref="SkillBuff.BName"/> of its buff.</summary>
    public uint types;
    public uint feedBackBuffID;
    public string? talentDec;
    public string? talentShowDec;
    public string? fadeCondition;
    /// <summary>Not 0 when it only adds attributes and builds no buff.</summary>
    public uint isAddPlayerAttr;
    public List<int> talentEffectsId = [];

    internal OrderedDictionary<uint, SkillSpec>? specs;
    internal OrderedDictionary<uint, SkillSpec>? specs1;
    internal OrderedDictionary<uint, TalentCondtionParam>? conditions;

    /// <summary>One of those three lists had an entry that could not be read.</summary>
    internal bool isMalformed;
}

/// <summary>A talent that another one brings, for its holder or his team-mates.</summary>
public sealed class teamBuffParam
{
    public uint talentID;
    public Number talentModify;
}

/// <summary>A parameter for a talent's conditions, with its value.</summary>
public sealed class TalentCondtionParam
{
    /// <summary>A <see cref="TalentConditionParamID"/>.</summary>
    public uint paramID;
    public Number value;

    /// <summary>What isn't a plain number, as it is written.</summary>
    public string? content;
    public List<Number>? parames;
    public List<int>? overCount;

    /// <summary>A value with "*" is an expression for the talent itself; some parameters are lists, one entry for each skill level.</summary>
    internal static void AddTo(OrderedDictionary<uint, TalentCondtionParam> parameters, string id, string text)
    {
        _ = uint.TryParse(id, out var paramID);
        var parameter = new TalentCondtionParam { paramID = paramID };
        if (text.Contains('*'))
            parameter.content = text;
        else
            switch ((TalentConditionParamID)paramID)
            {
                case TalentConditionParamID.SkillActiveRateArray when text.Contains('|'):
                case TalentConditionParamID.ExtraSkillActiveRateArray:
                    parameter.content = text;
                    parameter.parames = [.. text.Split('|').Select(Number.Parse)];
                    break;
                case TalentConditionParamID.SkillActiveOverlyingCount:
                    parameter.content = text;
                    parameter.overCount = [.. text.Split('|').Select(int.Parse)];
                    break;
                default:
                    parameter.value = Number.Parse(text);
                    break;
            }
        parameters.Add(paramID, parameter);
    }
}

/// <summary>What a talent adds to an attribute.</summary>
public sealed class TalentAddAttrSpec
{
    public uint attrID;
    public Number value;
    public SkillSpecParamOp paramOp;
}
