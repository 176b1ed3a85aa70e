using BName = Courtlark.Match.SkillBuff.BName;
using BState = Courtlark.Match.SkillBuff.BState;

namespace Courtlark.Match;

[Kind(BName.SuperStarPrepare, starts: BState.Active, resets: false)]
public sealed class TalentBuff_SuperStarPrepare(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.SuperStar, starts: BState.Active)]
public sealed class TalentBuff_SuperStar(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.TopBattle, starts: BState.Active)]
public sealed class TalentBuff_TopBattle(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public void CheckSkillActive(Number score)
    {
    }

    public List<uint> GetCurSkillList() => [];

    public bool HasHighestMvpSkill() => default;
}

[Kind(BName.ScoreControlMaster, starts: BState.None)]
public sealed class TalentBuff_ScoreControlMaster(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public void SetBuffActive()
    {
    }
}

[Kind(BName.TitForTat, starts: BState.None)]
public sealed class TalentBuff_TitForTat(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public void TryActiveTalent(Player player)
    {
    }
}
