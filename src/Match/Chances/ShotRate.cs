using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>
/// The chance of a shot: who disturbs the shooter and how much, and the steps that jump shots, layups and put-back layups
/// share. What differs between them stands in <see cref="JumpShotRate"/> and <see cref="LayupRate"/>. The order of the steps
/// and the precision of each value are part of the match.
/// </summary>
abstract class ShotRate(PlayerState_Skill state)
{
    readonly List<Player> best = new(Player.MAX_COUNT);
    readonly List<Player> valid = new(Player.MAX_COUNT);

    protected PlayerState_Skill State => state;
    protected Player Shooter => state.m_player;
    protected GameMatch Match => Shooter.match;

    /// <summary>The opponent who disturbs the shot.</summary>
    public Player? Disturber { get; private set; }

    /// <summary>Whether one of those close enough was jumping to block.</summary>
    public bool UnderBlock { get; private set; }

    /// <summary>Whether any opponent stood close.</summary>
    public bool Defended { get; private set; }

    /// <summary>Talents that may let the shooter ignore the disturbance.</summary>
    protected abstract ReadOnlySpan<BName> Ignoring { get; }

    /// <summary>The contest table's values for the area the shooter is in; none where there is no contest.</summary>
    protected abstract ShotBand? Band { get; }

    protected virtual bool Disturbs(Player opponent, AOD.Zone zone) => true;

    /// <summary>The shooter's steadiness against the disturber.</summary>
    protected abstract uint AntiDisturb(Player disturber, SkillInstance skill);

    /// <summary>Those very close come before those close; among equals the last of the team disturbs.</summary>
    protected void FindDisturber()
    {
        best.Clear();
        valid.Clear();
        Disturber = null;
        UnderBlock = false;
        Defended = false;
        if (Shooter.m_defenseTarget is not { } target)
            return;
        foreach (var opponent in target.m_team.m_members)
        {
            var zone = Shooter.m_AOD.GetStateByPlayer(opponent);
            if (zone == AOD.Zone.eInvalid)
                continue;
            Defended = true;
            if (Disturbs(opponent, zone))
                (zone == AOD.Zone.eBest ? best : valid).Add(opponent);
        }
        foreach (var opponent in best.Count > 0 ? best : valid)
        {
            Disturber = opponent;
            UnderBlock |= opponent.CurState() == PlayerState.State.eBlock;
        }
    }

    /// <summary>The share of the rate that the disturber takes away.</summary>
    protected Number CalcDisturbance(SkillInstance skill)
    {
        if (Disturber is not { } disturber)
            return Number.zero;
        RollIgnoreInterfere(disturber);
        var disturb = Shooter.m_IgnoreInterfere ? 0 : Disturbance.Disturb(Shooter, disturber);
        var antiDisturb = AntiDisturb(disturber, skill);
        var result = Band?.Contest(disturb, antiDisturb) ?? Number.zero;
        Match.tracer.Log(TraceType.HedgingCalc, Shooter.index, (int)state.m_eState, (Number)disturb, (Number)antiDisturb, result);
        return Disturbance.Weigh(Shooter, disturber, result);
    }

    void RollIgnoreInterfere(Player disturber)
    {
        const SkillSpecParam param = SkillSpecParam.eIgnore_Disturb;
        var chance = Shooter.ApplyBuffs(param, Number.zero, Ignoring);
        if (Shooter.m_AOD.GetStateByPlayer(disturber) == AOD.Zone.eValid)
            chance = Shooter.ApplyBuff(BName.DetonationTime, param, chance);
        chance = Shooter.ApplyBuffs(param, chance, BName.AccumulatePowerHit, BName.FeedBackBuff_AccumulatePowerHit);
        Shooter.m_IgnoreInterfere = Match.m_random.value < chance;
    }

    /// <summary>What the skill's costs or gifts add to the rate.</summary>
    protected static Number SideEffect(SkillInstance skill, bool log)
    {
        if (skill.skill.side_effects.TryGetValue(1, out var effect))
            return effect.value;
        if (log)
            Debug.Log("No side effect data.");
        return Number.zero;
    }
}
