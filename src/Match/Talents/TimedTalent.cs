namespace Courtlark.Match;

/// <summary>A bonus that starts on call and lasts for the row's time. Each kind has its own time, shared by all its holders.</summary>
public abstract class TimedTalent<T>(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
    where T : TimedTalent<T>
{
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);

    public void ActiveTalent() => SetState(BState.Active, ValidTime);
}
