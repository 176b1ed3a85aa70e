namespace Courtlark.Match;

/// <summary>
/// A number from the talent's row that a class shares among all holders of the match. The last talent built whose row has
/// it sets it for all. Declared as a static field; the base class fills it.
/// </summary>
public sealed class SharedParameter
{
    readonly PerMatch<Number> value;
    readonly Func<TalentRow, Number, Number> read;

    public SharedParameter(TalentConditionParamID id, Number missing = default)
    {
        value = new(missing);
        read = (row, before) => row.Value(id, before);
    }

    public SharedParameter(SkillSpecParam param, Number missing = default)
    {
        value = new(missing);
        read = (row, before) => row.Special(param, before);
    }

    public Number Value
    {
        get => value.Value;
        set => this.value.Value = value;
    }

    public static implicit operator Number(SharedParameter parameter) => parameter.Value;

    internal void Read(uint talentId) => Value = read(new TalentRow(talentId), Value);
}
