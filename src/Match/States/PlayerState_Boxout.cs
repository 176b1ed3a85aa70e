namespace Courtlark.Match;

/// <summary>The fight for position before a rebound: the player faces the basket, moves with the stick and pushes the nearest rival.</summary>
public class PlayerState_Boxout : PlayerState_Skill
{
    const uint ADD_HEDGING_DIST_SKILL = 3017;

    /// <summary>The farthest rival that is still contested, in metres.</summary>
    static readonly Number m_collideThreshold = new(0, 800);

    static readonly PerMatch<HedgingHelper> boxoutHedging = new(() => new("Boxout", ""));

    public Number m_fMoveSpeed;
    readonly List<SkillInstance> boxoutTurnRoundSkills;
    readonly SkillInstance? boxout_around_skill;

    public PlayerState_Boxout(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
        m_eState = State.eBoxout;
        m_mapAnimType[AnimType.N_TYPE_0] = "boxoutStand";
        m_mapAnimType[AnimType.N_TYPE_1] = "boxoutL";
        m_mapAnimType[AnimType.N_TYPE_2] = "boxoutR";
        m_mapAnimType[AnimType.N_TYPE_3] = "boxoutB";
        m_mapAnimType[AnimType.N_TYPE_4] = "boxoutF";
        m_animType = AnimType.N_TYPE_0;
        m_validStateTransactions.Add(Command.Shoot);
        m_validStateTransactions.Add(Command.BoxoutTurnRound);
        boxoutTurnRoundSkills = m_player.m_skillSystem.GetSkillList(Command.BoxoutTurnRound);
        boxout_around_skill = boxoutTurnRoundSkills.Find(GameConst.BOXOUT_AROUND);
    }

    /// <summary>Coming back from a push is the same box-out and costs nothing.</summary>
    public override bool IsNewSkill(PlayerState? lastState) =>
        lastState?.m_eState is not (State.eBoxoutCompete or State.eBoxoutKnocked);

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        m_animType = _GetBoxoutAction();
        m_curAction = m_mapAnimType[m_animType];
        CrossFadeAction();

        // The turn to the basket takes three frames.
        var angle = Math.Deg2Rad(Vector3.Angle(m_player.forward, m_player.dirToBasket));
        m_turningSpeed = angle / (3 / m_player.animMgr.GetFrameRate(m_curAction));
        m_rotateTo = RotateTo.eBasket;
        m_rotateType = RotateType.eSmooth;
        m_bMoveForward = false;

        m_player.m_moveType = MoveType.eMT_Boxout;
        m_fMoveSpeed = m_player.mMovements[0].mAttr.m_playSpeed;
        m_player.Buff<TalentBuff_CaptainTalentOnBoxout>()?.CheckTalentActive(m_player);
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (m_curExecSkill == null)
            return;
        if (m_player.m_moveType != MoveType.eMT_Boxout || m_ball?.m_owner != null)
        {
            m_stateMachine.SetState(State.eStand);
            return;
        }

        var animType = _GetBoxoutAction();
        if (animType != m_animType)
        {
            m_animType = animType;
            m_curAction = m_mapAnimType[animType];
            CrossFadeAction();
        }
        m_player.MoveTowards(m_player.dirToBasket, m_turningSpeed, fDeltaTime, m_player.moveDirection * m_fMoveSpeed);

        if (m_player.m_defenseTarget == null || TryTurnRoundBoxer())
            return;
        if (GetNearest(m_player.m_defenseTarget.m_team) is not { m_bWithBall: false } rival
            || m_player.GetDistToOther(rival) > m_collideThreshold
            || TryTurnRound(rival))
            return;

        switch (rival.CurState())
        {
            case State.eStand or State.eRun:
                PushBystander(rival);
                break;
            case State.eBoxout:
                ContestBoxer(rival);
                break;
        }
    }

    AnimType _GetBoxoutAction()
    {
        if (m_player.moveDirection == Vector3.zero)
            return AnimType.N_TYPE_0;
        var angle = Vector3.Angle(m_player.forward, m_player.moveDirection);
        if (angle <= 45 || angle >= 180)
            return AnimType.N_TYPE_4;
        if (angle > 90)
            return AnimType.N_TYPE_3;
        return Vector3.Cross(m_player.moveDirection, m_player.forward).y > Number.zero ? AnimType.N_TYPE_1 : AnimType.N_TYPE_2;
    }

    /// <summary>A talent lets the player turn round a rival who boxes out nearby, while he moves sideways.</summary>
    /// <returns>Whether this step's contest is over: he turns, or there is nobody to turn round.</returns>
    bool TryTurnRoundBoxer()
    {
        if (boxout_around_skill == null
            || m_player.Buff<TalentBuff_ReboundingPassAndBoxout>() is not { } talent)
            return false;
        if (talent.CheckBoxoutAround() is not { m_bWithBall: false } rival)
            return true;
        return BoxoutTurnRoundHelper.MatchConditon(m_player, rival)
            && m_animType is AnimType.N_TYPE_1 or AnimType.N_TYPE_2
            && TurnRound(boxout_around_skill);
    }

    bool TryTurnRound(Player rival) =>
        BoxoutTurnRoundHelper.MatchConditon(m_player, rival)
        && m_player.m_skillSystem.GetValidSkillInMatch(Command.BoxoutTurnRound, EDirection.eNone) is { } skill
        && TurnRound(skill);

    bool TurnRound(SkillInstance skill)
    {
        m_player.m_toSkillInstance = skill;
        m_stateMachine.SetState(State.eBoxoutTrunRound);
        return true;
    }

    /// <summary>Pushes a rival who does not box out, when one of the two moves toward the other.</summary>
    void PushBystander(Player rival)
    {
        if (BoxoutPush.IsProtected(m_player, rival) || !BoxoutPush.IsCoolDown(rival))
            return;
        var direction = m_player.GetDirToOther(rival);
        if (Vector3.Dot(-direction, rival.moveDirection) < BoxoutPush.front
            && Vector3.Dot(direction, m_player.moveDirection) < BoxoutPush.front)
            return;
        var side = BoxoutPush._CalcDir(m_player, rival);
        if (side is EDirection.eRight or EDirection.eLeft)
            return;

        if (!_CalcFallDown(rival))
        {
            BoxoutPush.Knock(rival, BoxoutPush._InverseDir(BoxoutPush._CalcDir(rival, m_player)), push: false, HasPushTalent(m_player));
            m_player.isBoxoutSccuess = true;
        }
        if (side == EDirection.eForward)
            m_stateMachine.SetState(State.eBoxoutCompete);
        _ActiveBoxout(m_player);
        _DisActiveBoxout(rival);
    }

    /// <summary>Back to back with a rival who boxes out as well: one draw decides who is pushed.</summary>
    void ContestBoxer(Player rival)
    {
        if (Vector3.Dot(-m_player.forward, m_player.GetDirToOther(rival)) <= BoxoutPush.front
            || !BoxoutPush.IsCoolDown(rival) || !BoxoutPush.IsCoolDown(m_player))
            return;

        var rate = _CalcBoxoutRate(m_player, rival);
        if (m_match.m_random.value < rate)
        {
            if (BoxoutPush.IsProtected(m_player, rival))
                return;
            if (!_CalcFallDown(rival))
            {
                BoxoutPush.Knock(rival, EDirection.eBack, push: true, HasPushTalent(m_player));
                m_player.isBoxoutSccuess = true;
            }
            _ActiveBoxout(m_player);
            _DisActiveBoxout(rival);
            return;
        }

        if (BoxoutPush.IsProtected(rival, m_player))
            return;
        BoxoutPush.Knock(m_player, EDirection.eForward, push: true, HasPushTalent(rival));
        rival.m_StateMachine.SetState(State.eBoxoutCompete);
        _ActiveBoxout(rival);
        _DisActiveBoxout(m_player);
    }

    static bool HasPushTalent(Player player) => player.IsActive(SkillBuff.BName.BoxoutPush);

    bool _CalcFallDown(Player oppo) => BoxoutPush._CalcFallDown(m_player, oppo, Strength(m_player));

    static Number _CalcBoxoutRate(Player attacker, Player defender)
    {
        var attack = Strength(attacker);
        Number defense = defender.Attribute("strength");
        var rate = boxoutHedging.Value.Calc(attack, defense, null);
        Debug.LogFormat("Boxout rate, {0} {1} {2} {3} {4}", attacker, defender, attack, defense, rate);
        return rate;
    }

    static Number Strength(Player player)
    {
        Number strength = player.Attribute("strength");
        var talent = player.Buff<TalentBuff_CaptainTalentReboundingPassAndBoxout>();
        return talent == null ? strength : strength * talent.GetConditionParms();
    }

    /// <summary>Owners of the skill reach farther in the rebound after a won box-out.</summary>
    static void _ActiveBoxout(Player player)
    {
        if (player.m_skillSystem.GetSkillList(Command.Boxout).Find(ADD_HEDGING_DIST_SKILL) == null)
            return;
        if (!player.HasBuff(SkillBuff.BName.BoxoutAddHedgingDist))
        {
            const uint kind = (uint)SkillBuff.BName.BoxoutAddHedgingDist;
            player.m_buffSystem.AddBuff(new TalentBuff_BoxoutAddHedgingDist(player, kind, Number.one), kind);
        }
        player.Buff<TalentBuff_BoxoutAddHedgingDist>()?.ActiveTalent();
    }

    static void _DisActiveBoxout(Player player)
    {
        if (player.m_skillSystem.GetSkillList(Command.Boxout).Find(ADD_HEDGING_DIST_SKILL) != null)
            player.Buff<TalentBuff_BoxoutAddHedgingDist>()?.DisActiveTalent();
    }
}
