namespace Courtlark.Client.Tests;

public sealed class CommonFunctionTests : ClientTest
{
    [Fact]
    public void Digests_have_the_forms_that_servers_compare()
    {
        Assert.Equal("D41D8CD98F00B204E9800998ECF8427E", CommonFunction.StringToMD5(null));
        var path = Path.Combine(App.DataFolder, "abc");
        Assert.False(CommonFunction.GetFileMD5(path, out _));
        File.WriteAllText(path, "abc");
        Assert.True(CommonFunction.GetFileMD5(path, out var digest));
        Assert.Equal("90-01-50-98-3C-D2-4F-B0-D6-96-3F-7D-28-E1-7F-72", digest);
    }

    [Fact]
    public void Times_go_to_unix_seconds_and_back()
    {
        var time = CommonFunction.GetTime("1720000000");
        Assert.Equal(1720000000, CommonFunction.ConvertDateTimeInt(time));
        Assert.Equal(1720000000, CommonFunction.ConvertStrTimeInt($"{time:s}"));
        Assert.Equal(0, CommonFunction.ConvertStrTimeInt(""));
    }

    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(1, 1, 45)]
    [InlineData(0, 1, 90)]
    [InlineData(-1, 1, 135)]
    [InlineData(-1, 0, 180)]
    [InlineData(-1, -1, 225)]
    [InlineData(0, 0, 270)]
    [InlineData(1, -1, 315)]
    public void An_angle_goes_once_around(float x, float y, double degrees) =>
        Assert.Equal(degrees, double.RadiansToDegrees(CommonFunction.PointToAngle(Vector3.Zero, new(x, y, 0), 1)), 6);

    [Theory]
    [InlineData("474946383961", ImageFormat.Gif)]
    [InlineData("FFD8FF", ImageFormat.Jpg)]
    [InlineData("FFD8", ImageFormat.Unknown)]
    [InlineData("4D4D002A", ImageFormat.Unknown)]
    public void A_picture_is_known_by_its_first_bytes(string bytes, ImageFormat format) =>
        Assert.Equal(format, CommonFunction.GetImageType(Convert.FromHexString(bytes)));

    [Fact]
    public void A_child_is_searched_depth_first()
    {
        var top = new SceneObject("top");
        var deep = new SceneObject("x", new("b", new("a", top)));
        _ = new SceneObject("x", new("c", top));
        Assert.Same(deep, CommonFunction.FindChildDeep(top, "x"));
        Assert.Same(deep, CommonFunction.FindChildDeep(top, "b/x"));
        Assert.Null(CommonFunction.FindChildDeep(top, ""));
    }

    [Fact]
    public void Banned_words_are_plain_text_and_may_be_found_through_fillers()
    {
        var filter = new DirtyWordFilter { m_characters = { '-' } };
        filter.load(["ab", "c.d"]);
        Assert.Equal("** cxd ***", filter.DirtyWordErases("ab cxd c.d"));
        Assert.Equal((false, true), (filter.ContainDirtyWord("a-b"), filter.ContainDirtyWordEx("a-b")));
        Assert.Equal("*-*-", filter.DirtyWordErasesEx("a-b-"));
    }
}
