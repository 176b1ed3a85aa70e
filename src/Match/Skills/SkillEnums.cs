namespace Courtlark.Match;

/// <summary>Whether a skill is used, or works by itself.</summary>
public enum SkillType
{
    PASSIVE = 0,
    ACTIVE = 1,
    ADDATTR = 2,
}

public enum SkillSubType
{
    /// <summary>Takes the place of a basic skill.</summary>
    SPEC = 0,
    BASIC = 1,
    NORMAL = 2,
}

public enum SkillExType
{
    NORMAL = 0,
    GNORMAL = 1,
    GSUB = 2,
}

/// <summary>How a talent changes one of a skill's numbers.</summary>
public enum SkillSpecParamOp
{
    eAdd = 0,
    eMulti = 1,
}

/// <summary>Why a skill failed, for the tips that the player is shown.</summary>
public enum SkillFailReason
{
    Prob = 0,
    InvalidDist = 1,
    InvalidAngle = 2,
    BadShootStrength = 3,
    BadCShoot = 4,
    BadPFShoot = 5,
    BadSGRebound = 6,
    BadPGRebound = 7,
    TooEarly = 8,
    TooLate = 9,
    LongHolding = 10,
    DoubleDribble = 11,
    MidDisturb = 12,
    HeavyDisturb = 13,
    ValideDefend = 14,
    BestDefend = 15,
    FakeShootRateDown = 16,
    ThreePointInvalidDist = 17,
}
