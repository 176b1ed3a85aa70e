namespace Courtlark.Client;

/// <summary>
/// Places words and speech bubbles over the court: inside the picture, near what they belong to, and clear of the ball, the ring, faces
/// and each other. A word stays where it appeared, and fades once it has been read and is in the way. A bubble moves aside instead.
/// </summary>
public sealed class WordRoom(MatchView view)
{
    sealed class Word
    {
        public required SceneObject Text;
        public required Func<Vector3> Place;
        public required Vector2 Size, Wish;
        public Action? Leave;
        public bool IsBubble => Leave == null;

        /// <summary>It belongs to a player's name, and stands to the right or left of it, or below.</summary>
        public bool IsBound;

        /// <summary>Where it appeared, at the depth of the basket: it stays there when the camera or its player moves.</summary>
        public Vector3? Stand;

        /// <summary>Current and wanted offset from its place, in units.</summary>
        public Vector2 Aside, Goal;
        public float Seen;
        public bool IsPlaced, HasLeft;

        /// <summary>The bubble is hidden, because everywhere near its speaker it would cover something or seem to be somebody else's.</summary>
        public bool IsAway;
    }

    /// <summary>Something that a word should not hide, and how bad it is to hide all of it.</summary>
    readonly record struct Sight(Vector2 Low, Vector2 High, float Weight);

    /// <summary>Units kept free at the edges of the picture, for the score and the key hints.</summary>
    const float SIDE = 44, TOP = 90, BOTTOM = 64;

    /// <summary>Seconds needed to read a word, and the part of the distance to its new place that it covers in a second.</summary>
    const float READING = 0.6f, GLIDE = 12;

    /// <summary>Seconds: a hidden bubble that was visible for longer doesn't come back, or it would seem to be said twice.</summary>
    const float GLIMPSE = 0.2f;

    /// <summary>Highest cost at which a word may stay, and the cost of each unit from its preferred place: a bubble has to be near its speaker.</summary>
    const float BEARABLE = 1.2f, DISTANCE = 0.006f, BUBBLE_DISTANCE = 0.03f;

    /// <summary>Seconds of look-ahead for a free ball.</summary>
    const float LEAD = 0.3f;

    /// <summary>Directions and steps of the search for a free place, and units between steps.</summary>
    const int WAYS = 16, STEPS = 10;
    const float STEP = 24;

    const float BALL = 6, RING = 6, WORD = 8, BOARD = 4, OWN_HEAD = 6, HOLDER = 4, HEAD = 3, ARM = 4, BODY = 5, NAME = 2;

    /// <summary>Out of the picture.</summary>
    static readonly Vector2 AWAY = new(2000);

    /// <summary>Cost of a place where the bubble seems to be somebody else's.</summary>
    const float MISTAKEN = 4;

    /// <summary>Margin around an arm, as a part of the body's height.</summary>
    const float SLEEVE = 0.1f;

    /// <summary>Margin around a word's new place in units, so that it stays free while players move.</summary>
    static readonly Vector2 air = new(48, 20);

    /// <summary>Highest cost of its preferred place at which a bubble returns there.</summary>
    const float FREE = 0.2f;

    /// <summary>Units from the lower right corner that the touch buttons take up.</summary>
    static readonly Vector2 buttons = new(250, 240);

    /// <summary>Where achievement cards appear before a play, in units from the middle of the picture.</summary>
    static readonly Vector2 cardLow = new(275, 180), cardHigh = new(625, 264);

    /// <summary>All heads in the picture, in units from its middle.</summary>
    readonly List<Vector2> heads = [];

    readonly List<Word> words = [];
    readonly Sight[] sights = new Sight[48];
    int count;

    /// <summary>Half of the picture, in units.</summary>
    static Vector2 Half => new Vector2((float)Device.Width / Device.Height, 1) * 360;

    /// <param name="place">What the word is about, on the court.</param>
    /// <param name="wish">Preferred offset from there, in units.</param>
    /// <param name="leave">Makes a word fade at once; bubbles have none.</param>
    public void Add(SceneObject text, Vector2 size, Func<Vector3> place, Vector2 wish, Action? leave = null)
    {
        words.RemoveAll(word => word.Text == text);
        words.Add(new() { Text = text, Size = size, Place = place, Wish = wish, Leave = leave });
        Arrange(0);
    }

    /// <summary>Right or left of a name, or below it.</summary>
    /// <param name="aside">Units from the name's middle.</param>
    /// <returns>Whether there is room.</returns>
    public bool AddBeside(SceneObject text, Vector2 size, Func<Vector3> name, Vector2 aside, Action leave)
    {
        words.RemoveAll(word => word.Text == text);
        Word word = new() { Text = text, Size = size, Place = name, Wish = aside, Leave = leave, IsBound = true };
        if (Camera.Main is not { } court)
            return false;
        LookAround(court);
        var place = Units(court, name());
        if (Cost(Search(word, place), size) > BEARABLE)
            return false;
        words.Add(word);
        Arrange(0);
        return true;
    }

    public void Arrange(float seconds)
    {
        words.RemoveAll(static word => word.Text == null || !word.Text.ActiveInScene);
        if (words.Count == 0 || Camera.Main is not { } court || UIManager.Instance?.m_uiCamera?.Object.Get<Camera>() is not { } screen)
            return;
        LookAround(court);
        foreach (var word in words)
        {
            var place = Units(court, word.Stand ?? word.Place());
            var wasAway = word.IsAway;
            if (!word.IsBubble)
                Settle(word, place);
            else if (!wasAway || word.Seen < GLIMPSE)
                Follow(word, place);
            word.Seen += word.IsAway ? 0 : seconds;
            word.Aside = word.IsPlaced && !wasAway ? Vector2.Lerp(word.Aside, word.Goal, Math.Min(seconds * GLIDE, 1)) : word.Goal;
            var middle = Inside(place + word.Aside, word.Size);
            if (word.IsAway)
                middle = AWAY;
            Note(middle - word.Size / 2, middle + word.Size / 2, WORD);
            var part = middle / Half / 2 + new Vector2(0.5f);
            if (!word.IsPlaced && !word.IsBound && !word.IsBubble)
            {
                word.Stand = court.ViewToWorld(new(part, court.WorldToView(view.Ring).Z));
                word.Aside = word.Goal = Vector2.Zero;
            }
            word.IsPlaced = true;
            word.Text.Position = screen.ViewToWorld(new(part, 1));
            word.Text.LocalPosition = new(MathF.Floor(word.Text.LocalPosition.X), MathF.Floor(word.Text.LocalPosition.Y), 2);
        }
    }

    /// <summary>A word is placed once, and fades when it gets in the way.</summary>
    void Settle(Word word, Vector2 place)
    {
        if (!word.IsPlaced)
            word.Goal = Search(word, place) - place;
        else if (!word.HasLeft && (word.IsBound || word.Seen > READING) && IsInTheWay(word, place))
        {
            word.HasLeft = true;
            word.Leave!();
        }
    }

    /// <summary>A bubble is over its speaker's head whenever there is room, and otherwise as near as possible.</summary>
    void Follow(Word word, Vector2 place)
    {
        var wished = Inside(place + word.Wish, word.Size);
        if (word.IsPlaced && Cost(wished, word.Size + air) < FREE && !IsOthers(wished, place))
            (word.Goal, word.IsAway) = (wished - place, false);
        else if (!word.IsPlaced || IsInTheWay(word, place) || IsOthers(place + word.Goal, place))
        {
            word.Goal = Search(word, place) - place;
            word.IsAway = IsInTheWay(word, place) || IsOthers(place + word.Goal, place);
        }
    }

    bool IsInTheWay(Word word, Vector2 place) => Cost(Inside(place + word.Goal, word.Size), word.Size) > BEARABLE;

    /// <summary>The nearest middle that keeps the whole word in the picture.</summary>
    static Vector2 Inside(Vector2 middle, Vector2 size)
    {
        var (low, high) = (size / 2 - Half + new Vector2(SIDE, BOTTOM), Half - size / 2 - new Vector2(SIDE, TOP));
        return Vector2.Clamp(middle, Vector2.Min(low, high), high);
    }

    Vector2 Search(Word word, Vector2 place)
    {
        if (word.IsBound)
            return SearchBeside(word, place);
        var best = Inside(place + word.Wish, word.Size);
        var least = Judge(best);
        for (var step = 1; step <= STEPS; step++)
            for (var way = 0; way < WAYS; way++)
            {
                var (sin, cos) = MathF.SinCos(way * MathF.Tau / WAYS);
                // A word is wider than it is high, so the search takes it farther to the side than up or down.
                var middle = Inside(place + word.Wish + new Vector2(cos * (word.Size.X / 2 + step * STEP), sin * (word.Size.Y / 2 + step * STEP)), word.Size);
                var cost = Judge(middle);
                if (cost < least)
                    (best, least) = (middle, cost);
            }
        return best;

        float Judge(Vector2 middle) => Cost(middle, word.Size + air) + (word.IsBubble && IsOthers(middle, place) ? MISTAKEN : 0)
            + (word.IsBubble ? BUBBLE_DISTANCE : DISTANCE) * (Vector2.Distance(middle, place + word.Wish) + (word.IsPlaced ? Vector2.Distance(middle, place + word.Goal) : 0));
    }

    /// <summary>The bubble is below its speaker's head, or nearer to another one.</summary>
    bool IsOthers(Vector2 bubble, Vector2 speaker)
    {
        if (bubble.Y < speaker.Y)
            return true;
        var distance = Vector2.DistanceSquared(bubble, speaker) - 1;
        foreach (var head in heads)
            if (Vector2.DistanceSquared(bubble, head) < distance)
                return true;
        return false;
    }

    Vector2 SearchBeside(Word word, Vector2 place)
    {
        var (best, least) = (place, float.PositiveInfinity);
        foreach (var aside in (ReadOnlySpan<Vector2>)[new(word.Wish.X, 0), new(-word.Wish.X, 0), new(0, word.Wish.Y)])
            if (Inside(place + aside, word.Size) is var middle && Cost(middle, word.Size) is var cost && cost < least)
                (best, least) = (middle, cost);
        return best;
    }

    float Cost(Vector2 middle, Vector2 size)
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

    void LookAround(Camera court)
    {
        count = 0;
        heads.Clear();
        if (view.match.IsInState(MatchState.State.eBegin))
            Note(cardLow, cardHigh, WORD);
        if (view.m_uiController is { ForFingers: true })
            Note(new(Half.X - buttons.X, -Half.Y), new(Half.X, buttons.Y - Half.Y), WORD);
        var ring = view.Ring;
        Note(court, ring - Vector3.UnitY * 0.5f, ring + Vector3.UnitY * 0.15f, 0.5f, RING);
        Note(court, ring, ring + Vector3.UnitY, 0.9f, BOARD);
        if (view.ballView is { gameObject: { } seen } flying)
        {
            NoteBall(seen.Position);
            if (flying.ball.m_owner == null && flying.PlaceIn(LEAD) is { } coming)
                NoteBall(coming);
        }
        foreach (var player in view.match.playerMgr.m_Players)
            if (view.GetPlayerView(player.index) is { gameObject.ActiveInScene: true, model.head: { } head } body)
            {
                heads.Add(Units(court, head.Position));
                var weight = player == view.mainRole ? OWN_HEAD : player.m_bWithBall ? HOLDER : HEAD;
                // The followed player has an arrow over his head.
                var top = head.Position + Vector3.UnitY * (player == view.mainRole ? 0.75f : 0.3f);
                Note(court, head.Position - Vector3.UnitY * 0.15f, top, player == view.mainRole ? 0.25f : 0.5f, weight);
                Note(court, body.Feet, head.Position, 0.18f, BODY);
                NoteArms(body, Units(court, head.Position));
                if (body.infoVisualizer is { goPlayerInfo.ActiveInScene: true, PlateEnds: var (low, high) })
                    Note(Units(court, low), Units(court, high), NAME);
            }

        void NoteArms(PlayerView body, Vector2 head)
        {
            var sleeve = new Vector2((head.Y - Units(court, body.Feet).Y) * SLEEVE);
            foreach (var palm in body.model!.palms)
                if (palm != null && Units(court, palm.Position) is var hand && hand.Y > head.Y)
                    Note(Vector2.Min(head, hand) - sleeve, Vector2.Max(head, hand) + sleeve, ARM);
        }

        void NoteBall(Vector3 place) => Note(court, place - Vector3.UnitY * 0.25f, place + Vector3.UnitY * 0.25f, 0.5f, BALL);
    }

    /// <param name="half">Half its width, as a part of its height.</param>
    void Note(Camera court, Vector3 foot, Vector3 top, float half, float weight)
    {
        var (low, high) = (Units(court, foot), Units(court, top));
        var side = new Vector2((high.Y - low.Y) * half, 0);
        Note(low - side, high + side, weight);
    }

    void Note(Vector2 low, Vector2 high, float weight)
    {
        if (count < sights.Length)
            sights[count++] = new(low, high, weight);
    }

    /// <summary>Where a point of the court is in the picture, in units from its middle.</summary>
    static Vector2 Units(Camera court, Vector3 place)
    {
        var part = court.WorldToView(place);
        return new Vector2(part.X - 0.5f, part.Y - 0.5f) * 2 * Half;
    }
}
