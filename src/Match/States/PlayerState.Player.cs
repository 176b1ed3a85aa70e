using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <content>What states do with their player and with others.</content>
public partial class PlayerState
{
    /// <summary>A rival's talent drains the stamina of players near him.</summary>
    protected void DrainStaminaInAOD(Number fDeltaTime) =>
        m_player.m_buffSystem.ApplyTalentFeedBackBUff(BName.FeedBack_CostStaminaInAOD, fDeltaTime);

    /// <summary>The clip type of the hand that holds the ball, for the movement states; none without the ball.</summary>
    protected AnimType? GetBallSide()
    {
        if (!m_player.m_bWithBall)
            return null;
        return m_player.m_eHandWithBall == Player.HandWithBall.eLeft ? AnimType.B_TYPE_1 : AnimType.B_TYPE_2;
    }

    protected PlayerMovement.MoveAttribute GetMovement(PlayerMovement.Type type) => m_player.mMovements[(int)type].mAttr;

    protected void PutOnGround()
    {
        var position = m_player.position;
        if (position.y != Number.zero)
            m_player.position = new Vector3(position.x, Number.zero, position.z);
    }

    protected void FaceDefenseTarget()
    {
        if (m_player.m_defenseTarget is { } target)
            m_player.FaceTo(target.position);
    }

    /// <summary>Starts a sprint, or tells the player that he is too tired.</summary>
    protected bool TryRush()
    {
        if (m_player.m_skillSystem.HasBreathToRush)
        {
            m_stateMachine.SetState(State.eRush);
            return true;
        }
        m_player.NotifyOnInsufficientStamina();
        return false;
    }

    /// <summary>The team's member who is nearest to the player; the first in player order when several are.</summary>
    protected Player? GetNearest(Team team)
    {
        Player? nearest = null;
        foreach (var member in team.m_members)
        {
            var closer = nearest == null ? -1 : m_player.GetDistToOther(member).CompareTo(m_player.GetDistToOther(nearest));
            if (closer < 0 || closer == 0 && member.index < nearest!.index)
                nearest = member;
        }
        return nearest;
    }

    /// <summary>A draw, made only for players who have the skill of getting up fast.</summary>
    protected bool DrawFastGetUp(bool hasSkill) => hasSkill && m_match.m_random.value < GameCommonConst.FastGetUpRate;

    /// <summary>Knocks a player back who keeps the ball.</summary>
    protected static void KnockWithBall(Player target)
    {
        var knocked = (PlayerState_Knocked)target.m_StateMachine.GetState(State.eKnocked)!;
        knocked.m_bToHoldBall = true;
        target.m_StateMachine.SetState(knocked);
    }

    protected static CommonConfig Common => ConfigManager.Instance.GetConfig<CommonConfig>();

    protected bool HasSkill(Command command, uint id) =>
        m_player.m_skillSystem.GetSkillList(command).Find(id) != null;
}
