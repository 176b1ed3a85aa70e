namespace Courtlark.Client;

/// <summary>The players' parts after a basket, and how each reacts where he stands while the match waits.</summary>
sealed class Company(MatchView view)
{
    /// <summary>Seconds from one player's reaction to the next, so that they don't move as one.</summary>
    const float REACTION_TIME = 0.12f;

    /// <summary>Metres between winners who stand beside each other.</summary>
    const float SHOULDERS = 1.1f;

    static readonly string[] sorrows = ["Losepos2", "Losepos3", "Losepos1"];

    /// <summary>Clips for the beaten defender, where he stands.</summary>
    public static readonly string[] DISMAYS = ["dismay", "doubledOver"];

    /// <summary>Seconds that such a clip lasts, and the farthest he may be from the scorer, in metres.</summary>
    const float DISMAY_TIME = 1.1f, OVER_HIM = 2.8f;

    static readonly string[] anybodys = ["Winpos2", "clap", "Winpos1"];

    readonly List<PlayerView> friends = [], rivals = [];
    readonly Dictionary<PlayerView, string> joys = [];

    /// <summary>Players who haven't reacted yet.</summary>
    readonly List<PlayerView> calm = [];

    /// <summary>How often each has celebrated before.</summary>
    readonly Dictionary<PlayerView, int> turns = [];
    float time;

    /// <summary>There is no close-up, so friends only show what they can do on the run.</summary>
    bool isQuick;
    Action<PlayerView>? setOff;

    /// <summary>The defender whom the basket was scored over.</summary>
    PlayerView? beaten;

    public PlayerView Star { get; private set; } = null!;
    public IReadOnlyList<PlayerView> Friends => friends;
    public IReadOnlyList<PlayerView> Rivals => rivals;

    /// <summary>Who passed to the scorer.</summary>
    public PlayerView? Passer { get; private set; }

    /// <summary>The rival who will begin the next play, and gets the ball for it.</summary>
    public PlayerView? Fetcher { get; private set; }

    public bool IsLayup { get; private set; }

    /// <summary>The match is over: friends stay with the scorer, and rivals leave.</summary>
    public bool IsEnd { get; private set; }

    /// <summary>Baskets so far, except one that ends the match.</summary>
    public int Baskets { get; private set; }

    /// <summary>Counts the scorer's close-ups. It starts at random, so that matches don't all begin with the same one.</summary>
    public int CloseUps { get; private set; }

    /// <summary>Who will begin the next play.</summary>
    public Player? NextHolder => view.match.EnableSwitchRole() ? Star.player.rivalTeam.GetMember(Star.player.rivalTeam.initialBallHolderIndex) : null;

    /// <summary>The player's place on the floor.</summary>
    public static Vector3 Place(PlayerView one) => one.gameObject!.Position with { Y = 0 };

    /// <param name="staysFar">There is no close-up: everybody soon runs on, back to his place or, at the end, to the scorer.</param>
    /// <param name="setOff">Sends a rival to where he begins the next play, without waiting for the cheers to end.</param>
    public void Begin(PlayerView scorer, bool isEnd, bool staysFar, Action<PlayerView>? setOff = null)
    {
        (Star, IsEnd, time, isQuick) = (scorer, isEnd, 0, staysFar);
        this.setOff = setOff;
        if (!isEnd)
            Baskets++;
        if (!staysFar)
        {
            CloseUps = CloseUps == 0 ? 1 + view.match.m_random._curState % 6 : CloseUps + 1;
            turns[Star] = turns.TryGetValue(Star, out var before) ? before + 1 : CloseUps % 2;
        }
        Passer = !isEnd && view.Assistor is { } assistor ? view.GetPlayerView(assistor.index) : null;
        friends.Clear();
        rivals.Clear();
        foreach (var player in view.match.playerMgr.m_Players)
            if (view.GetPlayerView(player.index) is { gameObject: { ActiveInScene: true } } one && one != Star)
                (player.m_team == Star.player.m_team ? friends : rivals).Add(one);
        ChooseJoys();
        foreach (var rival in rivals)
            rival.Mood.Mourn();
        Fetcher = !isEnd && NextHolder is { } holder ? rivals.Find(one => one.player == holder) : null;
        IsLayup = view.match.mCurScene.mBall is { m_isLayup: true };
        beaten = rivals.MinBy(one => Vector3.Distance(Place(one), Place(Star)));
        if (beaten == Fetcher || beaten != null && Vector3.Distance(Place(beaten), Place(Star)) > OVER_HIM)
            beaten = null;
        calm.Clear();
        calm.AddRange([.. friends, .. rivals]);
        if (isEnd)
            calm.Add(Star);
    }

    /// <summary>The winners gather around the scorer of the last basket if it was theirs, or else around their first player.</summary>
    /// <returns>Whom they gather around; null if he isn't there.</returns>
    public PlayerView? BeginEnd()
    {
        var winners = view.GetWinTeam();
        var star = view.match.getScorePlayer is { } last && last.m_team == winners ? last : winners.GetMember(0);
        if (star == null || view.GetPlayerView(star.index) is not { gameObject: not null } shown)
            return null;
        Begin(shown, isEnd: true, staysFar: true);
        return shown;
    }

    /// <summary>Rivals stop mourning.</summary>
    public void End()
    {
        foreach (var rival in rivals)
            rival.Mood.Calm();
    }

    /// <summary>What he shows after this basket.</summary>
    public string Celebration(PlayerView one) => joys[one];

    /// <summary>
    /// A scorer shows his clips in turn, starting with two that he keeps for his own baskets; for a teammate's he shows the later ones.
    /// No two players show the same clip at once.
    /// </summary>
    void ChooseJoys()
    {
        joys.Clear();
        joys[Star] = Star.GoalClips() is { Length: > 0 } own ? own[turns.GetValueOrDefault(Star) % own.Length] : anybodys[0];
        foreach (var friend in friends)
        {
            var later = friend.GoalClips().Skip(2);
            joys[friend] = (Baskets % 2 == 0 ? later : later.Reverse()).Concat(anybodys).First(clip => !joys.ContainsValue(clip));
        }
    }

    public static string Sorrow(PlayerView one) => sorrows[one.player.m_id % sorrows.Length];

    /// <summary>In the wide shot each player reacts in his own way as soon as he has landed.</summary>
    public void React(float deltaTime)
    {
        time += deltaTime;
        for (var i = calm.Count - 1; i >= 0; i--)
            if (time >= REACTION_TIME * (calm[i].player.index + 1) && IsFree(calm[i]) && (!calm[i].player.m_bWithBall || HasWon(calm[i])))
            {
                React(calm[i]);
                calm.RemoveAt(i);
            }
    }

    /// <summary>His move is over, and he stands on his feet.</summary>
    public static bool IsFree(PlayerView one) => one.player.m_bOnGround
        && one.player.CurState() is PlayerState.State.eStand or PlayerState.State.eRun or PlayerState.State.eHold or PlayerState.State.eNone;

    bool HasWon(PlayerView one) => IsEnd && one.player.m_team == Star.player.m_team;

    void React(PlayerView one)
    {
        var errand = one.OnErrand();
        if (one == Star || one.player.m_bWithBall)
        {
            one.Mood.Rejoice();
            errand.Pose = one.player.m_bWithBall ? "standWithBallLR" : Celebration(one);
            errand.Face(TowardsCamera);
        }
        else if (friends.Contains(one))
        {
            one.Mood.Rejoice();
            one.animView?.Gesture(isQuick ? QuickJoy.Clips[(Baskets + one.player.index + 1) % QuickJoy.Clips.Length] : Celebration(one));
            if (IsEnd)
            {
                var beside = SHOULDERS * SideOf(one) * RightInPicture;
                errand.Go(() => Place(Star) + beside, Errand.JOG);
                errand.Pose = Celebration(one);
                errand.Face(TowardsCamera);
                return;
            }
            errand.Go(() => Place(Star) + Move.Towards(Vector3.Zero, errand.Place - Place(Star), 1.2f), isQuick ? Errand.HURRY : Errand.JOG);
            errand.Face(Place(Star) - errand.Place);
        }
        else if (one == Fetcher && view.ballView is { gameObject: { } ball })
            errand.Go(() => ball.Position with { Y = 0 }, Errand.JOG);
        else
            TurnAway(one, errand);
    }

    public static Vector3 TowardsCamera => Camera.Main is { } camera ? Vector3.Normalize(-camera.Object.Forward with { Y = 0 }) : -Vector3.UnitZ;

    static Vector3 RightInPicture => Vector3.Cross(TowardsCamera, Vector3.UnitY);

    /// <summary>The player's side of the scorer, who stands between two friends: 1 is right in the picture, -1 left.</summary>
    int SideOf(PlayerView one)
    {
        var other = friends.Contains(one) ? friends.Find(friend => friend != one) ?? Star : Star;
        return Vector3.Dot(Place(one) - Place(other), RightInPicture) < 0 ? -1 : 1;
    }

    void TurnAway(PlayerView one, Errand errand)
    {
        if (one == beaten && isQuick && !IsEnd)
            errand.Begin(DISMAYS[Baskets % DISMAYS.Length], DISMAY_TIME, TowardsCamera);
        else
            one.animView?.Gesture(Sorrow(one));
        if (setOff != null)
        {
            setOff(one);
            return;
        }
        if (IsEnd)
            errand.Pose = Sorrow(one);
        // At the end nobody comes between the winners and the camera.
        var away = IsEnd ? SideOf(one) * RightInPicture : Move.Towards(Vector3.Zero, errand.Place - Place(Star), 1) - Vector3.UnitZ;
        errand.Go(errand.Place + 3 * away, Errand.STROLL);
    }
}
