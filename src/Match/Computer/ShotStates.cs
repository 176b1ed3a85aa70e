namespace Courtlark.Match;

/// <summary>Shoots, drifting away from an opponent who stands close.</summary>
public class AI_Shoot : AIState
{
    const uint DRIFT_SHOT = 3000;
    const uint BACK_SHOT = 3001;
    const uint DRIFT_LEFT = 30000;
    const uint DRIFT_RIGHT = 30001;

    /// <summary>An opponent within 30 degrees of the way to the basket stands in front.</summary>
    static readonly Number COS_30 = new(0, 866);
    static readonly Number MIN_DIST = new(0, 800);
    static readonly Number MAX_DIST = new(1, 500);

    readonly Predicate<SkillInstance> isWanted;

    /// <summary>0 for any.</summary>
    uint wantedSkill;

    public AI_Shoot(AISystem owner) : this(owner, Type.eShoot) { }

    protected AI_Shoot(AISystem owner, Type type) : base(owner, type) =>
        isWanted = skill => skill.skill.id == wantedSkill;

    public override void OnEnter(AIState? lastState)
    {
        if (!m_player.m_bWithBall)
            return;
        ChooseShot(out var action);
        var skill = Cast(Command.Shoot, filter: wantedSkill == 0 ? null : isWanted);
        if (skill != null && action != 0)
            skill.curActionId = action;
        if (skill == null && wantedSkill != 0)
        {
            Debug.Log("AIShoot, get shoot skill without filter.");
            skill = Cast(Command.Shoot);
        }

        if (skill == null)
            Debug.LogWarningFormat("AISkillSystem({0}), no skill for AI Shoot", m_player.m_id);
        else
            Debug.LogFormat("AI_Shoot, {0} {1} {2}", m_player, skill.skill.id, skill.skill.name);
        m_player.m_bForceShoot = true;
    }

    void ChooseShot(out uint action)
    {
        wantedSkill = action = 0;
        if (FindCloseOpponent() is not { } opponent)
            return;
        var direction = m_player.GetDirToOther(opponent);
        if (Vector3.Dot(m_player.dirToBasket, direction) >= COS_30)
        {
            wantedSkill = BACK_SHOT;
            Debug.Log("AIShoot, back shoot.");
            return;
        }
        wantedSkill = DRIFT_SHOT;
        var left = Vector3.Cross(m_player.dirToBasket, direction).y >= Number.zero;
        action = left ? DRIFT_LEFT : DRIFT_RIGHT;
        Debug.Log(left ? "AIShoot, left drift shoot." : "AIShoot, right drift shoot.");
    }

    Player? FindCloseOpponent()
    {
        if (m_player.m_defenseTarget == null)
            return null;
        foreach (var rival in m_player.m_defenseTarget.m_team.m_members)
            if (m_player.GetDistToOther(rival) is var distance && distance >= MIN_DIST && distance <= MAX_DIST)
                return rival;
        return null;
    }

    public override void Update(Number fDeltaTime)
    {
        if (!IsShooting)
            Propose(Type.eIdle);
    }

    public override void OnExit() => m_player.m_toSkillInstance = null;
}

/// <summary>Prepares a shot, and shoots only if that looks good.</summary>
public class AI_FakeShoot(AISystem owner) : AI_Shoot(owner, AIState.Type.eFakeShoot)
{
    /// <summary>The match step of the last fake.</summary>
    public int lastGameUpdateID { get; set; }

    public override void OnEnter(AIState? lastState)
    {
        base.OnEnter(lastState);
        m_player.m_bForceShoot = false;
        lastGameUpdateID = m_match.curGameUpdateID;
    }
}

public class AI_Dunk(AISystem owner) : AI_Action(owner, AIState.Type.eDunk, Command.Dunk, PlayerState.State.eDunk, AIState.Type.eIdle, "Dunk");

public class AI_Layup(AISystem owner) : AI_Action(owner, AIState.Type.eLayup, Command.Layup, PlayerState.State.eLayup, AIState.Type.eIdle, "Layup");
