namespace Courtlark.Client;

// TODO
public sealed class ConditionValidator : Singleton<ConditionValidator>
{
    public bool Validate(ConditionType condition, string arg) => true;
}
