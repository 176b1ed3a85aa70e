namespace Courtlark.Client;

/// <summary>What the hint of a key names: the move that the match offers, but slowly enough to read it and to press the key.</summary>
public sealed class SteadyHint
{
    /// <summary>Seconds that a move has to be on offer until its hint appears, and until it takes the place of another name.</summary>
    const float APPEARING = 0.4f, CHANGING = 0.2f;

    /// <summary>Seconds that each name stays.</summary>
    const float READING = 0.6f;

    Command offered = Command.None;
    float offeredSince, namedSince;

    public Command Named { get; private set; } = Command.None;

    /// <param name="patience">Seconds that a key keeps its name while it has nothing to do.</param>
    public void Follow(Command command, float patience)
    {
        if (offered != command)
            (offered, offeredSince) = (command, Clock.Now);
        var isDue = offered == Command.None ? Clock.Now - offeredSince >= patience
            : Named == Command.None ? Clock.Now - offeredSince >= APPEARING
            : Clock.Now - offeredSince >= CHANGING && Clock.Now - namedSince >= READING;
        if (isDue && Named != offered)
            (Named, namedSince) = (offered, Clock.Now);
    }
}
