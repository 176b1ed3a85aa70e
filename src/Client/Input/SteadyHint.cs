namespace Courtlark.Client;

/// <summary>What the hint of a key names: the move that the match offers, but slowly enough to read it and to press the key.</summary>
public sealed class SteadyHint
{
    /// <summary>Seconds that a move has to be on offer until its hint appears.</summary>
    const float LASTING = 0.6f;

    /// <summary>Seconds that each name stays, unless the next one is urgent.</summary>
    const float READING = 1.3f;

    Command offered = Command.None;
    float offeredSince, namedSince;

    public Command Named { get; private set; } = Command.None;

    /// <param name="patience">Seconds that a key keeps its name while it has nothing to do.</param>
    /// <param name="isUrgent">The ball has just changed hands, or the move can't wait.</param>
    public void Follow(Command command, float patience, bool isUrgent)
    {
        if (offered != command)
            (offered, offeredSince) = (command, Clock.Now);
        var isDue = offered == Command.None ? Clock.Now - offeredSince >= patience
            : isUrgent || Clock.Now - offeredSince >= LASTING && (Named == Command.None || Clock.Now - namedSince >= READING);
        if (isDue && Named != offered)
            (Named, namedSince) = (offered, Clock.Now);
    }
}
