namespace Courtlark.Engine.Tests;

public class ColorTests
{
    [Theory]
    [InlineData("#FFAE00", 255, 174, 0, 255)]
    [InlineData("120D2AB0", 18, 13, 42, 176)]
    public void Colours_are_written_as_hex(string text, int r, int g, int b, int a) =>
        Assert.Equal(Color.Bytes(r, g, b, a), Color.Parse(text));
}
