using BName = Courtlark.Match.SkillBuff.BName;
using BState = Courtlark.Match.SkillBuff.BState;

namespace Courtlark.Match;

[Kind(BName.CardSage, starts: BState.None)]
public sealed class TalentBuff_CardSage(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.ColdBloodTime, starts: BState.Active)]
public sealed class TalentBuff_ColdBloodTime(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.CriticalStrike, starts: BState.Active, resets: false)]
public sealed class TalentBuff_CriticalStrike(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.CrossOver, starts: BState.None)]
public sealed class TalentBuff_CrossOver(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.DetonationTime, starts: BState.InActive)]
public sealed class TalentBuff_DetonationTime(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.DomineeringBuckle, starts: BState.InActive, timed: true)]
public sealed class TalentBuff_DomineeringBuckle(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public bool GetActiveRate() => default;

    public void SetTalentActive()
    {
    }

    public Number GetSkillActiveTime() => default;

    public bool GetIgnoreBlock(Player dunker, Player blocker) => default;
}

[Kind(BName.EnlargeDunkArea, starts: BState.Active, resets: false)]
public sealed class TalentBuff_EnlargeDunkArea(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.FightingBloodline_One, starts: BState.None)]
public sealed class TalentBuff_FightingBloodline_One(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public void TryActiveBuff()
    {
    }

    public void TryInActiveBuff()
    {
    }
}

[Kind(BName.FightingBloodline_Two, starts: BState.None)]
public sealed class TalentBuff_FightingBloodline_Two(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public void TryActiveBuff()
    {
    }

    public void TryInActiveBuff()
    {
    }
}

[Kind(BName.FinalAnswer, starts: BState.Active, resets: false)]
public sealed class TalentBuff_FinalAnswer(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.Fiskel, starts: BState.Active, resets: false)]
public sealed class TalentBuff_Fiskel(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.FlyingAttacker, starts: BState.Active)]
public sealed class TalentBuff_FlyAttacker(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public bool HitDown { get; set; }
}

[Kind(BName.GetBallAndShoot, starts: BState.None)]
public sealed class TalentBuff_GetBallAndShoot(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.GhostLayup, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_GhostLayup(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBackBuff_GhostLayup, starts: BState.None)]
public sealed class FeedBackBuff_GhostLayup(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.IndomitableFighter, starts: BState.Active, resets: false)]
public sealed class TalentBuff_IndomitableFighter(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.InfiniteRelay, starts: BState.InActive, timed: true)]
public sealed class TalentBuff_InfiniteRelay(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.InsideStrong, starts: BState.InActive)]
public sealed class TalentBuff_InsideStrong(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);
