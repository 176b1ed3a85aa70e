namespace Courtlark.Client.Tests;

public sealed class HttpHelperTests : ClientTest
{
    [Theory]
    [InlineData("utf8")]
    [InlineData("gb2312")]
    [InlineData("utf-8")]
    public async Task A_text_is_UTF8_whatever_the_reply_calls_it(string charset)
    {
        using var server = new ScriptedWebServer();
        var request = new HttpHelper().GetResponseAsync(server.Url);
        // "é" in UTF-8, one character a byte.
        await server.AnswerOnce($"200 OK\r\nContent-Type: text/plain; charset={charset}\r\nContent-Length: 2\r\n\r\n\u00c3\u00a9");
        StepUntil(() => request.IsCompleted);
        Assert.Equal(("", "é"), (request.Error, request.Content));
    }
}
