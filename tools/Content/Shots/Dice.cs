namespace Courtlark.Content.Shots;

/// <summary>Draws that are the same on every machine and with every version of the runtime.</summary>
sealed class Dice(ulong seed)
{
    ulong state = seed;

    public double Next()
    {
        state += 0x9E3779B97F4A7C15;
        var z = state;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return ((z ^ (z >> 31)) >> 11) / (double)(1UL << 53);
    }

    public double Between(double min, double max) => min + (max - min) * Next();
}
