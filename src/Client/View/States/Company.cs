namespace Courtlark.Client;

/// <summary>What everybody does from a basket to the next play. The match has them all wait where they were.</summary>
sealed class Company(MatchView view)
{
    /// <summary>How the scorer is seen from near, in turn.</summary>
    enum Manner { Greets, Runs, Stands, Wins }

    /// <summary>Metres a second.</summary>
    const float RUN_BACK = 3;

    /// <summary>Metres that a winner comes towards the camera: he is seen longer than others.</summary>
    const float LAST_WAY = 1.4f;

    /// <summary>Seconds after which the first one reacts, then the next, so that they don't move as one.</summary>
    const float REACTION_TIME = 0.12f;

    /// <summary>Metres between two who stand arm in arm, slap hands or point to each other, and that a friend has to go for it.</summary>
    const float SHOULDERS = 1.01f, ARM_LENGTHS = 1.15f, POINTING = 1.7f, RUN_UP = 1.3f;

    /// <summary>Seconds in the close-up until their hands meet, and in the clip.</summary>
    const float SLAP_TIME = 0.75f, SLAP_IN_CLIP = 0.38f;

    /// <summary>Seconds before and after that in which the hands are together, and on their way.</summary>
    const float SLAP_HOLD = 0.06f, SLAP_REACH = 0.15f;

    /// <summary>Metres from their heads to their hands, upwards.</summary>
    const float HIGH = 0.2f, LOW = -0.72f;

    /// <summary>Metres that somebody has still to go when the court is seen again.</summary>
    const float ON_THE_WAY = 4.5f;

    /// <summary>Metres a second: then they arrive while play is counted in, and don't have to stand and wait.</summary>
    const float WALK_BACK = 2;

    /// <summary>Metres before the ring from where all seem to come, beside it for the first two, and as a part of how far outside the others will stand.</summary>
    const float IN_FRONT = 2, BESIDE = 0.9f, SPREAD = 0.4f;

    /// <summary>Metres from the ball at which it is picked up.</summary>
    const float WITHIN_REACH = 0.7f;

    /// <summary>In turn: a character's own celebration is seen best when he stands.</summary>
    static readonly Manner[] manners = [Manner.Stands, Manner.Runs, Manner.Stands, Manner.Greets];

    static readonly string[] sorrows = ["Losepos2", "Losepos3", "Losepos1"];

    readonly List<PlayerView> friends = [], rivals = [];
    readonly List<PlayerView> sent = [];
    PlayerView star = null!;
    PlayerView? fetcher, greeter, passer;
    float time;
    readonly Dictionary<PlayerView, int> turns = [];
    bool isEnd, isCut, staysFar;
    Vector3 fetcherPlace;
    Manner manner;
    int shown;

    static Vector3 Place(PlayerView one) => one.gameObject!.Position with { Y = 0 };
    Vector3 Ring => IM.Utils.Convert(view.match.mCurScene.mBasket.m_vShootTarget) with { Y = 0 };
    BallView? Ball => view.match.mCurScene.mBall is { } ball ? view.sceneView?.GetBallView(ball.m_id) : null;
    /// <summary>A scorer shows his clips in turn, and first his very own, which he keeps to himself: for others' baskets he has the later ones.</summary>
    public string Celebration(PlayerView one) => one.GoalClips() is { Length: > 0 } clips
        ? clips[one == star ? turns.GetValueOrDefault(one) % clips.Length : clips.Length - 1 - shown % Math.Max(clips.Length - 1, 1)]
        : "Winpos2";
    static string Sorrow(PlayerView one) => sorrows[one.player.m_id % sorrows.Length];

    /// <param name="isEnd">Nothing is played for any more: friends stay with him, and rivals leave.</param>
    /// <param name="staysFar">No close-up comes: he shows his joy where he is.</param>
    public void Begin(PlayerView scorer, bool isEnd, bool staysFar)
    {
        (star, this.isEnd, this.staysFar) = (scorer, isEnd, staysFar);
        time = 0;
        fetcher = greeter = null;
        passer = !isEnd && view.Assistor is { } assistor ? view.GetPlayerView(assistor.index) : null;
        manner = isEnd ? Manner.Wins : manners[shown++ % manners.Length];
        sent.Clear();
        friends.Clear();
        rivals.Clear();
        foreach (var player in view.match.playerMgr.m_Players)
            if (view.GetPlayerView(player.index) is { gameObject: { ActiveInScene: true } } one && one != star)
                (player.m_team == star.player.m_team ? friends : rivals).Add(one);
        foreach (var rival in rivals)
            rival.model?.Wince();
        turns[star] = turns.TryGetValue(star, out var before) ? before + 1 : 0;
        if (!isEnd && NextHolder is { } holder && rivals.Find(one => one.player == holder) is { } own)
            fetcher = own;
    }

    /// <summary>Rivals have got over it.</summary>
    public void End()
    {
        foreach (var rival in rivals)
            rival.model?.Laugh(false);
    }

    /// <summary>Who will begin the next play.</summary>
    Player? NextHolder => view.match.EnableSwitchRole() ? star.player.rivalTeam.GetMember(star.player.rivalTeam.initialBallHolderIndex) : null;

    /// <summary>In the wide picture each takes it in his own way as soon as he has both feet on the ground.</summary>
    public void React(float deltaTime)
    {
        time += deltaTime;
        foreach (var one in friends.Concat(rivals).Concat(isEnd || staysFar ? [star] : []))
            if (time >= REACTION_TIME * (one.player.index + 1) && one.player is { m_bOnGround: true } player && (!player.m_bWithBall || HasWon(one))
                && player.CurState() is PlayerState.State.eStand or PlayerState.State.eRun or PlayerState.State.eHold or PlayerState.State.eNone && !sent.Contains(one))
            {
                sent.Add(one);
                React(one);
            }
    }

    bool HasWon(PlayerView one) => isEnd && one.player.m_team == star.player.m_team;

    void React(PlayerView one)
    {
        var errand = one.Send();
        if (one.player.m_bWithBall)
        {
            one.model?.Laugh(true);
            errand.Pose = "standWithBallLR";
            errand.Face(-Vector3.UnitZ);
        }
        else if (one == star)
        {
            one.model?.Laugh(true);
            errand.Pose = Celebration(one);
            errand.Face(-Vector3.UnitZ);
        }
        else if (friends.Contains(one))
        {
            one.model?.Laugh(true);
            one.animView?.Gesture(Celebration(one));
            errand.Go(() => Place(star) + Move.Towards(Vector3.Zero, errand.Place - Place(star), 1.2f), Errand.JOG);
            errand.Face(Place(star) - errand.Place);
        }
        else if (one == fetcher && Ball is { gameObject: { } ball })
            errand.Go(() => ball.Position with { Y = 0 }, Errand.JOG);
        else
            TurnAway(one, errand);
    }

    void TurnAway(PlayerView one, Errand errand)
    {
        one.animView?.Gesture(Sorrow(one));
        var away = Move.Towards(Vector3.Zero, errand.Place - Place(star), 1) - Vector3.UnitZ;
        errand.Go(errand.Place + 3 * away, Errand.STROLL);
    }

    /// <summary>Places all of them for the scorer's picture: one friend slaps his hand, the others are busy behind them.</summary>
    public void Pose(GoalShot shot, string celebration)
    {
        var own = star.Send();
        own.IsPosed = true;
        var pace = manner switch { Manner.Stands => 0, Manner.Runs => RUN_BACK, _ => Errand.STROLL };
        own.Put(shot.Scorer, -shot.Ahead, pace);
        own.Go(shot.Scorer - (manner == Manner.Wins ? LAST_WAY : 5) * shot.Ahead, pace);
        star.model?.Laugh(true);
        if (manner == Manner.Stands)
            own.Pose = celebration;
        else
            star.animView?.Gesture(celebration, 0.7f);
        time = 0;

        Join(shot, own);
        SendRivals(shot);
    }

    /// <summary>Metres a second that the camera goes back before him: a little more slowly than he comes, and nearer to who stands.</summary>
    public float Retreat => manner switch { Manner.Stands => -0.4f, Manner.Runs => RUN_BACK - 0.4f, Manner.Wins => 0.6f, _ => 1.1f };

    void Join(GoalShot shot, Errand own)
    {
        var waiting = friends.ToList();
        if (passer != null)
            waiting.Remove(passer);
        greeter = passer ?? Take(waiting, shot.Scorer);
        if (greeter != null)
        {
            var beside = (passer != null && manner == Manner.Greets ? POINTING : ARM_LENGTHS) * shot.FriendSide;
            var errand = Show(greeter, shot.Scorer + beside + RUN_UP * (shot.FriendSide + shot.Ahead), -shot.Ahead, Errand.JOG);
            errand.Go(() => own.Place + beside, Errand.HURRY);
            errand.Face(-shot.Ahead);
        }
        foreach (var other in waiting)
            if (manner is Manner.Runs or Manner.Wins)
                Show(other, shot.Scorer + shot.Ahead - 1.6f * shot.FriendSide, -shot.Ahead, Errand.JOG).Go(() => own.Place + 0.5f * shot.Ahead - 1.2f * shot.FriendSide, Errand.JOG);
            else
                Show(other, shot.At(-0.24f, 4), -shot.Ahead, Errand.JOG).Go(shot.At(-0.24f, 2), Errand.STROLL);
    }

    void SendRivals(GoalShot shot)
    {
        var waiting = rivals.ToList();
        if (fetcher != null && waiting.Remove(fetcher))
            Show(fetcher, Ring - shot.FriendSide - 0.6f * Vector3.UnitZ, shot.FriendSide, Errand.JOG).Go(Ring - 0.6f * Vector3.UnitZ, Errand.JOG);
        foreach (var (across, behind) in ((float, float)[])[(0.75f, 1.6f), (-0.95f, 2.4f), (0.5f, 3.2f)])
        {
            var place = shot.At(across, behind);
            if (Take(waiting, place) is { } other)
                Show(other, place, -shot.Ahead, Errand.STROLL).Go(shot.At(across + 9 * MathF.Sign(across), behind), Errand.STROLL);
        }
    }

    /// <summary>He points to who passed to him; others slap hands, high or low as he is.</summary>
    public void Greet(GoalShot shot, float deltaTime)
    {
        var before = time;
        time += deltaTime;
        if (greeter == null || manner != Manner.Greets)
            return;
        var isLow = star.player.m_id % 2 == 0;
        if (before < SLAP_TIME - SLAP_IN_CLIP && time >= SLAP_TIME - SLAP_IN_CLIP)
        {
            var greeting = passer != null ? "point" : isLow ? "low" : "slap";
            star.animView?.Gesture(greeting + (shot.IsRingRight ? "R" : "L"));
            greeter.animView?.Gesture(greeting + (shot.IsRingRight ? "L" : "R"));
        }
        if (passer == null && star.model?.head is { } head && greeter.model?.head is { } other)
            Slap((head.Position + other.Position) / 2 + (isLow ? LOW : HIGH) * Vector3.UnitY - 0.15f * shot.Ahead, shot.IsRingRight);
    }

    void Slap(Vector3 place, bool isRight)
    {
        var share = Math.Clamp((SLAP_HOLD + SLAP_REACH - MathF.Abs(time - SLAP_TIME)) / SLAP_REACH, 0, 1);
        star.Send().Slap = (!isRight, place, share);
        greeter!.Send().Slap = (isRight, place, share);
    }

    static PlayerView? Take(List<PlayerView> waiting, Vector3 place)
    {
        var nearest = waiting.MinBy(one => Vector3.Distance(Place(one), place));
        if (nearest != null)
            waiting.Remove(nearest);
        return nearest;
    }

    Errand Show(PlayerView one, Vector3 place, Vector3 way, float pace)
    {
        var errand = one.Send();
        if (friends.Contains(one))
            one.model?.Laugh(true);
        one.animView?.Gesture(friends.Contains(one) ? Celebration(one) : one == fetcher ? null : Sorrow(one));
        errand.IsPosed = true;
        errand.Put(place, way, pace);
        return errand;
    }

    /// <summary>The court is full of people on their way to the next play.</summary>
    /// <param name="isCut">After a close-up they are on it already.</param>
    /// <returns>Whether the next play will be seen from there, too: whoever is followed begins it, or guards who does.</returns>
    public bool GoOn(bool isCut)
    {
        this.isCut = isCut;
        SendToPlaces();
        if (isCut)
            TakeBall();
        if (view.mainRole is not { } role)
            return false;
        var places = GameSystem.Instance.MatchPointsConfig.BeginPos;
        view.m_cam?.WaitFor(PlaceIn(role.m_team == Attackers ? places.offenses_transform : places.defenses_transform, 0) ?? Place(view.GetPlayerView(role.index)!), isCut);
        return new[] { NextHolder, NextHolder?.m_defenseTarget }.Any(one => one != null && one.m_roleInfo.acc_id == role.m_roleInfo.acc_id);
    }

    Team Attackers => view.match.EnableSwitchRole() ? star.player.rivalTeam : star.player.m_team;

    static Vector3? PlaceIn(List<IM.Transform> places, int slot) => places.ElementAtOrDefault(slot) is { } place ? IM.Utils.Convert(place.position) : null;

    /// <summary>Where the match will put them: nobody has to cross the court then. Each guard goes beside his man.</summary>
    void SendToPlaces()
    {
        var places = GameSystem.Instance.MatchPointsConfig.BeginPos;
        var isLeft = TakesLeftFirst;
        foreach (var attacker in Attackers.m_members)
        {
            var slot = 0;
            if (attacker != NextHolder)
            {
                slot = isLeft ? 1 : 2;
                isLeft = !isLeft;
            }
            Send(attacker, places.offenses_transform);
            Send(attacker.m_defenseTarget, places.defenses_transform);

            void Send(Player? player, List<IM.Transform> side)
            {
                if (player != null && view.GetPlayerView(player.index) is { } one && PlaceIn(side, slot) is { } place)
                    SendTo(one, place);
            }
        }
    }

    /// <summary>The lot that the match will draw for them. Nothing else is drawn while all wait.</summary>
    bool TakesLeftFirst => !view.match.m_isMultPlayerGame || new IM.Random(view.match.m_random._curState).value < Number.half;

    /// <summary>Whoever begins the next play picks up the ball on his way.</summary>
    public void Fetch()
    {
        if (fetcher is { } own && !own.Send().HasBall && Ball is { gameObject: { } ball }
            && Vector3.Distance(own.Send().Place, ball.Position with { Y = 0 }) < WITHIN_REACH)
        {
            TakeBall();
            own.Send().Go(fetcherPlace, Errand.JOG);
        }
    }

    void TakeBall()
    {
        if (fetcher == null)
            return;
        fetcher.Send().HasBall = true;
        Ball?.GiveTo(fetcher);
    }

    /// <summary>All come from the ring on ways of their own, some later than others.</summary>
    void SendTo(PlayerView one, Vector3 to)
    {
        var errand = one.Send();
        if (!isCut && one == fetcher)
        {
            fetcherPlace = to;
            return;
        }
        if (one != star)
            one.animView?.Gesture(null);
        var left = ON_THE_WAY * (1 - 0.12f * (one.player.index % 3));
        var lane = one.player == NextHolder ? BESIDE : one.player == NextHolder?.m_defenseTarget ? -BESIDE : SPREAD * to.X;
        var from = to + left * Vector3.Normalize(Ring + new Vector3(lane, 0, -IN_FRONT) - to);
        errand.IsPosed = false;
        errand.Slap = null;
        errand.Pose = null;
        if (isCut)
            errand.Put(from, to - from, WALK_BACK);
        errand.Go(to, isCut ? WALK_BACK : Errand.JOG);
    }
}
