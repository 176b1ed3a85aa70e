/*
 * Steps toward the basket and settles the duel at once in OnEnterSkill, before the clip starts. A
 * won draw only records the skill's success; a lost one sends the defender into eDefenseCross,
 * bound for the same end point. Without a defender in one of the four listed states there is no
 * draw.
 */
namespace Courtlark.Match;

/// <summary>A quick step toward the basket. One draw on entry decides whether the defender can follow.</summary>
public class PlayerState_CutIn : PlayerState_Skill
{
    static readonly PerMatch<HedgingHelper> hedging = new(() => new("CutIn"));

    readonly PseudoRandom random = new();

    public PlayerState_CutIn(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match) => m_eState = State.eCutIn;

    public static Number CalcCrossRate(Player crosser, Player defender) =>
        PlayerState_CrossOver.CalcCrossRate(hedging.Value, crosser, defender);

    public Vector3 GetEndPos() => m_player.CalcClipEnd(m_curAction);

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        m_player.forward = m_player.dirToBasket;
        var end = GetEndPos();
        if (m_player.GetDefender() is { } defender
            && defender.CurState() is State.eStand or State.eDefense or State.eRun or State.eRush)
        {
            var rate = CalcCrossRate(m_player, defender);
            // AdjustRate may change the rate in place, so it must run before the draw. Its result
            // says whether a win has to be reported back through SumValue.
            var counted = random.AdjustRate(ref rate);
            if (m_match.m_random.value < rate)
            {
                if (counted)
                    random.SumValue();
                m_player.mStatistics.SkillUsageSuccess(skill.skill.id, true);
            }
            else if (defender.m_StateMachine.GetState(State.eDefenseCross) is PlayerState_DefenseCross follow)
            {
                follow.targetPos = end;
                // The clip has not begun, so its full playing time is passed: a duration of 1.2 at
                // speed 1.5 gives 0.8.
                follow.time = m_player.animMgr.GetDuration(m_curAction) / m_player.animMgr.GetSpeed(m_curAction);
                follow.crosser = m_player;
                follow.InitState(false);
                defender.m_StateMachine.SetState(follow);
            }
        }
        CrossFadeAction(true);
    }
}
