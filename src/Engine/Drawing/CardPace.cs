namespace Courtlark.Engine;

/// <summary>
/// Chooses the level of detail for a graphics card. Its spare time can't be measured, because it waits for the display:
/// now and then a finer level is tried, and ever more rarely where that fails.
/// </summary>
sealed class CardPace(int levels)
{
    /// <summary>Multiples of the wanted frame time above which the level drops by one, and by two.</summary>
    const float LATE = 1.2f, VERY_LATE = LATE * 1.5f;

    /// <summary>If the coarsest level does not shorten frames to this part, something else takes the time.</summary>
    const float WORTHWHILE = 0.85f;

    /// <summary>Seconds of a smooth pace before a finer level is tried: at first, and at most after failed tries.</summary>
    const float SHORTEST_REST = 15, LONGEST_REST = 600;

    float rest = SHORTEST_REST, smooth, lateFrame;
    int lateFrom;
    bool isTrial, isFutile;

    public int Level { get; private set; } = levels - 1;

    /// <param name="frame">Average seconds of the last frames.</param>
    /// <param name="seconds">Total seconds of these frames.</param>
    /// <param name="wanted">Seconds of a frame that keeps up with the display.</param>
    public void Follow(float frame, float seconds, float wanted)
    {
        smooth += seconds;
        if (frame > wanted * LATE && !isFutile)
            Coarsen(frame, frame > wanted * VERY_LATE ? 2 : 1);
        else
        {
            lateFrame = 0;
            if (smooth >= rest)
                Refine();
        }
    }

    void Coarsen(float frame, int steps)
    {
        smooth = 0;
        // Loading may slow down one measurement, so only the second in a row counts.
        if (lateFrame == 0)
        {
            (lateFrame, lateFrom) = (frame, Level);
            return;
        }
        if (isTrial)
        {
            rest = MathF.Min(rest * 2, LONGEST_REST);
            steps = 1;
        }
        isTrial = false;
        if (Level == lateFrom)
            lateFrame = MathF.Min(lateFrame, frame);
        if (Level > 0)
            Level = Math.Max(Level - steps, 0);
        else if (frame > lateFrame * WORTHWHILE)
            (Level, isFutile, rest) = (lateFrom, true, LONGEST_REST);
    }

    void Refine()
    {
        smooth = 0;
        isFutile = false;
        if (isTrial)
            rest = SHORTEST_REST;
        isTrial = Level < levels - 1;
        if (isTrial)
            Level++;
    }
}
