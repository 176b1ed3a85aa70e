namespace Courtlark.Client;

/// <summary>Balls lie in one zone after another; whoever picks one up stays in its zone until he has shot. The tutorial is pages only.</summary>
public sealed class PractiseBehaviourShootHard : ShootingDrill
{
    /// <summary>Keeps the player in the zone where he picked the ball up.</summary>
    sealed class Constrain(PractiseBehaviourShootHard drill) : ZoneConstrain
    {
        public const string NAME = "ShootHardZone";

        public string name => NAME;
        public bool enabled { get; set; }

        public void Constraint(ref IM.Vector3 position)
        {
            drill.Ground.GetZoneConstrain(COURT)?.Constraint(ref position);
            position = drill.zones.Confine(position, drill.curZone);
        }
    }

    const string COURT = "Default";

    /// <summary>The zone in which each ball was picked up; 0 outside of all.</summary>
    readonly Dictionary<UBasketball, int> shootZones = [];

    /// <summary>The zones still to come in this cycle, and their numbers of balls.</summary>
    readonly OrderedDictionary<uint, uint> refreshBallsDic = [];

    /// <summary>The page of the tutorial.</summary>
    public int step;
    int totalStep;
    int curZone;
    ShootingZones zones = null!;

    PlayGround Ground => match.mCurScene.mGround;
    List<UBasketball> Balls => match.mCurScene.balls;

    public override bool IsCommandValid(Command command) => command == Command.Shoot && (!in_tutorial || step >= 1 || totalStep == 0);

    public override bool ResetPlayerPos()
    {
        Place(MainRole, Points.ThreePTCenter.transform.position, IM.Vector3.forward);
        MainRole.m_alwaysForbiddenPickup = false;
        zones = new(BasketPoint.x);
        for (var i = Balls.Count - 1; i >= 0; i--)
            DestroyBall(Balls[i]);
        CreateNewBallsPoint();
        EnableOnly(COURT);
        HideMarkers();
        if (Ground.GetZoneConstrain(Constrain.NAME) == null)
            Ground.AddZoneConstrain(new Constrain(this));
        return true;
    }

    protected override void OnStart()
    {
        base.OnStart();
        Reset();
        totalStep = practise.tips?.Count ?? 0;
        if (!in_tutorial)
            return;
        matchView.onTipClick = OnTipClick;
        if (totalStep == 0)
            onTutorialOver?.Invoke();
        ShowPage(0);
    }

    void OnTipClick(SceneObject go)
    {
        if (step < totalStep)
            ShowPage(step + 1);
    }

    /// <summary>After the last page the exercise begins.</summary>
    void ShowPage(int page)
    {
        step = page;
        FollowsInput = page == totalStep;
        if (page < totalStep)
        {
            ShowTip(page, arrow: true);
            return;
        }
        HideTip();
        FinishObjective(true);
    }

    public override void GameUpdate(Number deltaTime)
    {
        base.GameUpdate(deltaTime);
        if (match.IsInState(MatchState.State.ePlaying) && Balls.Count == 0 && refreshBallsDic.Count > 0)
            RefreshBalls();
        if (phase == Phase.FreePlay && refreshBallsDic.Count == 0)
            CreateNewBallsPoint();
    }

    /// <summary>Draws the zones of a cycle; what the draw leaves short is filled up in the row's order.</summary>
    void CreateNewBallsPoint()
    {
        refreshBallsDic.Clear();
        var threshold = unchecked(ShootingZones.ZONE_COUNT - practise.refresh_count);
        Choose(() => Unseeded.Next(ShootingZones.ZONE_COUNT) > threshold);
        Choose(() => true);

        void Choose(Func<bool> isDrawn)
        {
            foreach (var (zone, count) in practise.ball_create)
                if (refreshBallsDic.Count < practise.refresh_count && !refreshBallsDic.ContainsKey(zone) && isDrawn())
                    refreshBallsDic.Add(zone, count);
        }
    }

    void RefreshBalls()
    {
        HideMarkers();
        var (zone, count) = refreshBallsDic.GetAt(0);
        refreshBallsDic.RemoveAt(0);
        match.onCatchBall?.Invoke((int)zone % ShootingZones.ZONE_CHECKCOUNT, 1);
        foreach (var position in zones.BallPositions((int)zone, (int)count))
        {
            if (match.mCurScene.CreateBall(false) is not { } ball)
                return;
            ball.onShoot += OnShoot;
            ball.onGrab += OnCatch;
            ball.onHitGround += DestroyBall;
            ball.SetInitPos(new(position.x, ball.m_ballRadius, position.z));
            ball.m_ballState = BallState.eLoseBall;
        }
    }

    void DestroyBall(UBasketball ball)
    {
        shootZones.Remove(ball);
        match.mCurScene.DestroyBall(ball);
    }

    void HideMarkers()
    {
        for (var zone = 1; zone <= ShootingZones.ZONE_COUNT; zone++)
            match.onCatchBall?.Invoke(zone, 0);
    }

    void EnableOnly(string name)
    {
        foreach (var constraint in Ground.mZoneConstrain)
            constraint.enabled = constraint.name == name;
    }

    void OnCatch(UBasketball ball)
    {
        var zone = shootZones[ball] = zones.DetectZone(ball.position);
        if (zone == 0)
            return;
        curZone = zone % ShootingZones.ZONE_CHECKCOUNT;
        EnableOnly(Constrain.NAME);
    }

    void OnShoot(UBasketball ball)
    {
        OnRelease();
        if (shootZones.GetValueOrDefault(ball) != 0)
            EnableOnly(COURT);
    }

    protected override void OnShootOver(UBasketball ball, bool scored)
    {
        if (!in_tutorial)
            FinishObjective(scored);
        ball.m_pickable = false;
    }
}
