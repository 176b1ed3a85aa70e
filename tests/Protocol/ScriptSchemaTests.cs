namespace Courtlark.Protocol.Tests;

public class ScriptSchemaTests
{
    [Fact]
    public void Scripts_get_texts_and_numbers()
    {
        // Only a first line that begins like this is dropped before a script's parser sees the text.
        Assert.All(ScriptSchema.Files, file => Assert.StartsWith("syntax=", ScriptSchema.Text(file)));
        Assert.Contains("message VerifyCDKey {", ScriptSchema.Text("login.proto"));
        Assert.Contains("config/goods.proto", ScriptSchema.Files);
        Assert.Null(ScriptSchema.Text("none.proto"));

        Assert.Matches(@"^MsgID = \{ HandshakeRequestID = 1, .*, VerifyCDKeyID = 514, .* \}\nErrorID = \{ SUCCESS = 0, .*\}\n$", ScriptSchema.Numbers);
    }
}
