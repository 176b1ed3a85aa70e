using BName = Courtlark.Match.SkillBuff.BName;
using BState = Courtlark.Match.SkillBuff.BState;

namespace Courtlark.Match;

[Kind(BName.KillerTime, starts: BState.Active)]
public sealed class TalentBuff_KillerTime(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.KingStrength, starts: BState.Active)]
public sealed class TalentBuff_KingStrength(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.LeaderTime, starts: BState.Active)]
public sealed class TalentBuff_LeaderTime(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_LeaderTimeCatcher, starts: BState.Active, timed: true)]
public sealed class FeedBack_LeaderTimeCatcher(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_LeaderTimeSelf, starts: BState.Active)]
public sealed class FeedBack_LeaderTimeSelf(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.QuennorShowTime, starts: BState.InActive)]
public sealed class TalentBuff_QuennorShowTime(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public void SetBuffActive()
    {
    }
}

[Kind(BName.QuennorTime, starts: BState.Active, timed: true)]
public sealed class TalentBuff_QuennorTime(Player player, uint talentId, Number factor) : SkillBuff(player, talentId, factor);

[Kind(BName.PellorTime, starts: BState.None, resets: false)]
public sealed class TalentBuff_PellorTime(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.Nordask, starts: BState.None, resets: false)]
public sealed class TalentBuff_Nordask(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);
