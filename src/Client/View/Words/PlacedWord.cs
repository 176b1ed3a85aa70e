namespace Courtlark.Client;

/// <summary>A word over the court that looks for a place of its own. All its places are in units from the middle of the picture.</summary>
/// <param name="place">What it is about, on the court.</param>
/// <param name="wish">Preferred offset from there.</param>
abstract class PlacedWord(SceneObject text, Vector2 size, Func<Vector3> place, Vector2 wish)
{
    /// <summary>Highest cost at which a word may stay, and the cost of each unit from its preferred place.</summary>
    protected const float BEARABLE = 1.2f, DISTANCE = 0.006f;

    /// <summary>Directions and steps of the search for a free place, and units between steps.</summary>
    const int WAYS = 16, STEPS = 10;
    const float STEP = 24;

    /// <summary>Margin around a new place, so that it stays free while players move.</summary>
    protected static readonly Vector2 air = new(48, 20);

    public SceneObject Text => text;
    public Vector2 Size => size;
    protected Vector2 Wish => wish;

    /// <returns>Its middle.</returns>
    public abstract Vector2 Arrange(MatchPicture picture, float seconds);

    protected Vector2 Subject(MatchPicture picture) => picture.Find(place());

    protected bool IsInTheWay(MatchPicture picture, Vector2 middle) => picture.Cost(middle, size) > BEARABLE;

    /// <summary>The best middle around the preferred one.</summary>
    protected Vector2 Search(MatchPicture picture, Vector2 wished)
    {
        var best = MatchPicture.Inside(wished, size);
        var least = Judge(picture, best, wished);
        for (var step = 1; step <= STEPS; step++)
            for (var way = 0; way < WAYS; way++)
            {
                var (sin, cos) = MathF.SinCos(way * MathF.Tau / WAYS);
                // A word is wider than it is high, so the search takes it farther to the side than up or down.
                var aside = new Vector2(cos * (size.X / 2 + step * STEP), sin * (size.Y / 2 + step * STEP));
                var middle = MatchPicture.Inside(wished + aside, size);
                var cost = Judge(picture, middle, wished);
                if (cost < least)
                    (best, least) = (middle, cost);
            }
        return best;
    }

    protected virtual float Judge(MatchPicture picture, Vector2 middle, Vector2 wished) =>
        picture.Cost(middle, size + air) + DISTANCE * Vector2.Distance(middle, wished);
}

/// <summary>Says what has happened. It stays there when the camera or the player moves, and fades once it has been read and is in the way.</summary>
sealed class CalledWord(SceneObject text, Vector2 size, Func<Vector3> place, Vector2 wish, Action leave) : PlacedWord(text, size, place, wish)
{
    /// <summary>Seconds needed to read it.</summary>
    const float READING = 0.6f;

    /// <summary>Where it appeared, on the court.</summary>
    Vector3? stand;
    float seen;
    bool hasLeft;

    public override Vector2 Arrange(MatchPicture picture, float seconds)
    {
        if (stand is not { } there)
        {
            var free = Search(picture, Subject(picture) + Wish);
            stand = picture.AtBasket(free);
            return free;
        }
        var middle = MatchPicture.Inside(picture.Find(there), Size);
        seen += seconds;
        if (!hasLeft && seen > READING && IsInTheWay(picture, middle))
        {
            hasLeft = true;
            leave();
        }
        return middle;
    }
}

/// <summary>Belongs to a player's name: it goes with it, to the right or left of it or below, and fades as soon as it is in the way.</summary>
sealed class NameWord(SceneObject text, Vector2 size, Func<Vector3> name, Vector2 wish, Action leave) : PlacedWord(text, size, name, wish)
{
    Vector2? aside;
    bool hasLeft;

    public bool HasRoom(MatchPicture picture) => !IsInTheWay(picture, SearchBeside(picture, Subject(picture)));

    public override Vector2 Arrange(MatchPicture picture, float seconds)
    {
        var name = Subject(picture);
        if (aside is not { } offset)
        {
            var free = SearchBeside(picture, name);
            aside = free - name;
            return free;
        }
        var middle = MatchPicture.Inside(name + offset, Size);
        if (!hasLeft && IsInTheWay(picture, middle))
        {
            hasLeft = true;
            leave();
        }
        return middle;
    }

    Vector2 SearchBeside(MatchPicture picture, Vector2 name)
    {
        var (best, least) = (name, float.PositiveInfinity);
        foreach (var beside in (ReadOnlySpan<Vector2>)[new(Wish.X, 0), new(-Wish.X, 0), new(0, Wish.Y)])
        {
            var middle = MatchPicture.Inside(name + beside, Size);
            var cost = picture.Cost(middle, Size);
            if (cost < least)
                (best, least) = (middle, cost);
        }
        return best;
    }
}

/// <summary>Hangs over its speaker's head whenever there is room, and otherwise as near as possible. Where it would seem to be somebody else's, it hides.</summary>
sealed class SpeechBubble(SceneObject text, Vector2 size, Func<Vector3> speaker, Vector2 wish) : PlacedWord(text, size, speaker, wish)
{
    /// <summary>The part of the distance to its new place that it covers in a second.</summary>
    const float GLIDE = 12;

    /// <summary>Seconds: a hidden bubble that was visible for longer doesn't come back, or it would seem to be said twice.</summary>
    const float GLIMPSE = 0.2f;

    /// <summary>Highest cost of its preferred place at which it returns there.</summary>
    const float FREE = 0.2f;

    /// <summary>The cost of each unit from its speaker, and of a place where it seems to be somebody else's.</summary>
    const float FAR = 0.03f, MISTAKEN = 4;

    /// <summary>Out of the picture.</summary>
    static readonly Vector2 away = new(2000);

    /// <summary>Current and wanted offset from its speaker.</summary>
    Vector2 aside;
    Vector2? goal;
    float seen;
    bool isHidden;

    public override Vector2 Arrange(MatchPicture picture, float seconds)
    {
        var speaker = Subject(picture);
        var jumps = goal == null || isHidden;
        if (!isHidden || seen < GLIMPSE)
            Follow(picture, speaker);
        if (isHidden)
            return away;
        seen += seconds;
        aside = jumps ? goal!.Value : Vector2.Lerp(aside, goal!.Value, Math.Min(seconds * GLIDE, 1));
        return MatchPicture.Inside(speaker + aside, Size);
    }

    void Follow(MatchPicture picture, Vector2 speaker)
    {
        var wished = MatchPicture.Inside(speaker + Wish, Size);
        if (goal != null && picture.Cost(wished, Size + air) < FREE && !IsOthers(picture, wished, speaker))
            (goal, isHidden) = (wished - speaker, false);
        else if (goal is not { } offset || !Fits(picture, speaker + offset, speaker))
        {
            var best = Search(picture, speaker + Wish);
            (goal, isHidden) = (best - speaker, !Fits(picture, best, speaker));
        }
    }

    bool Fits(MatchPicture picture, Vector2 middle, Vector2 speaker) =>
        !IsInTheWay(picture, MatchPicture.Inside(middle, Size)) && !IsOthers(picture, middle, speaker);

    /// <summary>It is below its speaker's head, or nearer to another one.</summary>
    static bool IsOthers(MatchPicture picture, Vector2 middle, Vector2 speaker) => middle.Y < speaker.Y || picture.IsNearerToOthers(middle, speaker);

    protected override float Judge(MatchPicture picture, Vector2 middle, Vector2 wished)
    {
        var speaker = wished - Wish;
        var way = goal is { } offset ? Vector2.Distance(middle, speaker + offset) : 0;
        return picture.Cost(middle, Size + air) + (IsOthers(picture, middle, speaker) ? MISTAKEN : 0) + FAR * (Vector2.Distance(middle, wished) + way);
    }
}
