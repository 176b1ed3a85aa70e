using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

/// <summary>Whoever marks the holder steals worse while he backs his defender down.</summary>
[Kind(BName.StrongerBack, starts: BState.InActive), Gives(To.Rivals)]
public sealed class TalentBuff_StrongerBack(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        if (m_player.m_defenseTarget is not { } target)
            return;
        var state = m_player.CurState() is State.eBackToBack or State.eBackToBackForward or State.eBackToStand or State.eBackCompete
            ? BState.Active
            : BState.InActive;
        foreach (var rival in target.m_team)
            if (m_player.m_AOD.GetStateByPlayer(rival) != AOD.Zone.eInvalid)
                rival.Buff<FeedBack_StrongerBack>()?.SetState(state);
    }
}

[Kind(BName.FeedBack_StrongerBack, starts: BState.InActive)]
public sealed class FeedBack_StrongerBack(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

/// <summary>Posting up, the holder may send the defender flying.</summary>
[Kind(BName.Fiskel, starts: BState.Active, resets: false)]
public sealed class TalentBuff_Fiskel(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Lets the holder post up, and dive for loose balls, whatever his position: the client offers him both.</summary>
[Kind(BName.AddBackToBack, starts: BState.Active, resets: false)]
public sealed class TalentBuff_AddBackToBack(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Like <see cref="TalentBuff_AddBackToBack"/>, and dives cost no stamina.</summary>
[Kind(BName.AddBackToBackNew, starts: BState.Active, resets: false)]
public sealed class TalentBuff_AddBackToBackNew(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);
