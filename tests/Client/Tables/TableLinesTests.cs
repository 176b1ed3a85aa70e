namespace Courtlark.Client.Tests;

/// <summary>Lines that the client's tables treat each in their own way.</summary>
public sealed class TableLinesTests : ClientTest
{
    sealed class Text(string text) : ConfigBase.IConfigLoader
    {
        public (string? Text, string? MD5) LoadText(string filename) => (text, null);
        public (byte[]? Bytes, string? MD5) LoadBytes(string filename) => default;
        public void Clear() { }
    }

    static T Read<T>(string text) where T : ConfigBase, new()
    {
        var table = new T { loader = new Text(text) };
        table.Parse();
        return table;
    }

    [Fact]
    public void A_commented_achievement_is_never_reached()
    {
        var table = Read<MatchAchievementConfig>("switch\ttype\tlevel\tvalue\r\n#\t0\t4\t40\r\n\t0\t2\t20\r\n\t0\t1\t10");
        Assert.Equal([2u, 1u, null], new uint?[] { 25, 10, 5 }.Select(value => table.GetMatchAchievement(0, value!.Value)?.level));
    }

    [Theory]
    [InlineData("\n")]
    [InlineData("\r\n")]
    public void Some_tables_take_either_line_end(string end)
    {
        Assert.Equal(7, Read<FashionExMappingConfig>($"suit_id\tfashion_list{end}7\t1,2{end}").GetActiveSuit([2, 1]));
        Assert.Equal("smoke", Read<TalentEffectConfig>($"effects_id\teffects_path\teffects_aspect{end}3\tsmoke\t0{end}").GetConfig(3)?.effect_path);
    }
}
