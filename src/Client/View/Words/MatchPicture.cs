namespace Courtlark.Client;

/// <summary>What the match camera sees, in units from the middle of the picture, and how bad it is to hide it.</summary>
sealed class MatchPicture(MatchView view)
{
    readonly record struct Sight(Vector2 Low, Vector2 High, float Weight);

    /// <summary>Units kept free at the edges of the picture, for the score and the key hints.</summary>
    const float SIDE = 44, TOP = 90, BOTTOM = 64;

    /// <summary>Cost of hiding all of it.</summary>
    const float BALL = 6, RING = 6, WORD = 8, BOARD = 4, OWN_HEAD = 6, HOLDER = 4, HEAD = 3, ARM = 4, BODY = 5, NAME = 2, BANNER = 1;

    /// <summary>Half the height of an advertising banner in metres.</summary>
    const float BANNER_HALF = 0.4f;

    /// <summary>Seconds of look-ahead for a free ball.</summary>
    const float LEAD = 0.3f;

    /// <summary>Margin around an arm, as a part of the body's height.</summary>
    const float SLEEVE = 0.1f;

    /// <summary>Units from the lower right corner that the touch buttons take up.</summary>
    static readonly Vector2 buttons = new(250, 240);

    /// <summary>Where achievement cards appear before a play.</summary>
    static readonly Vector2 cardLow = new(275, 180), cardHigh = new(625, 264);

    readonly Sight[] sights = new Sight[64];
    readonly List<Vector2> heads = [];

    /// <summary>The advertising on the fence: a word that lies on it looks like a part of it.</summary>
    SceneObject[]? banners;
    Camera court = null!;
    int count;

    static Vector2 Half => new Vector2((float)Device.Width / Device.Height, 1) * 360;

    /// <summary>The place as a part of the picture's width and height, from its lower left corner.</summary>
    public static Vector2 PartOf(Vector2 place) => place / Half / 2 + new Vector2(0.5f);

    /// <summary>The nearest middle that keeps a whole word in the picture.</summary>
    public static Vector2 Inside(Vector2 middle, Vector2 size)
    {
        var (low, high) = (size / 2 - Half + new Vector2(SIDE, BOTTOM), Half - size / 2 - new Vector2(SIDE, TOP));
        return Vector2.Clamp(middle, Vector2.Min(low, high), high);
    }

    public Vector2 Find(Vector3 place)
    {
        var part = court.WorldToView(place);
        return new Vector2(part.X - 0.5f, part.Y - 0.5f) * 2 * Half;
    }

    /// <summary>The point of the court that is seen there, as far from the camera as the basket.</summary>
    public Vector3 AtBasket(Vector2 place) => court.ViewToWorld(new(PartOf(place), court.WorldToView(view.Ring).Z));

    public float Cost(Vector2 middle, Vector2 size)
    {
        var sum = 0f;
        for (var i = 0; i < count; i++)
        {
            var (low, high, weight) = sights[i];
            var shared = Vector2.Min(high, middle + size / 2) - Vector2.Max(low, middle - size / 2);
            if (shared is { X: > 0, Y: > 0 })
                sum += weight * shared.X * shared.Y / Math.Min((high.X - low.X) * (high.Y - low.Y), size.X * size.Y);
        }
        return sum;
    }

    public bool IsNearerToOthers(Vector2 place, Vector2 head)
    {
        var distance = Vector2.DistanceSquared(place, head) - 1;
        foreach (var other in heads)
            if (Vector2.DistanceSquared(place, other) < distance)
                return true;
        return false;
    }

    /// <returns>Whether there is a camera.</returns>
    public bool Look()
    {
        if (Camera.Main is not { } camera)
            return false;
        (court, count) = (camera, 0);
        heads.Clear();
        AddDisplays();
        AddBanners();
        Add(view.Ring - Vector3.UnitY * 0.5f, view.Ring + Vector3.UnitY * 0.15f, 0.5f, RING);
        Add(view.Ring, view.Ring + Vector3.UnitY, 0.9f, BOARD);
        AddBall();
        foreach (var player in view.match.playerMgr.m_Players)
            if (view.GetPlayerView(player.index) is { gameObject.ActiveInScene: true, model.head: { } head } body)
                AddPlayer(body, head.Position);
        return true;
    }

    void AddDisplays()
    {
        if (view.match.IsInState(MatchState.State.eBegin))
            Add(cardLow, cardHigh, WORD);
        if (view.m_uiController is { ForFingers: true })
            Add(new(Half.X - buttons.X, -Half.Y), new(Half.X, buttons.Y - Half.Y), WORD);
    }

    void AddBanners()
    {
        banners ??= SceneDynamicADLoadManager.Instance.GetADRoot() is { } root ? [.. root.Children] : [];
        foreach (var banner in banners)
            if (banner is { ActiveInScene: true, Position: var middle })
                Add(middle - Vector3.UnitY * BANNER_HALF, middle + Vector3.UnitY * BANNER_HALF, 1.5f, BANNER);
    }

    void AddBall()
    {
        if (view.ballView is not { gameObject: { } seen } flying)
            return;
        AddAround(seen.Position);
        if (flying.ball.m_owner == null && flying.PlaceIn(LEAD) is { } coming)
            AddAround(coming);

        void AddAround(Vector3 place) => Add(place - Vector3.UnitY * 0.25f, place + Vector3.UnitY * 0.25f, 0.5f, BALL);
    }

    void AddPlayer(PlayerView body, Vector3 head)
    {
        heads.Add(Find(head));
        // The followed player has an arrow over his head.
        var (above, half, weight) = body.player == view.mainRole ? (0.75f, 0.25f, OWN_HEAD) : (0.3f, 0.5f, body.player.m_bWithBall ? HOLDER : HEAD);
        Add(head - Vector3.UnitY * 0.15f, head + Vector3.UnitY * above, half, weight);
        Add(body.Feet, head, 0.18f, BODY);
        AddArms(body, Find(head));
        if (body.infoVisualizer is { goPlayerInfo.ActiveInScene: true, PlateEnds: var (low, high) })
            Add(Find(low), Find(high), NAME);
    }

    /// <summary>Those that he raises.</summary>
    void AddArms(PlayerView body, Vector2 head)
    {
        var sleeve = new Vector2((head.Y - Find(body.Feet).Y) * SLEEVE);
        foreach (var palm in body.model!.palms)
            if (palm != null && Find(palm.Position) is var hand && hand.Y > head.Y)
                Add(Vector2.Min(head, hand) - sleeve, Vector2.Max(head, hand) + sleeve, ARM);
    }

    public void AddWord(Vector2 middle, Vector2 size) => Add(middle - size / 2, middle + size / 2, WORD);

    /// <param name="half">Half its width, as a part of its height.</param>
    void Add(Vector3 foot, Vector3 top, float half, float weight)
    {
        var (low, high) = (Find(foot), Find(top));
        var side = new Vector2((high.Y - low.Y) * half, 0);
        Add(low - side, high + side, weight);
    }

    void Add(Vector2 low, Vector2 high, float weight)
    {
        if (count < sights.Length)
            sights[count++] = new(low, high, weight);
    }
}
