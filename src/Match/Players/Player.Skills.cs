namespace Courtlark.Match;

public partial class Player
{
    /// <summary>The attributes that contests use: the scaled copy while the match boosts the player, else the role's own.</summary>
    public OrderedDictionary<string, uint>? m_finalAttrs => _finalAttrs.Count > 0 ? _finalAttrs : m_attrData?.attrs;

    public OrderedDictionary<string, uint>? GetSkillAttribute(SkillInstance? curExcSkill) => null;

    public SkillSpec? GetSkillSpecialAttribute(SkillSpecParam skillSpecParam) => null;

    public static SkillSpec? GetSkillSpecialAttribute(SkillSpecParam skillSpecParam, SkillInstance? curExcSkill) => null;

    public void EnableTalent(TalentType talentType)
    {
    }

    public void DisableTalent(TalentCondition condition)
    {
    }

    public PrecNumber ApplyTalent(SkillSpecParam param, PrecNumber value) => value;

    public Number ApplyTalent(SkillSpecParam param, Number value) => value;

    public uint ApplyTalent(SkillSpecParam param, uint value) => value;

    public void CheckTalentAddAttr()
    {
    }

    public void EnhanceAttr(Number factor)
    {
    }

    public bool HasSkill(uint id) => false;

    public uint GetGrowlBlockHedgingIndex(string? hedging) => 1;

    public List<uint> CheckRoleHallTalent() => [];
}
