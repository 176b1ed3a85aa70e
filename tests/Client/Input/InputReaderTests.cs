namespace Courtlark.Client.Tests;

public class InputReaderTests
{
    [Theory]
    [InlineData(0, 0, InputDirection.None)]
    [InlineData(0, 1, InputDirection.Forward)]
    [InlineData(0.99, 1, InputDirection.ForwardR)]
    [InlineData(1, 0.9, InputDirection.ForwardRight)]
    [InlineData(1, 0.001, InputDirection.FRight)]
    [InlineData(1, -0.01, InputDirection.Right)]
    [InlineData(-0.1, -1, InputDirection.Back)]
    [InlineData(-1, 0.1, InputDirection.Left)]
    [InlineData(-0.1, 1, InputDirection.ForwardL)]
    public void Directions_of_the_stick(float across, float up, InputDirection expected) =>
        Assert.Equal(expected, InputReader.ConvertToDirection(across, up));
}
