namespace Courtlark.Client;

/// <summary>An id of goods or of an attribute, and an amount.</summary>
public struct SkillUpConsume
{
    public uint key;
    public uint value;
}
