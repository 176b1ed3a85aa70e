using BName = Courtlark.Match.SkillBuff.BName;
using BState = Courtlark.Match.SkillBuff.BState;

namespace Courtlark.Match;

[Kind(BName.Tolbrand, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_Tolbrand(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public void ActiveTalent(Player? player)
    {
    }
}

[Kind(BName.FeedBack_Tolbrand, starts: BState.None, timed: true)]
public sealed class FeedBack_Tolbrand(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.NewGrummet, starts: BState.InActive, timed: true)]
public sealed class TalentBuff_NewGrummet(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public void ActiveTalent(Player player)
    {
    }
}

[Kind(BName.NewHolvin, starts: BState.InActive, timed: true), Gives(To.Mates)]
public sealed class TalentBuff_NewHolvin(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public void ActiveTalent(Player? holder, Player screener)
    {
    }
}

[Kind(BName.FeedBack_NewHolvin, starts: BState.Active)]
public sealed class FeedBack_NewHolvin(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.ReverseBlockade_One, starts: BState.InActive, timed: true)]
public sealed class TalentBuff_ReverseBlockade_One(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public bool CheckTalentActive() => m_state == BState.Active;
}

[Kind(BName.ReverseBlockade_Two, starts: BState.InActive)]
public sealed class TalentBuff_ReverseBlockade_Two(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.RuthlessBlockade, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_RuthlessBlockade(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public void TryActiveFeedBackBuff(Player attacker)
    {
    }
}

[Kind(BName.FeedBack_RuthlessBlockade, starts: BState.None, timed: true)]
public sealed class FeedBack_RuthlessBlockade(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.JumpsPickAndRoll, starts: BState.InActive, timed: true)]
public sealed class TalentBuff_JumpsPickAndRoll(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public bool CheckBuffValid() => default;

    public Vector3? GetTargetPos() => default;

    public Vector3 GetTargetSpeed() => default;

    public void BanUseBuff()
    {
    }
}

[Kind(BName.ReboundingPassAndBoxout, starts: BState.Active)]
public sealed class TalentBuff_ReboundingPassAndBoxout(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public Number GetReboundingBallRate() => default;

    public Player? CheckDefender() => default;

    public Player? CheckBoxoutAround() => default;
}

[Kind(BName.ProtectBallUnderBasket, starts: BState.None, timed: true)]
public sealed class TalentBuff_ProtectBallUnderBasket(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.MagicBreak, starts: BState.None, timed: true)]
public sealed class TalentBuff_MagicBreak(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public bool TryActiveBuff(Player owner, Action<Player>? callback) => default;
}

[Kind(BName.NoBallPush, starts: BState.Active, resets: false)]
public sealed class TalentBuff_NoBallPush(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);
