/*
 * Holds one upgrade step; SkillUpConfig sorts by level, then looks up by position.
 */
namespace Courtlark.Client;

public struct SkillUpData
{
    public short level;
    public List<SkillUpConsume> consume;
    public List<SkillUpConsume> addn_attr;
}
