namespace Courtlark.Client;

/// <summary>The players' way back to their places for the next play.</summary>
/// <param name="isCut">After a close-up the players are already on their way.</param>
sealed class WayBack(MatchView view, Company company, bool isCut)
{
    /// <summary>Metres that players still have to go when the court is shown again after a close-up.</summary>
    const float ON_THE_WAY = 4.5f;

    /// <summary>Metres a second, slow enough that they arrive during the countdown and don't have to stand and wait.</summary>
    const float PACE = 2;

    /// <summary>Metres a second without a close-up, and how much faster each next player is.</summary>
    const float TROT = 2.7f, LATER = 0.3f;

    /// <summary>Where players seem to come from: metres in front of the ring, metres to the side for the first two, and for others a share of their lateral offset.</summary>
    const float IN_FRONT = 2, BESIDE = 0.9f, SPREAD = 0.4f;

    /// <summary>Metres along the floor within which a player picks up the ball, and the height below which it is out of the net.</summary>
    const float WITHIN_REACH = 0.7f, CHEST_HEIGHT = 1.4f;

    Team Attackers => view.match.EnableSwitchRole() ? company.Star.player.rivalTeam : company.Star.player.m_team;

    /// <returns>Whether the court is now shown as it will be when the next play begins: the followed player begins it, or guards the one who does.</returns>
    public bool Begin()
    {
        SendToPlaces();
        if (isCut)
            BeginOnTheWay();
        if (view.mainRole is not { } role)
            return false;
        var places = GameSystem.Instance.MatchPointsConfig.BeginPos;
        var next = PlaceIn(role.m_team == Attackers ? places.offenses_transform : places.defenses_transform, 0);
        view.m_cam?.WaitFor(next ?? Company.Place(view.GetPlayerView(role.index)!), isCut, aside: view.CountsIn);
        var holder = company.NextHolder;
        return new[] { holder, holder?.m_defenseTarget }.Any(one => one != null && one.m_roleInfo.acc_id == role.m_roleInfo.acc_id);
    }

    static Vector3? PlaceIn(List<IM.Transform> places, int slot) => places.ElementAtOrDefault(slot) is { } place ? IM.Utils.Convert(place.position) : null;

    /// <summary>Sends one player ahead of the others without interrupting his gesture.</summary>
    public void SetOff(PlayerView one) => GivePlaces((other, place) =>
    {
        if (other == one)
            one.OnErrand().Go(place, PaceOf(one));
    });

    void SendToPlaces()
    {
        GivePlaces(SendTo);
        // In a lesson some have no place in the next play. The camera would follow them on their way out of the close-up.
        foreach (var player in view.match.playerMgr.m_Players)
            if (view.GetPlayerView(player.index) is { IsPosed: true } left)
                left.EndErrand();
    }

    /// <summary>Gives the places where the match will put the players, so that nobody has to cross the court then. A copy of its random state gives the same draw.</summary>
    void GivePlaces(Action<PlayerView, Vector3> give) => view.match.GivePlaces(Attackers, company.NextHolder, new(view.match.m_random._curState), (player, place) =>
    {
        if (view.GetPlayerView(player.index) is { } one)
            give(one, IM.Utils.Convert(place));
    });

    float PaceOf(PlayerView one) => isCut ? PACE : TROT + LATER * (one.player.index % 3);

    /// <summary>All come from the ring, each on his own line, and some later than others.</summary>
    void SendTo(PlayerView one, Vector3 to)
    {
        var errand = one.OnErrand();
        if (!isCut && one == company.Fetcher && !errand.HasBall)
            return;
        // Short celebrations go on while the players run.
        if (isCut ? one != company.Star : company.Rivals.Contains(one))
            one.animView?.Gesture(null);
        errand.IsPosed = false;
        errand.Slap = null;
        errand.Pose = null;
        if (isCut)
        {
            var from = to + ON_THE_WAY * (1 - 0.12f * (one.player.index % 3)) * Vector3.Normalize(Origin(one.player, to) - to);
            errand.Put(from, to - from, PACE);
        }
        errand.Go(to, PaceOf(one));
    }

    Vector3 Origin(Player player, Vector3 to)
    {
        var lane = player == company.NextHolder ? -BESIDE : player == company.NextHolder?.m_defenseTarget ? BESIDE : SPREAD * to.X;
        return view.Ring with { Y = 0 } + new Vector3(lane, 0, -IN_FRONT);
    }

    /// <summary>Whoever begins the next play picks up the ball on his way.</summary>
    public void Update()
    {
        if (company.Fetcher is { IsOnErrand: true } fetcher && fetcher.OnErrand() is { HasBall: false } errand && view.ballView is { gameObject: { } ball }
            && ball.Position.Y < CHEST_HEIGHT && Vector3.Distance(errand.Place, ball.Position with { Y = 0 }) < WITHIN_REACH)
        {
            TakeBall();
            SetOff(fetcher);
        }
    }

    /// <summary>In the first frame after the cut the players are already running, and the ball has been picked up.</summary>
    void BeginOnTheWay()
    {
        TakeBall();
        foreach (var player in view.match.playerMgr.m_Players)
            if (view.GetPlayerView(player.index) is { IsOnErrand: true } one)
                one.OnErrand().Update(0);
    }

    void TakeBall()
    {
        if (company.Fetcher is not { } fetcher)
            return;
        fetcher.OnErrand().HasBall = true;
        view.ballView?.GiveTo(fetcher);
    }
}
