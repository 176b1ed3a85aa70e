namespace Courtlark.Client;

/// <summary>What the players do during the scorer's close-up: a friend comes to him, and the others are busy behind them.</summary>
sealed class CloseUp
{
    enum Manner { Greets, Runs, Stands, Crosses, Wins }

    /// <summary>Metres a second.</summary>
    const float RUN_BACK = 3;

    /// <summary>Metres that the match winner walks towards the camera: his close-up is longer than others.</summary>
    const float LAST_WAY = 1.4f;

    /// <summary>Metres between two players who slap hands, or who point to each other, and that a friend runs up to them.</summary>
    const float ARM_LENGTHS = 1.15f, POINTING = 1.7f, RUN_UP = 1.3f;

    /// <summary>Metres that a friend who does neither stays behind the scorer, to leave him the foreground.</summary>
    const float STEP_BACK = 0.8f;

    /// <summary>Seconds until their hands meet.</summary>
    const float SLAP_TIME = 0.75f;

    /// <summary>Metres between players who run one behind the other, and from the middle of the picture to the first.</summary>
    const float IN_A_ROW = 1.25f, FIRST_IN_ROW = 0.9f;

    /// <summary>Metres from the middle to the benches, which the camera may not get behind.</summary>
    const float BENCHES = 8;

    /// <summary>Used in turn. Many have the scorer stand, which shows his own celebration best.</summary>
    static readonly (Manner, GoalFraming)[] manners =
    [
        (Manner.Stands, GoalFraming.Near),
        (Manner.Runs, GoalFraming.Front),
        (Manner.Stands, GoalFraming.Side),
        (Manner.Crosses, GoalFraming.Front),
        (Manner.Stands, GoalFraming.Front),
        (Manner.Runs, GoalFraming.Low),
        (Manner.Greets, GoalFraming.Side),
    ];

    readonly Company company;
    readonly Manner manner;
    readonly GoalShot shot;
    PlayerView? greeter;
    Greeting? greeting;
    float time;

    /// <param name="length">Seconds until the camera cuts away.</param>
    public CloseUp(Company company, Vector3 ring, float length)
    {
        this.company = company;
        (manner, var framing) = company.IsEnd ? (Manner.Wins, GoalFraming.Last) : manners[company.CloseUps % manners.Length];
        shot = new(Company.Place(company.Star), ring, framing);
        foreach (var instead in (ReadOnlySpan<Manner>)[Manner.Runs, Manner.Stands])
            if (manner is Manner.Crosses or Manner.Runs && MathF.Abs(EyeAt(length).X) > BENCHES)
                manner = instead;
    }

    /// <summary>The camera's velocity in metres a second: a little slower than a scorer who walks, and towards one who stands.</summary>
    Vector3 Drift => manner switch { Manner.Stands => -0.4f, Manner.Runs or Manner.Crosses => RUN_BACK - 0.4f, Manner.Wins => 0.6f, _ => 1.1f } * Way;

    /// <summary>The scorer's direction: towards the camera or past it, but not so far aside that his face is hidden.</summary>
    Vector3 Way => manner == Manner.Crosses ? Vector3.Normalize(shot.FriendSide - 0.6f * shot.Ahead) : -shot.Ahead;

    /// <summary>The camera's direction.</summary>
    public Vector3 Forward => shot.Forward;

    public Vector3 EyeAt(float time) => shot.Eye + time * Drift;

    public void Begin()
    {
        var celebration = company.Celebration(company.Star);
        var own = company.Star.OnErrand();
        own.IsPosed = own.IsSeenNear = true;
        own.Walk = Errand.ProudWalks[company.CloseUps / manners.Length % Errand.ProudWalks.Length];
        var pace = manner switch { Manner.Stands => 0, Manner.Runs or Manner.Crosses => RUN_BACK, _ => Errand.STROLL };
        var start = shot.Scorer + (manner == Manner.Crosses ? FIRST_IN_ROW : 0) * Way;
        own.Put(start, Way, pace);
        own.Go(start + (manner == Manner.Wins ? LAST_WAY : 6) * Way, pace);
        company.Star.Mood.Rejoice();
        if (manner == Manner.Stands)
            own.Pose = celebration;
        else
            company.Star.animView?.Gesture(manner == Manner.Crosses ? shot.IsFriendRight ? "cheerL" : "cheerR" : celebration, 0.7f);
        SendFriends(own);
        SendRivals();
    }

    void SendFriends(Errand own)
    {
        if (manner == Manner.Crosses)
        {
            for (var i = 0; i < company.Friends.Count; i++)
            {
                var behind = IN_A_ROW * (i + 1) * -Way;
                Show(company.Friends[i], own.Place + behind, Way, RUN_BACK).Go(() => own.Place + behind, Errand.JOG);
            }
            return;
        }
        var waiting = company.Friends.ToList();
        if (company.Passer is { } passer)
            waiting.Remove(passer);
        greeter = company.Passer ?? Take(waiting, shot.Scorer);
        if (greeter != null)
        {
            var beside = manner != Manner.Greets ? ARM_LENGTHS * shot.FriendSide + STEP_BACK * shot.Ahead
                : (company.Passer != null ? POINTING : ARM_LENGTHS) * shot.FriendSide;
            var errand = Show(greeter, shot.Scorer + beside + RUN_UP * (shot.FriendSide + shot.Ahead), Way, Errand.JOG);
            errand.Go(() => own.Place + beside, Errand.HURRY);
            errand.Face(Way);
        }
        foreach (var other in waiting)
            if (manner is Manner.Runs or Manner.Wins)
                Show(other, shot.Scorer + shot.Ahead - 1.6f * shot.FriendSide, Way, Errand.JOG).Go(() => own.Place + 0.5f * shot.Ahead - 1.2f * shot.FriendSide, Errand.JOG);
            else
                Show(other, shot.At(0.3f, 4), -shot.Ahead, Errand.JOG).Go(shot.At(0.32f, 1.6f), Errand.STROLL);
    }

    void SendRivals()
    {
        var waiting = company.Rivals.ToList();
        // Out of the camera's way.
        var belowNet = shot.Ring + (manner == Manner.Crosses ? 1 : -0.6f) * Vector3.UnitZ;
        if (company.Fetcher is { } fetcher && waiting.Remove(fetcher))
            Show(fetcher, belowNet - shot.FriendSide, shot.FriendSide, Errand.JOG).Go(belowNet, Errand.JOG);
        foreach (var (across, behind) in ((float, float)[])[(0.75f, 1.6f), (-0.95f, 2.4f), (0.5f, 3.2f)])
        {
            var place = shot.At(across, behind);
            if (Take(waiting, place) is { } other)
                Show(other, place, -shot.Ahead, Errand.STROLL).Go(shot.At(across + 9 * MathF.Sign(across), behind), Errand.STROLL);
        }
    }

    static PlayerView? Take(List<PlayerView> waiting, Vector3 place)
    {
        var nearest = waiting.MinBy(one => Vector3.Distance(Company.Place(one), place));
        if (nearest != null)
            waiting.Remove(nearest);
        return nearest;
    }

    Errand Show(PlayerView one, Vector3 place, Vector3 way, float pace)
    {
        var errand = one.OnErrand();
        var isFriend = company.Friends.Contains(one);
        if (isFriend)
        {
            one.Mood.Rejoice();
            errand.Pose = manner == Manner.Greets ? null : company.Celebration(one);
        }
        one.animView?.Gesture(isFriend ? company.Celebration(one) : one == company.Fetcher ? null : Company.Sorrow(one));
        errand.IsPosed = true;
        errand.Put(place, way, pace);
        return errand;
    }

    /// <summary>The scorer points to his passer; without one he slaps hands with a friend, high or low depending on the character.</summary>
    public void Update(float deltaTime)
    {
        time += deltaTime;
        if (greeter == null || manner != Manner.Greets || time < SLAP_TIME - Greeting.MEETING)
            return;
        if (greeting == null)
        {
            greeting = new(company.Star, greeter, shot.IsFriendRight,
                company.Passer != null ? Greeting.Kind.Point : company.Star.player.m_id % 2 == 0 ? Greeting.Kind.Low : Greeting.Kind.Slap);
            greeting.Begin();
        }
        greeting.Update(deltaTime);
    }
}
