namespace Courtlark.Content.Shots;

/// <summary>What a flight shows. The order is that of the files.</summary>
enum Outcome
{
    Clean,
    /// <summary>Hits the inside of the rim once and drops.</summary>
    OffTheRimAndIn,
    BouncesIn,
    RollsIn,
    HighMiss,
    MiddleMiss,
    LowMiss,
}

/// <summary>The kinds of shots that flights are recorded for, numbered as in the files.</summary>
enum ShotKind
{
    Shoot = 0,
    Layup = 1,
}

/// <summary>A recorded flight: from the hand to the last touch of the rim, or into the net. Then the ball falls freely.</summary>
sealed record Flight(ShotKind Kind, Outcome Outcome, IReadOnlyList<Piece> Pieces, Vec EndVelocity)
{
    public bool Made => Outcome < Outcome.HighMiss;
    public Vec Start => Pieces[0].At(0);
    public Vec End => Pieces[^1].At(Pieces[^1].Time);
    public double Time => Pieces.Sum(piece => piece.Time);
    public double Top => Pieces.OfType<Arc>().Max(arc => arc.Top);
}
