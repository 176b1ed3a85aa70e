using BName = Courtlark.Match.SkillBuff.BName;
using BState = Courtlark.Match.SkillBuff.BState;

namespace Courtlark.Match;

public sealed class AccumulatePowerManager
{
    public enum AccumulatePowerHitEnum
    {
        None = 1,
        Wait,
        Charging,
        Finish,
    }

    public AccumulatePowerHitEnum State { get; set; }
    public Number ChargeDuration { get; set; }
    public Number CurrentChargeTime { get; private set; }
    public Vector3 CurrentPosition { get; private set; }
    public bool IsChargeComplete { get; private set; }
}

[Kind(BName.AccumulatePowerHit, starts: BState.None), Gives(To.Mates)]
public sealed class TalentBuff_AccumulatePowerHit(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public AccumulatePowerManager PowerManager { get; set; } = new();

    public void TryActiveBuff()
    {
    }

    public void TryInActiveBuff()
    {
    }

    public bool IsActiveBuff() => IsActive;
}

[Kind(BName.FeedBackBuff_AccumulatePowerHit, starts: BState.None)]
public sealed class FeedBackBuff_AccumulatePowerHit(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public void TryActiveBuff()
    {
    }
}
