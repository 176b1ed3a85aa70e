using BState = Courtlark.Match.SkillBuff.BState;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

/// <summary>With the ball in the middle area, the holder can throw an alley-oop to a team-mate who asks for it in front of the rim.</summary>
[Kind(BName.AlleyoopPass, starts: BState.None, timed: true)]
public sealed class TalentBuff_PassAlleyoop(Player player) : SkillBuff(player, 0, Number.one)
{
    readonly Number ALLEY_OOP_RADIUS = AlleyoopRules.Radius;

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        if (match.mCurScene.mBall?.m_owner != m_player)
            return;
        if (AlleyoopRules.FindAsking(m_player) is not { } receiver)
            SetState(BState.None);
        else if (m_player.area == Area.eMiddle && isCorrectInsideArea(receiver))
            SetState(BState.Active, receiver.Buff<TalentBuff_RequireAlleyoop>()!.m_remaintime);
        else
            SetState(BState.InActive);
    }

    public bool isCorrectInsideArea(Player player)
    {
        var rim = match.mCurScene.mBasket.m_rim.center;
        return Vector3.Angle(player.dirToBasket, new Vector3(rim.x, 0, rim.z).normalized) < Math.QTR_CIRCLE
            && MatchUtils.HorizonalDistance(player.position, rim) <= ALLEY_OOP_RADIUS;
    }
}

/// <summary>The holder asks for an alley-oop.</summary>
[Kind(BName.AlleyoopRequire, starts: BState.None, timed: true)]
public sealed class TalentBuff_RequireAlleyoop(Player player) : SkillBuff(player, 0, Number.one)
{
    readonly Number BUFF_DURATION = AlleyoopRules.Duration;

    /// <summary>The request has just started.</summary>
    bool EnterRequireBall;

    bool MustCheckBall => match.m_ruler.m_toCheckBallTeam == m_player.m_team;

    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state is PlayerState_Skill { m_eState: State.eRequireBall, m_curExecSkill.skill.action_type: (uint)Command.RequireAlleyoop })
            EnterRequireBall = true;
    }

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        if (match.mCurScene.mBall is not { } ball || ball.m_owner == m_player)
            return;
        var asked = EnterRequireBall;
        EnterRequireBall = false;
        if (asked && InsidePlayerMatchCondition(m_player))
        {
            if (IsActive)
                SetDuration(BUFF_DURATION);
            else
                SetState(BState.Active, BUFF_DURATION);
        }
        else if (MustCheckBall)
        {
            SetState(BState.None);
        }
    }

    /// <summary>Whether the player may ask now: nobody else does, he is near enough, and a team-mate with the ball can throw.</summary>
    public bool InsidePlayerMatchCondition(Player player)
    {
        if (match.m_ruler.m_toCheckBallTeam == player.m_team || AlleyoopRules.FindAsking(player) != null || player.area is not (Area.eMiddle or Area.eNear))
            return false;
        Debug.Log("InsidePlayerMatchCondition22 ");
        if (match.mCurScene.mBall is { } ball)
            foreach (var mate in player.m_team)
                if (mate != player && ball.m_owner == mate && mate.Buff<TalentBuff_PassAlleyoop>() != null
                    && (mate.Buff<TalentBuff_TopBattle>()?.HasHighestMvpSkill() ?? true))
                    return true;
        Debug.Log("InsidePlayerMatchCondition33");
        return false;
    }
}

/// <summary>How far from the rim and for how many seconds an alley-oop may be asked for.</summary>
static class AlleyoopRules
{
    public static Number Radius => ConfigManager.Instance.GetConfig<CommonConfig>().GetNumber("AlleyoopRadius");
    public static Number Duration => ConfigManager.Instance.GetConfig<CommonConfig>().GetNumber("BuffDuration");

    /// <summary>The last of the player's team-mates who is asking for an alley-oop.</summary>
    public static Player? FindAsking(Player player)
    {
        Player? asking = null;
        foreach (var mate in player.m_team)
            if (mate != player && mate.Buff<TalentBuff_RequireAlleyoop>() is { m_state: not BState.None })
                asking = mate;
        return asking;
    }
}
