using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <content>What a player does when no skill fits his command, or a defender stands in his way.</content>
public sealed partial class SkillSystem
{
    static readonly PerMatch<HedgingHelper> m_rencaiHedgingHelper = new(() => new HedgingHelper("RencaiShoot", ""));

    /// <summary>What a refused layup turns into: the first that the player has.</summary>
    static readonly uint[] forcedLayups = [GameConst.FORCE_LAY_UP0, GameConst.FORCE_LAY_UP1, GameConst.FORCE_LAY_UP2];

    /// <summary>A layup or dunk that a close defender refuses becomes a shot under pressure or another layup.</summary>
    SkillInstance? GetBlockedAttack(Player defender)
    {
        if (GetForcedShot() is not { } shot)
            return null;
        if (IsForcedToShoot())
            return shot;
        return GetForcedLayup() ?? (!player.HasBuff(BName.Brask) || LosesToDefender(defender) ? shot : null);
    }

    /// <summary>None where the player can't take it, as right under the rim.</summary>
    SkillInstance? GetForcedShot() =>
        GetBasicSkillsByCommand(Command.Shoot).Find(GameConst.REN_CAI_SHOOT_ID) is { } shot && _MatchArea(Match, shot) ? shot : null;

    SkillInstance? GetForcedLayup()
    {
        foreach (var id in forcedLayups)
            if (GetSkillInstanceById(id) is { } layup)
                return layup;
        return player.IsActive(BName.FinalAnswer) ? candidates.Find(GameConst.FORCE_LAY_UP) : null;
    }

    bool IsForcedToShoot()
    {
        if (GetHinderingRival() is not { } rival)
            return false;
        var draw = Match.m_random.value;
        return draw < rival.ApplyBuff(BName.Ostrel, SkillSpecParam.eRenCai_Shoot_Rate, Number.zero);
    }

    /// <summary>The nearest rival who forces shots by a talent and isn't behind the player.</summary>
    Player? GetHinderingRival()
    {
        Player? nearest = null;
        foreach (var rival in player.rivalTeam.m_members)
        {
            if (rival.Buff<TalentBuff_Ostrel>() is not { } talent
                || InputDispatcher.GetMoveDirection(player.forward, player.GetDirToOther(rival)) == EDirection.eBack
                || !talent.CalPlayersDis(player.GetDistToOther(rival)))
                continue;
            if (nearest == null || player.GetDistToOther(rival) < player.GetDistToOther(nearest))
                nearest = rival;
        }
        return nearest;
    }

    bool LosesToDefender(Player defender)
    {
        var rate = Number.one - m_rencaiHedgingHelper.Value.Calc(player.Attribute("strength"), defender.Attribute("strength"), Match);
        var draw = Match.m_random.value;
        Debug.LogFormat("Rencai Hedging,finallRate:{0},randomRate:{1}", rate, draw);
        return draw < rate;
    }

    /// <summary>What a person's command does when no skill fits its direction. A layup or dunk becomes a shot.</summary>
    List<SkillInstance>? GetBasicSkills(ref Command command)
    {
        List<SkillInstance>? skills;
        switch (command)
        {
            case Command.CutIn or Command.TraceBall or Command.Rush or Command.CoverBack or Command.Null:
                return null;
            case Command.FakeAttackAndPass or Command.AlternateDribble or Command.FakeShootAndLayup or Command.CrossTurn:
                skills = GetSkillList(command);
                if (skills.Count == 0)
                    Debug.LogError("It must be have a less one vaild FakeAttackAndPass skill!Check config Plz!");
                break;
            case Command.Alleyoop:
                skills = GetBasicSkillsByCommand(Command.Pass);
                break;
            case Command.Layup or Command.Dunk:
                command = Command.Shoot;
                skills = GetBasicSkillsByCommand(command);
                break;
            default:
                skills = GetBasicSkillsByCommand(command);
                break;
        }
        return _FilterSkills(skills, command);
    }

    /// <summary>A talent's own screen comes before any other.</summary>
    SkillInstance? GetBodyBoxout() =>
        player.IsActive(BName.ReverseBlockade_One)
        && GetSkillInstanceById(GameConst.BACK_BODY_BOXOUT) is { } boxout && _MatchArea(Match, boxout)
            ? boxout
            : null;

    SkillInstance? GetPowerHit(Command command)
    {
        if (!player.IsActive(BName.AccumulatePowerHit))
            return null;
        var skill = command switch
        {
            Command.Shoot => _cachedAccumulatePowerHitSkill,
            Command.Pass => _cachedAccumulatePowerHitSkill2,
            _ => null,
        };
        return skill != null && IsUsable(skill) && _MatchStamina(skill) ? skill : null;
    }
}
