using Courtlark.Game;

namespace Courtlark.Client.Tests;

public sealed class TerminalTests
{
    [Theory]
    [InlineData("Friends join:\n\t./play\r\n", "Friends join:\n\t./play\r\n")]
    [InlineData("\u001b]52;c;cm0gLXJm\u0007Court\u009b2J\rHome", "?]52;c;cm0gLXJm?Court?2J?Home")]
    public void No_control_sequence_reaches_the_terminal(string text, string shown)
    {
        using StringWriter terminal = new();
        using PlainWriter writer = new(terminal);
        writer.Write(text);
        writer.WriteLine(text.AsSpan());
        Assert.Equal(shown + shown + writer.NewLine, $"{terminal}");
    }
}
