/*
 * Switches a talent on or off each time its player enters a state, by the skill being executed.
 */
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

/// <summary>Works in shots with the skills that its row lists.</summary>
public abstract class ShotSkillTalent(Player player, uint talentId, Number factor, string complaint = TalentRow.ERROR_CN)
    : AffectTalentBuff(player, talentId, factor)
{
    readonly List<uint> conditionParams = new TalentRow(talentId).Ids(TalentConditionParamID.MultCondition, complaint);

    /// <summary>
    /// A shot without a current skill, or any other state entered, makes it InActive.
    /// </summary>
    public override void OnEnterState(PlayerState? last, PlayerState state) => SetActive(
        state is PlayerState_Skill { m_eState: State.eShoot, m_curExecSkill: { } shot } && conditionParams.Contains(shot.skill.id));
}
