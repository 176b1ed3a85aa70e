namespace IM;

/// <summary>
/// Cosine, arcsine and arctangent for raw angles and ratios (1024 = 1). The entries come from whole-number series,
/// so that they are the same on every machine.
/// </summary>
public static class TriTable
{
    /// <summary>floor(1024 cos(r / 1024)) for r from 0 to just below pi.</summary>
    public static readonly int[] cosTable = BuildCos();

    /// <summary>floor(1024 arcsin(x / 1024)) for x from 0 to 1024.</summary>
    public static readonly int[] asinTable = BuildAsin();

    /// <summary>round(1024 arctan(x / 1024)) for x from 0 to 1024.</summary>
    public static readonly int[] atanTable = BuildAtan();

    /// <summary>Fraction bits of the series: enough to tell every entry from its neighbour.</summary>
    const int BITS = 36;

    static int[] BuildCos()
    {
        var table = new int[3217];
        for (var r = 0; r < table.Length; r++)
            table[r] = (int)(Cos(2 * r) >> (BITS - 10));
        // Four entries of the agreed table are one higher than the rule. Every copy of a match must keep them.
        table[1]++;
        table[1935]++;
        table[2738]++;
        table[2828]++;
        return table;
    }

    static int[] BuildAsin()
    {
        var table = new int[1025];
        var angle = 0;
        for (var x = 0; x < table.Length; x++)
        {
            while (angle < 1608 && Sin(2 * (angle + 1)) <= (long)x << (BITS - 10))
                angle++;
            table[x] = angle;
        }
        return table;
    }

    static int[] BuildAtan()
    {
        var table = new int[1025];
        var angle = 0;
        for (var x = 0; x < table.Length; x++)
        {
            // The next angle is the nearer one once x passes the tangent of the point halfway to it.
            while (Sin(2 * angle + 1) * 1024 <= Cos(2 * angle + 1) * x)
                angle++;
            table[x] = angle;
        }
        return table;
    }

    /// <summary>The cosine of an angle in 1/2048 radians, with <see cref="BITS"/> fraction bits.</summary>
    static long Cos(long angle) => Series(1L << BITS, angle, 1);

    static long Sin(long angle) => Series((angle << BITS) / 2048, angle, 2);

    /// <summary>Adds up the terms of the sine's or cosine's power series: each is the last one times -angle² / (k (k + 1)).</summary>
    static long Series(long term, long angle, int k)
    {
        var sum = 0L;
        for (; term != 0; k += 2)
        {
            sum += term;
            term = -(long)((Int128)term * angle * angle / (2048L * 2048 * k * (k + 1)));
        }
        return sum;
    }
}
