using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

/// <summary>For a while after a rebound the holder may dunk over a lone defender and throw him down.</summary>
[Kind(BName.DomineeringBuckle, starts: BState.InActive, timed: true)]
public sealed class TalentBuff_DomineeringBuckle(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer);
    static readonly PerMatch<HedgingHelper> _domineeringBuckleHedging = new(() => new("DomineeringBuckleRate", ""));
    static readonly Number COS_45 = Math.Cos(Math.PI / 4);

    readonly SkillRates skill = new(player, talentId, GameConst.DOMINEERING_BUCKLE);
    readonly List<Number> _skillActiveTimes = new TalentRow(talentId).Numbers(TalentConditionParamID.MultCondition);
    readonly Number _domineeringBucklePara = ConfigManager.Instance.GetConfig<HedgingConfig>().GetAttribute("para", "DomineeringBucklePara");

    Player? _falldownPlayer;
    bool onCollideTime;
    bool onTalentActive;
    bool ignoreBlock;

    bool IsFalldownPlayerNear => _falldownPlayer != null && m_player.m_AOD.GetStateByPlayer(_falldownPlayer) != AOD.Zone.eInvalid;

    public void SetTalentActive()
    {
        if (GetSkillActiveTime() is var duration && duration > Number.zero)
            SetState(BState.Active, duration);
    }

    public Number GetSkillActiveTime() => _skillActiveTimes.AtLevel(skill.Level);

    public bool GetIgnoreBlock(Player dunker, Player blocker) => ignoreBlock;

    /// <summary>Whether the holder may try it now: draws only when there is somebody to dunk over.</summary>
    public bool GetActiveRate()
    {
        if (!IsActive)
            return false;
        RefreshFalldownPlayer();
        if (_falldownPlayer == null)
            return false;

        var advantage = (Number)(m_player.Attribute("strength", "addn_strength") - _falldownPlayer.Attribute("strength", "addn_strength"));
        return match.m_random.value < Bounded(advantage * _domineeringBucklePara, _domineeringBuckleHedging) + skill.Total && skill.IsLearned;
    }

    /// <summary>The one rival in the holder's area of defence; none when there are more.</summary>
    void RefreshFalldownPlayer()
    {
        _falldownPlayer = null;
        var count = 0;
        foreach (var rival in m_player.rivalTeam)
        {
            var zone = m_player.m_AOD.GetStateByPlayer(rival);
            Debug.LogFormat("----霸道隔扣 , player {0}  Zone {1} ", rival, zone);
            if (zone == AOD.Zone.eInvalid)
                continue;
            count++;
            _falldownPlayer = count == 1 ? rival : null;
        }
        Debug.LogFormat("----霸道隔扣 , zoneDefensePlayerCount {0}  _falldownPlayer {1} ", count, _falldownPlayer);
    }

    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state.m_eState != State.eDunk || !IsActive || !IsFalldownPlayerNear)
            return;
        onTalentActive = true;
        ignoreBlock = true;
        ActiveTalent(m_player, null, m_buffID);
    }

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (!onTalentActive)
            return;
        if (animEvent == AnimEvent.eLeaveGround && IsActive)
            onCollideTime = true;
        else if (animEvent == AnimEvent.eDunk)
            onCollideTime = false;
    }

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        if (!onCollideTime || !IsFalldownPlayerNear || m_player.GetDistToOther(_falldownPlayer!) >= workDistance
            || _falldownPlayer!.m_StateMachine.GetState(State.eDunkHitFall) is not PlayerState_DunkHitFall fall)
            return;

        var ahead = Vector3.Dot(m_player.forward, m_player.GetDirToOther(_falldownPlayer));
        Debug.LogFormat("Dunk over a defender: ahead {0}, beside {1}, distance {2} of {3}", ahead, ahead <= COS_45,
                m_player.GetDistToOther(_falldownPlayer), workDistance.Value);
        if (ahead <= COS_45)
            return;
        fall.Attacker = m_player;
        _falldownPlayer.m_StateMachine.SetState(fall);
        _falldownPlayer = null;
    }

    public override void OnExitState(PlayerState state)
    {
        if (state.m_eState != State.eDunk)
            return;
        m_player.m_IgnoreBlock = false;
        onTalentActive = false;
        ignoreBlock = false;
        _falldownPlayer = null;
    }
}
