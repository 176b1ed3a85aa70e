using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <content>What a player does when nothing fits that he has asked for, or a defender stands in his way.</content>
public sealed partial class SkillSystem
{
    /// <summary>A layup or dunk that a close defender refuses becomes a shot under pressure or another layup.</summary>
    SkillInstance? GetBlockedAttack(Player defender, SkillInstance? forcedLayup)
    {
        if (GetForcedShot() is not { } shot || !_MatchArea(Match, shot))
            return null;
        if (GetHinderingRival() is { } rival)
        {
            var draw = Match.m_random.value;
            if (draw < rival.ApplyBuff(BName.Ostrel, SkillSpecParam.eRenCai_Shoot_Rate, Number.zero))
                return shot;
        }
        foreach (var id in ForcedLayups)
            if (GetSkillInstanceById(id) is { } layup)
                return layup;
        if (forcedLayup != null)
            return forcedLayup;
        return !player.HasBuff(BName.Brask) || LosesToDefender(defender) ? shot : null;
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
    List<SkillInstance>? GetFallbackSkills(ref Command command)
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

    bool IsInLastAttackBehind()
    {
        var lead = Match.GetSideScore(player.m_team.m_side) - Match.GetSideScore(player.rivalTeam.m_side);
        return lead <= -2 && Match.m_gameTime.leftGameTimeSec <= LastAttack;
    }
}
