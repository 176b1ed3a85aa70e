namespace Courtlark.Match.Tests;

public class NumberTests
{
    static Number N(int raw) => new(raw);

    [Theory]
    [InlineData(0, 500, 512)]
    [InlineData(0, 1, 1)]
    [InlineData(0, 700, 717)]
    [InlineData(0, 999, 1023)]
    [InlineData(0, 1500, 1536)]
    [InlineData(1, 0, 1024)]
    [InlineData(2, 250, 2304)]
    [InlineData(-1, 500, -1536)]
    [InlineData(-1, -500, 1536)]
    public void Whole_and_thousandths(int i, int f, int raw) => Assert.Equal(raw, new Number(i, f).raw);

    [Theory]
    [InlineData(1024, 1024, 1024)]
    [InlineData(3, 171, 1)]
    [InlineData(-1, 512, 0)]
    [InlineData(-3, 512, -1)]
    [InlineData(int.MaxValue, 2048, -2)]
    public void Products_round_halves_up_and_wrap(int a, int b, int raw) => Assert.Equal(raw, (N(a) * N(b)).raw);

    [Theory]
    [InlineData(1024, 0, 0)]
    [InlineData(0, 0, 0)]
    [InlineData(1, 2048, 1)]
    [InlineData(-1, 2048, 0)]
    [InlineData(-29, 10240, -2)]
    [InlineData(29, 10240, 3)]
    [InlineData(int.MinValue, -1024, int.MinValue)]
    public void Quotients(int a, int b, int raw) => Assert.Equal(raw, (N(a) / N(b)).raw);

    [Theory]
    [InlineData(5, 0, 5)]
    [InlineData(int.MinValue, -1, 0)]
    [InlineData(-5, 3, -2)]
    public void Remainders(int a, int b, int raw) => Assert.Equal(raw, (N(a) % N(b)).raw);

    [Theory]
    [InlineData(1536, 1, 1, 2, 2, 1)]
    [InlineData(-1024, -1, -1, -1, -1, 0)]
    [InlineData(-1536, -1, -2, -1, -1, -1)]
    [InlineData(-1537, -1, -2, -1, -2, -1)]
    [InlineData(-2048, -2, -2, -2, -2, -1)]
    public void Whole_numbers(int raw, int toInt, int floor, int ceiling, int round, int truncate)
    {
        var n = N(raw);
        Assert.Equal((toInt, floor, ceiling, round, truncate), ((int)n, n.floor, n.ceiling, n.round, n.truncate));
    }

    [Fact]
    public void Sums_wrap_and_whole_numbers_compare()
    {
        Assert.Equal(Number.min, Number.max + Number.epsilon);
        Assert.Equal(Number.min, -Number.min);
        Assert.True(Number.two.Equals((object)2));
        Assert.False(Number.two.Equals((object)2L));
        Assert.True(Number.Approximately(N(5), N(6)));
        Assert.False(Number.Approximately(N(5), N(7)));
        Assert.Equal("-1.5", N(-1536).ToString());
        Assert.Equal("0.70", $"{N(717):f2}");
    }

    [Theory]
    [InlineData("3", 3072)]
    [InlineData(" 1.5 ", 1536)]
    [InlineData("-0.5", -512)]
    [InlineData("0.7", 716)]
    [InlineData("0.0009765625", 1)]
    [InlineData("1.", 1024)]
    public void Text(string text, int raw) => Assert.Equal(raw, Number.Parse(text).raw);

    [Fact]
    public void Text_that_is_no_number()
    {
        Assert.Equal("Number.Parse: Illegal formatabc", Assert.Throws<FormatException>(() => Number.Parse("abc")).Message);
        Assert.False(Number.TryParse(".5", out _));
        Assert.False(Number.TryParse("1.2.3", out _));
        Assert.Throws<FormatException>(() => Number.TryParse("1.x", out _));
    }

    [Fact]
    public void Precise_numbers()
    {
        Assert.Equal(0x180000, PrecNumber.Parse("1,5").raw);
        Assert.Equal(-0x40000, PrecNumber.Parse("-0,25").raw);
        Assert.Throws<FormatException>(() => PrecNumber.Parse("1.5"));
        Assert.Throws<FormatException>(() => PrecNumber.Parse("1,2,3"));
        Assert.Equal(-0x180000, new PrecNumber(-1, 500000).raw);
        Assert.Equal(1, (PrecNumber.Raw(1) * PrecNumber.Raw(0x80000)).raw);
        Assert.Equal(4095u, (uint)PrecNumber.Raw(-0x100000));
        Assert.Equal(0x200000, PrecNumber.Raw(0x180000).round.raw);
        Assert.Equal(-1, ((Number)PrecNumber.Raw(-1)).raw);
        Assert.Equal(Number.half, (Number)(PrecNumber)Number.half);

        using var log = new LogCapture();
        Assert.Equal(2 << 20, new PrecNumber(0, 2000000).raw);
        Assert.Equal(["Assertion failed."], log.Errors);
    }
}
