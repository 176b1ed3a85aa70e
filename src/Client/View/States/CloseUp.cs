namespace Courtlark.Client;

/// <summary>What the players do during the scorer's close-up: a friend comes to him, and the others are busy behind them.</summary>
sealed class CloseUp
{
    enum Act { Greets, Runs, Stands, Crosses, Wins }

    /// <summary>Metres a second.</summary>
    const float RUN_BACK = 3;

    /// <summary>Metres that the match winner walks towards the camera: his close-up is longer than others.</summary>
    const float LAST_WAY = 1.4f;

    /// <summary>Metres between two players who slap hands, or who point to each other, and that a friend runs up to them.</summary>
    const float ARM_LENGTHS = 1.15f, POINTING = 1.7f, RUN_UP = 1.3f;

    /// <summary>The same for friends who come running to the match winner.</summary>
    const float FROM_AFAR = 2.6f;

    /// <summary>Metres that a friend who does neither stays behind the scorer, to leave him the foreground, and that the other friend does.</summary>
    const float STEP_BACK = 0.9f, FAR_BACK = 1.6f;

    /// <summary>Metres beside the scorer, in the picture, at which his raised arms cover nobody's face.</summary>
    const float CLEAR_OF_ARMS = 1.15f;

    /// <summary>Seconds until their hands meet.</summary>
    const float SLAP_TIME = 0.75f;

    /// <summary>Metres between players who run one behind the other, and from the middle of the picture to the first.</summary>
    const float IN_A_ROW = 1.45f, FIRST_IN_ROW = 0.9f;

    /// <summary>Metres from the ring to the rival who fetches the ball.</summary>
    const float BESIDE_NET = 1.8f;

    /// <summary>Metres from the middle to the benches, which the camera may not get behind.</summary>
    const float BENCHES = 8;

    /// <summary>Used in turn. Many have the scorer stand, which shows his own celebration best.</summary>
    static readonly (Act, GoalFraming)[] acts =
    [
        (Act.Stands, GoalFraming.Near),
        (Act.Runs, GoalFraming.Front),
        (Act.Stands, GoalFraming.Side),
        (Act.Crosses, GoalFraming.Front),
        (Act.Stands, GoalFraming.Front),
        (Act.Runs, GoalFraming.Low),
        (Act.Greets, GoalFraming.Pair),
    ];

    readonly Company company;
    readonly Act act;
    readonly GoalShot shot;
    PlayerView? greeter;
    Greeting? greeting;
    float time;

    /// <param name="length">Seconds until the camera cuts away.</param>
    /// <param name="isDecisive">The basket wins the match, or may well do so: the whole team comes running.</param>
    public CloseUp(Company company, Vector3 ring, float length, bool isDecisive)
    {
        this.company = company;
        (act, var framing) = isDecisive ? (Act.Wins, GoalFraming.Last) : acts[company.CloseUps % acts.Length];
        shot = new(Company.Place(company.Star), ring, framing);
        foreach (var instead in (ReadOnlySpan<Act>)[Act.Runs, Act.Stands])
            if (act is Act.Crosses or Act.Runs && MathF.Abs(EyeAt(length).X) > BENCHES)
                act = instead;
    }

    /// <summary>The camera's velocity in metres a second: a little slower than a scorer who walks, and towards one who stands.</summary>
    Vector3 Drift => act switch { Act.Stands => -0.4f, Act.Runs or Act.Crosses => RUN_BACK - 0.4f, Act.Wins => 0.6f, _ => 1.1f } * Way;

    /// <summary>The scorer's direction: towards the camera or past it, but not so far aside that his face is hidden.</summary>
    Vector3 Way => act == Act.Crosses ? Vector3.Normalize(shot.FriendSide - 0.6f * shot.Ahead) : -shot.Ahead;

    /// <summary>The camera's direction.</summary>
    public Vector3 Forward => shot.Forward;

    public Vector3 EyeAt(float time) => shot.Eye + time * Drift;

    public void Begin()
    {
        var celebration = company.Celebration(company.Star);
        var own = company.Star.OnErrand();
        own.IsPosed = own.IsSeenNear = true;
        own.Walk = Errand.ProudWalks[company.CloseUps / acts.Length % Errand.ProudWalks.Length];
        var pace = act switch { Act.Stands => 0, Act.Runs or Act.Crosses => RUN_BACK, _ => Errand.STROLL };
        var start = shot.Scorer + (act == Act.Crosses ? FIRST_IN_ROW : 0) * Way;
        own.Put(start, Way, pace);
        own.Go(start + (act == Act.Wins ? LAST_WAY : 6) * Way, pace);
        company.Star.Mood.Rejoice();
        if (act == Act.Stands)
            own.Pose = celebration;
        else
            company.Star.animView?.Gesture(act == Act.Crosses ? shot.IsFriendRight ? "cheerL" : "cheerR" : celebration, 0.7f);
        SendFriends(own);
        SendRivals();
    }

    void SendFriends(Errand own)
    {
        if (act == Act.Crosses)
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
            RunUp(greeter, act != Act.Greets ? shot.Beside(CLEAR_OF_ARMS, STEP_BACK) : shot.Beside(company.Passer != null ? POINTING : ARM_LENGTHS, 0), shot.FriendSide);
        foreach (var other in waiting)
            if (act == Act.Wins)
                RunUp(other, shot.Beside(-CLEAR_OF_ARMS, STEP_BACK), -shot.FriendSide);
            else if (act == Act.Runs)
                Show(other, shot.Scorer + shot.Ahead - 1.9f * shot.FriendSide, Way, Errand.JOG).Go(() => own.Place + 0.5f * shot.Ahead - 1.5f * shot.FriendSide, Errand.JOG);
            else
                Show(other, shot.Beside(-CLEAR_OF_ARMS, 2 * FAR_BACK), -shot.Ahead, Errand.JOG).Go(shot.Beside(-CLEAR_OF_ARMS, FAR_BACK), Errand.STROLL);

        // The place is beside where the scorer starts, and moves with him.
        void RunUp(PlayerView friend, Vector3 place, Vector3 side)
        {
            var beside = place - shot.Scorer;
            var errand = Show(friend, place + (act == Act.Wins ? FROM_AFAR : RUN_UP) * (side + shot.Ahead), -side - shot.Ahead, Errand.JOG);
            errand.Go(() => own.Place + beside, Errand.HURRY);
            errand.Face(Way);
        }
    }

    void SendRivals()
    {
        var waiting = company.Rivals.ToList();
        // Neither before nor behind the friend on that side.
        var besideNet = shot.Ring + shot.Ahead - BESIDE_NET * shot.FriendSide;
        if (company.Fetcher is { } fetcher && waiting.Remove(fetcher))
            Show(fetcher, besideNet - shot.FriendSide, shot.FriendSide, Errand.JOG).Go(besideNet, Errand.JOG);
        foreach (var (across, behind) in ((float, float)[])[(0.9f, 2.2f), (-0.95f, 2.4f), (0.5f, 3.2f)])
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
            errand.Pose = act == Act.Greets ? null : company.Celebration(one);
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
        if (greeter == null || act != Act.Greets || time < SLAP_TIME - Greeting.MEETING)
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
