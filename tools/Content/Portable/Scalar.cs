namespace Courtlark.Content.Portable;

/// <summary>
/// Functions that give the same bits on every machine, for the files that the match reads. The system's own differ in the last
/// bit between maths libraries and processors; these use only what IEEE 754 fixes: sums, products, quotients and square roots.
/// </summary>
static class Scalar
{
    const double LN_2 = .6931471805599453;

    public static float Sin(float angle) => (float)SinCos(angle).Sin;
    public static float Cos(float angle) => (float)SinCos(angle).Cos;
    public static float Acos(float cos) => (float)Angle(Math.Sqrt((1.0 - cos) * (1.0 + cos)), cos);
    public static float Atan2(float y, float x) => (float)Angle(y, x);
    public static float Exp(float x) => (float)Exponential(x);
    public static float Tanh(float x) => (float)(1 - 2 / (Exponential(2.0 * x) + 1));
    public static float Lerp(float from, float to, float share) => from * (1 - share) + to * share;

    /// <summary>For a base of 0 or more and a positive exponent.</summary>
    public static float Pow(float x, float exponent) => x > 0 ? (float)Exponential(exponent * Logarithm(x)) : 0;

    /// <summary>The same direction, between minus and plus half a turn.</summary>
    public static float WrapAngle(float angle) => angle - 2 * MathF.PI * MathF.Round(angle / (2 * MathF.PI));

    public static (double Sin, double Cos) SinCos(double angle)
    {
        // The series is exact enough up to a quarter turn; larger angles are doubled from their halves.
        if (Math.Abs(angle) > 1.6 && double.IsFinite(angle))
        {
            var (s, c) = SinCos(angle / 2);
            return (2 * s * c, c * c - s * s);
        }
        double sin = 0, cos = 0, term = 1;
        for (var n = 1; n <= 24; n += 2)
        {
            cos += term;
            term *= angle / n;
            sin += term;
            term *= -angle / (n + 1);
        }
        return (sin, cos);
    }

    static double Angle(double y, double x)
    {
        if (x < 0)
            return (y < 0 ? -Math.PI : Math.PI) - Angle(y, -x);
        if (y == 0)
            return 0;
        // Adding the length to x halves the angle; an eighth of it is small enough for the series.
        for (var i = 0; i < 3; i++)
            x += Math.Sqrt(x * x + y * y);
        var tangent = y / x;
        return 8 * OddSeries(tangent, -tangent * tangent);
    }

    static double Exponential(double x)
    {
        x = Math.Clamp(x, -700, 700);
        var twos = Math.Round(x / LN_2);
        double rest = x - twos * LN_2, sum = 0, term = 1;
        for (var n = 1; n <= 16; n++)
        {
            sum += term;
            term *= rest / n;
        }
        return Math.ScaleB(sum, (int)twos);
    }

    static double Logarithm(double x)
    {
        var twos = Math.ILogB(x);
        var rest = Math.ScaleB(x, -twos);
        var u = (rest - 1) / (rest + 1);
        return twos * LN_2 + 2 * OddSeries(u, u * u);
    }

    /// <summary>x + x f / 3 + x f² / 5 + ...: the arc tangent for f = -x², the inverse hyperbolic tangent for f = x².</summary>
    static double OddSeries(double x, double f)
    {
        double sum = 0;
        for (var n = 1; n <= 25; n += 2, x *= f)
            sum += x / n;
        return sum;
    }
}
