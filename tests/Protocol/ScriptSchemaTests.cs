namespace Courtlark.Protocol.Tests;

public class ScriptSchemaTests
{
    [Fact]
    public void Scripts_get_the_texts_of_the_schema()
    {
        // Only a first line that begins like this is dropped before a script's parser sees the text.
        Assert.All(ScriptSchema.Files, file => Assert.StartsWith("syntax=", ScriptSchema.Text(file)));
        Assert.Contains("message VerifyCDKey {", ScriptSchema.Text("login.proto"));
        Assert.Contains("config/goods.proto", ScriptSchema.Files);
        Assert.Null(ScriptSchema.Text("none.proto"));
    }
}
