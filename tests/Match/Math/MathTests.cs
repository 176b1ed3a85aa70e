using CsCheck;

namespace Courtlark.Match.Tests;

public class MathTests
{
    static Number N(int raw) => new(raw);

    [Fact]
    public void Tables_follow_their_rules()
    {
        // In doubles the rules are exact for every entry but those that the table sets apart.
        int[] raised = [1, 1935, 2738, 2828];
        for (var r = 0; r < 3217; r++)
            Assert.Equal((int)System.Math.Floor(1024 * System.Math.Cos(r / 1024.0)) + (raised.Contains(r) ? 1 : 0), TriTable.cosTable[r]);
        for (var x = 0; x <= 1024; x++)
        {
            Assert.Equal((int)System.Math.Floor(1024 * System.Math.Asin(x / 1024.0)), TriTable.asinTable[x]);
            Assert.Equal((int)System.Math.Round(1024 * System.Math.Atan(x / 1024.0)), TriTable.atanTable[x]);
        }
        Assert.Equal((3217, 1025, 1025), (TriTable.cosTable.Length, TriTable.asinTable.Length, TriTable.atanTable.Length));
        Assert.Equal([1024, -321, -914, -951, 0, -1, -1024], new[] { 1, 1935, 2738, 2828, 1608, 1609, 3216 }.Select(r => TriTable.cosTable[r]));
        Assert.Equal((1608, 804), (TriTable.asinTable[1024], TriTable.atanTable[1024]));
        Assert.Equal([0, 16, 22, 27, 32, 35, 39, 42], Math.sqrtTable[..8]);
        Assert.Equal([253, 254, 254, 255], Math.sqrtTable[^4..]);
    }

    [Fact]
    public void Angles()
    {
        var table = new (Number Found, int Raw)[]
        {
            (Math.Cos(0), 1024), (Math.Cos(Math.PI), -1024), (Math.Cos(Math.HALF_PI), 0), (Math.Cos(N(-1)), 1024),
            (Math.Cos(N(6434)), 1024), (Math.Cos(N(4825)), 0), (Math.Sin(0), 0), (Math.Sin(Math.HALF_PI), 1024),
            (Math.Asin(1), 1608), (Math.Asin(2), 1608), (Math.Asin(N(-512)), -TriTable.asinTable[512]), (Math.Asin(Number.min), -1608),
            (Math.Acos(1), 0),
            (Math.Atan(1), 804), (Math.Atan(2), 1608 - TriTable.atanTable[512]), (Math.Atan(Number.min), -1608),
            (Math.Atan2(0, N(-1)), 0), (Math.Atan2(0, N(-2)), 3217), (Math.Atan2(0, 0), 0), (Math.Atan2(1, 0), 1608),
            (Math.Atan2(-1, 0), -1608), (Math.Atan2(1, -1), 2413), (Math.Atan2(-1, -1), 804 - 3217),
            (Math.Deg2Rad(90), 1608), (Math.Deg2Rad(180), 3217), (Math.Deg2Rad(360), 6434), (Math.Rad2Deg(Math.PI), 184320),
            (Math.DeltaAngle(10, 350), -20 * 1024), (Math.DeltaAngle(350, 10), 20 * 1024), (Math.DeltaAngle(0, N(368639)), -1),
            (Math.LerpAngle(350, 10, Number.half), 360 * 1024),
        };
        Assert.All(table, entry => Assert.Equal(entry.Raw, entry.Found.raw));
    }

    [Theory]
    [InlineData(7, 3, 9)]
    [InlineData(6, 3, 6)]
    [InlineData(7, 0, 0)]
    public void Least_multiples(int min, int divisor, int result) => Assert.Equal((Number)result, Math.LeastMultiple(min, divisor));

    [Fact]
    public void Bounds_and_signs()
    {
        Assert.Equal((5, 3), (Math.Clamp(4, 5, 3), Math.Clamp(6, 5, 3)));
        Assert.Equal((1, -1), (Math.Sign(0), Math.Sign(int.MinValue)));
        Assert.Equal(Number.one, Math.Sign(Number.zero));
        Assert.Equal((3, -3, 3), (Math.RndDiv(5, 2), Math.RndDiv(-5, 2), Math.RndDiv(-5, -2)));
    }

    [Fact]
    public void Square_roots_are_exact()
    {
        int[] borders = [0, 1, 255, 256, 65535, 65536, 16777215, 16777216, int.MaxValue];
        Assert.All(borders, n => Assert.Equal((int)System.Math.Sqrt(n), Math.Sqrt(n)));
        Gen.Int[0, int.MaxValue].Sample(n => Math.Sqrt(n) == (int)System.Math.Sqrt(n));
        Gen.Int[0, int.MaxValue].Sample(root => Math.Sqrt((long)root * root) == root && (root == 0 || Math.Sqrt((long)root * root - 1) == root - 1));

        Assert.Equal((1440, 1024, 704), (Math.Sqrt((Number)2).raw, Math.Sqrt((Number)1).raw, Math.Sqrt(Number.half).raw));
        Assert.Equal("Argument of Sqrt shouldn't be negative.-1024", Assert.Throws<ArgumentException>(() => Math.Sqrt((Number)(-1))).Message);
    }
}
