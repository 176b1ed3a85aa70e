namespace Courtlark.Match;

public class AI_GrabZone_Init(AISystem owner) : AI_PartyInit(owner, AIState.Type.eGrabZone_Init, AIState.Type.eGrabZone_TraceBall);

/// <summary>Fetches a ball, at the higher levels one that the rival doesn't get first.</summary>
public class AI_GrabZone_TraceBall(AISystem owner) : AIState(owner, AIState.Type.eGrabZone_TraceBall)
{
    readonly List<(UBasketball Ball, Number Distance)> nearest = [];
    readonly List<(UBasketball Ball, Number Distance)> rivalNearest = [];
    UBasketball? targetBall;

    public override void Update(Number fDeltaTime)
    {
        if (targetBall != null)
            PlayerTryMoveToTarget(targetBall.position);
        base.Update(fDeltaTime);
        if (m_match.mCurScene.balls.Count == 0 || !m_match.IsInState(MatchState.State.ePlaying))
            m_player.m_dir = -1;
        if (targetBall == null)
        {
            targetBall = SelectTargetBall();
        }
        else if (targetBall.m_owner != null && targetBall.m_owner != m_player)
        {
            targetBall = null;
            m_player.m_dir = -1;
        }
        if (m_player.m_ball is { } ball)
            OnGrab(ball);
    }

    UBasketball? SelectTargetBall()
    {
        var balls = m_match.mCurScene.balls;
        if (AIUtils.SortBallListByDistance(balls, m_player.position, nearest).Count == 0)
            return null;
        var ball = nearest[0].Ball;
        if (m_match.level == GameMatch.Level.Easy || nearest.Count == 1
            || m_player.rivalTeam.GetMember(0) is not { } rival || rival.m_bWithBall || AIUtils.CanArriveBefore(m_player, rival, ball.position))
            return ball;
        return AIUtils.SortBallListByDistance(balls, rival.position, rivalNearest)[0].Ball == ball ? nearest[1].Ball : ball;
    }

    void OnGrab(UBasketball ball)
    {
        Propose(Type.eGrabZone_Positioning);
        if (targetBall == ball)
            targetBall = null;
    }

    public override void OnPlayerCollided(Player colPlayer)
    {
        Debug.Log("AI_GrabZone_TraceBall.OnPlayerCollided.");
        Propose(Type.eGrabZone_AvoidDefender);
    }
}

/// <summary>Walks to the zone that the player wants to take next.</summary>
public class AI_GrabZone_Positioning(AISystem owner) : AIState(owner, AIState.Type.eGrabZone_Positioning)
{
    const int FREE = 0;

    /// <summary>Zones that the player could shoot from, nearest first.</summary>
    readonly List<(int Zone, Number Distance)> zones = new(GameMatch_GrabZone.ZONE_COUNT);
    readonly Progress progress = new();

    /// <summary>How the mode marks the zones of the player's side, and of the other.</summary>
    int Own => (int)m_player.m_team.m_side;
    int Rivals => (int)m_player.rivalTeam.m_side;

    public override void OnEnter(AIState? lastState)
    {
        progress.Restart();
        if (!PlayerTryMoveToTarget(SeekMoveTarget()))
            ArriveAtMoveTarget();
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        // Somebody stands on the spot: a shot from here is better than none.
        if (progress.HasEnded(MatchUtils.HorizonalDistance(m_player.position, m_moveTarget), fDeltaTime))
            ArriveAtMoveTarget();
    }

    public override void ArriveAtMoveTarget() => Propose(Type.eGrabZone_Shoot);

    public override void OnPlayerCollided(Player colPlayer)
    {
        Debug.Log("AI_GrabZone_Positioning.OnPlayerCollided.");
        Propose(Type.eGrabZone_AvoidDefender);
    }

    public Vector3 SeekMoveTarget()
    {
        var match = (GameMatch_GrabZone)m_match;
        var here = match.DetectZone(m_player.position);
        CollectZones(match, here);
        var zone = zones.Count == 0 ? here : match.level switch
        {
            GameMatch.Level.Easy => zones[match.m_random.Range(0, zones.Count - 1)].Zone,
            GameMatch.Level.Normal => zones[0].Zone,
            GameMatch.Level.Hard => ChooseContested(match) ?? here,
            _ => here,
        };
        return zone == here ? m_player.position : match.zonePosition[zone];
    }

    void CollectZones(GameMatch_GrabZone match, int here)
    {
        // A goal on its way may take the zone it was shot from.
        var shooting = (m_system.GetState(Type.eGrabZone_Shoot) as AI_GrabZone_Shoot)?.shootingZone;
        zones.Clear();
        for (var zone = 1; zone <= GameMatch_GrabZone.ZONE_COUNT; zone++)
        {
            if (match.zoneOwnership[zone] == Own || zone == shooting)
                continue;
            zones.Add((zone, zone == here ? Number.zero : MatchUtils.HorizonalDistance(match.zonePosition[zone], m_player.position)));
        }
        ListSort.Sort(zones, static (a, b) => a.Distance != b.Distance ? a.Distance.CompareTo(b.Distance) : a.Zone.CompareTo(b.Zone));
    }

    /// <summary>Takes a zone away from the other side, unless a free one is much nearer.</summary>
    int? ChooseContested(GameMatch_GrabZone match)
    {
        var taken = FindFirst(match, Rivals);
        var free = FindFirst(match, FREE);
        if (taken == null || free == null)
            return (taken ?? free)?.Zone;
        var detour = (taken.Value.Distance - free.Value.Distance) / AIUtils.GetSpeed(m_player, m_player.m_bWithBall);
        return detour < GameMatch_GrabZone.ZONE_ARRIVE_TIME_DIFF_THRESHOLD ? taken.Value.Zone : free.Value.Zone;
    }

    (int Zone, Number Distance)? FindFirst(GameMatch_GrabZone match, int ownership)
    {
        foreach (var entry in zones)
            if (match.zoneOwnership[entry.Zone] == ownership)
                return entry;
        return null;
    }
}

/// <summary>Steps aside from the rival.</summary>
public class AI_GrabZone_AvoidDefender(AISystem owner) : AIState(owner, AIState.Type.eGrabZone_AvoidDefender)
{
    public override void OnEnter(AIState? lastState)
    {
        if (!PlayerTryMoveToTarget(SeekMoveTarget()))
            ArriveAtMoveTarget();
    }

    public override void ArriveAtMoveTarget() => Propose(m_player.m_bWithBall ? Type.eGrabZone_Positioning : Type.eGrabZone_TraceBall);

    public Vector3 SeekMoveTarget()
    {
        if (m_player.rivalTeam.GetMember(0) is not { } rival)
            return m_player.position;
        var way = MatchUtils.HorizonalNormalized(m_moveTarget, m_player.position);
        var turn = Vector3.FromToAngle(m_player.GetDirToOther(rival), Turn(Math.QTR_CIRCLE)) > Math.QTR_CIRCLE ? Math.QTR_CIRCLE : -Math.QTR_CIRCLE;
        var target = m_player.position + Turn(turn);
        var bounded = target;
        m_match.mCurScene.mGround.BoundInZone(ref bounded, forceDefault: true);
        return bounded == target ? target : m_player.position + Turn(-turn);

        Vector3 Turn(Number angle) => Quaternion.AngleAxis(angle, Vector3.up) * way;
    }
}

public class AI_GrabZone_Shoot(AISystem owner) : AIState(owner, AIState.Type.eGrabZone_Shoot)
{
    bool shooted;

    /// <summary>Where the shot that is in the air was taken from; 0 when there is none.</summary>
    public int shootingZone { get; set; }

    public override void OnEnter(AIState? lastState) => shooted = false;

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (m_player.m_ball is not { } ball)
        {
            Propose(Type.eGrabZone_TraceBall);
            return;
        }
        if (shooted)
        {
            if (!IsShooting)
                Propose(Type.eGrabZone_Positioning);
            return;
        }
        if (m_player.m_toSkillInstance != null)
            return;
        Cast(Command.Shoot);
        m_player.m_bForceShoot = true;
        ball.onShoot += OnShoot;
        ball.onShootGoal += OnShootOver;
        ball.onRebound += OnShootOver;
        shooted = true;
    }

    void OnShoot(UBasketball ball)
    {
        shootingZone = ((GameMatch_GrabZone)m_match).DetectZone(m_player.position);
        ball.onShoot -= OnShoot;
    }

    void OnShootOver(UBasketball ball)
    {
        shootingZone = 0;
        ball.onShootGoal -= OnShootOver;
        ball.onRebound -= OnShootOver;
    }

    public override void OnExit() => m_player.m_toSkillInstance = null;
}
