namespace Courtlark.Client.Tests;

public sealed class HttpHelperTests : ClientTest
{
    [Theory]
    [InlineData("", "\u00c3\u00a9", "é")]
    [InlineData("Content-Type: text/plain; charset=gb2312\r\n", "\u00c3\u00a9", "é")]
    [InlineData("Content-Encoding: iso-8859-1\r\n", "\u00e9", "é")]
    [InlineData("Content-Encoding: gzip\r\n", "\u001f\u008b", "")]
    public async Task A_text_is_decoded_as_its_content_encoding_says(string header, string body, string text)
    {
        using var server = new ScriptedWebServer();
        var request = new HttpHelper().GetResponseAsync(server.Url);
        await server.AnswerOnce($"200 OK\r\n{header}Content-Length: {body.Length}\r\n\r\n{body}");
        StepUntil(() => request.IsCompleted);
        Assert.Equal((text == "", text), (request.Error != "", request.Content));
    }

    [Fact]
    public async Task At_a_friends_only_his_own_machine_is_asked()
    {
        using var friend = new ScriptedWebServer();
        using var other = new ScriptedWebServer();
        (FriendsGame.Joined, ServerAddressGetter.Address) = (new("", () => { }), friend.Url);
        try
        {
            var picture = new HttpHelper().GetResponseBufferAsync($"{other.Url}/picture.png");
            StepUntil(() => picture.IsCompleted);
            Assert.NotEqual("", picture.Error);

            var text = new HttpHelper().GetResponseAsync(friend.Url);
            await friend.AnswerOnce($"302 Found\r\nLocation: {other.Url}\r\nContent-Length: 0\r\n\r\n");
            StepUntil(() => text.IsCompleted);
            Assert.NotEqual("", text.Error);
            Assert.False(other.IsAsked);
            Assert.Equal("127.0.0.1", new NetHost().ParseHost("192.168.0.1"));
        }
        finally
        {
            (FriendsGame.Joined, ServerAddressGetter.Address) = (null, ServerAddressGetter.LOCAL);
        }
    }
}
