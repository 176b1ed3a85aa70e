namespace Courtlark.Match;

/// <summary>Ordinary play. An attacker who comes too close to another one steps aside.</summary>
public class AISystem_Basic : AISystem
{
    static readonly Number _collideRefreshingTime = Number.one;

    /// <summary>A team-mate nearer than this takes over the opponent of a defender who has fallen.</summary>
    static readonly Number SWITCH_DISTANCE = new(2, 350);

    /// <summary>Off for a moment after the player stepped aside.</summary>
    public bool m_enableColliding = true;
    Number m_collideRefreshingTime;

    public AISystem_Basic(GameMatch match, Player player, AIState.Type initialState, uint aiid) : base(match, player, initialState, aiid) =>
        player.m_StateMachine.onStateChanged += OnPlayerStateChanged;

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (!m_enable)
            return;
        if (!m_enableColliding)
            m_collideRefreshingTime += fDeltaTime;
        if (m_collideRefreshingTime > _collideRefreshingTime)
            m_enableColliding = true;
    }

    public override void OnSectorCollided(RoadPathManager.Sector colSector)
    {
        if (m_player.m_team.m_role != GameMatch.MatchRole.eOffense || !m_enableColliding
            || m_curMatch.IsFinalTime(3 - AI.devTime) || !HoldsOtherAttacker(colSector))
            return;

        m_enableColliding = false;
        m_collideRefreshingTime = Number.zero;
        var grid = m_curMatch.m_RoadPathManager;
        var target = grid.Bounce(m_player, colSector, m_player.m_bounceSectors, m_curMatch.mCurScene.mBasket.m_vShootTarget, m_curMatch.m_random);
        grid.AddDrawSector("targetSector", target);
        var positioning = GetState(AIState.Type.ePositioning);
        positioning?.PlayerTryMoveToTarget(target.center.x0z);
        SetTransaction(positioning);
    }

    bool HoldsOtherAttacker(RoadPathManager.Sector sector)
    {
        foreach (var holder in sector.holders)
            if (holder != m_player && holder.m_team.m_role == GameMatch.MatchRole.eOffense)
                return true;
        return false;
    }

    public void OnPlayerStateChanged(PlayerState? lastState, PlayerState newState)
    {
        var fell = newState.m_eState == PlayerState.State.eFallGround || newState is PlayerState_BePickedAndRolled { IsFallGround: true };
        if (!fell || m_player.m_team.m_role != GameMatch.MatchRole.eDefense || !m_curMatch.EnableSwitchDefenseTarget()
            || m_curMatch.mCurScene.mBall?.m_ballState is BallState.eRebound or BallState.eLoseBall)
            return;
        if (FindHelper() is { } helper)
            SwitchTargets(m_player, helper);
    }

    /// <summary>None while the team still plays with switched opponents.</summary>
    Player? FindHelper()
    {
        Player? nearest = null;
        var distance = SWITCH_DISTANCE;
        foreach (var member in m_player.m_team.m_members)
        {
            if (member.m_defTargetSwitched)
                return null;
            if (member == m_player || m_player.GetDistToOther(member) >= distance)
                continue;
            distance = m_player.GetDistToOther(member);
            nearest = member;
        }
        return nearest;
    }

    static void SwitchTargets(Player player, Player helper)
    {
        (player.m_defenseTarget, helper.m_defenseTarget) = (helper.m_defenseTarget, player.m_defenseTarget);
        Mark(player);
        Mark(helper);
        Debug.LogFormat("AISystem, switch defense target between {0} and {1}.", player.m_name, helper.m_name);

        static void Mark(Player defender)
        {
            defender.m_defTargetSwitched = true;
            if (defender.m_defenseTarget is not { } target)
                return;
            target.m_defenseTarget = defender;
            target.m_defTargetSwitched = true;
        }
    }
}
