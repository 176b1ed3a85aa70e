/*
 * Answers one parsed condition for one player from the game as it stands at the moment of the
 * call. ValidateCondition picks the fact by the condition's parameter: numbers such as a state or
 * a distance go straight to the condition for comparison, while yes-or-no facts pass through Is or
 * Holds first. PlayerConditionGroup asks it once for each of its conditions and joins the answers.
 */
using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>Tells whether a condition of a talent's badge holds for its player now.</summary>
public sealed class PlayerConditionAdapter(Player player)
{
    SkillBuffSystem Buffs => player.m_buffSystem;

    /// <summary>
    /// What is missing still gets an answer: a buff that the player lacks counts as no or as zero
    /// time, and an absent state as 0. A parameter without a case gives false whatever its
    /// comparison, so "!=" doesn't turn it into true.
    /// </summary>
    public bool ValidateCondition(PlayerCondition condition) => condition.Parameter switch
    {
        PlayerConditionType.IsRangeBuffSolitaryGallbladderBuckle =>
            Is(condition, Buffs.Get<TalentBuff_SolitaryGallbladderBuckle>() is { IsPlayerIsolatedFlag: true }),
        PlayerConditionType.PlayerState => condition.Validate((int)(player.CurState() ?? 0)),
        PlayerConditionType.IsRangeBuffUltimateRule => Is(condition, Buffs.Get<TalentBuff_UltimateRule>()?.IsSatisfyStamina() == true),
        PlayerConditionType.IsWithBall => Is(condition, player.m_bWithBall),
        PlayerConditionType.ToBasketDist =>
            condition.Validate(MatchUtils.HorizonalDistance(player.position, player.match.mCurScene.mBasket.m_vShootTarget)),
        PlayerConditionType.ActiveBuff => Holds(condition, Buffs.ApplyTalentBuff((BName)condition.arguments[0])),
        PlayerConditionType.IsRangeDomineeringBuckleTime =>
            Is(condition, player.lastGrabReboundDuration < (Buffs.Get<TalentBuff_DomineeringBuckle>()?.GetSkillActiveTime() ?? Number.zero)),
        PlayerConditionType.Area => condition.Validate((int)player.area),
        PlayerConditionType.MatchState => condition.Validate((int)(player.match.m_stateMachine.m_curState?.m_eState ?? 0)),
        PlayerConditionType.AODPlayerCount => Holds(condition, DefenderCount == condition.arguments[0]),
        _ => false,
    };

    /// <summary>
    /// Rivals in any valid zone of m_AOD count. The number must equal the argument exactly: with
    /// three such rivals, "AODPlayerCount=2" is a no.
    /// </summary>
    int DefenderCount
    {
        get
        {
            var count = 0;
            foreach (var rival in player.rivalTeam)
                if (player.m_AOD.GetStateByPlayer(rival) != AOD.Zone.eInvalid)
                    count++;
            return count;
        }
    }

    /// <summary>"IsWithBall=1": yes and no are compared as 1 and 0.</summary>
    static bool Is(PlayerCondition condition, bool fact) => condition.Validate(fact ? 1 : 0);

    /// <summary>"ActiveBuff=2104": the argument belongs to the question, so "=" asks for yes and "!=" for no.</summary>
    static bool Holds(PlayerCondition condition, bool fact) => condition.Validate(fact ? 1 : 0, Number.one);
}
