using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Courtlark.Content.Bodies;

namespace Courtlark.Content.Tests;

/// <summary>The shader that draws expressions has the measures of the painted face in numbers of its own.</summary>
public partial class FaceMapTests
{
    static readonly string shader = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content", "Shaders", "Toon", "Face.glsl"));

    [Theory]
    [InlineData(0, 1.712f)]
    [InlineData(.0425f, 1.787f)]
    [InlineData(-.0475f, 1.8355f)]
    public void The_shader_finds_each_feature_on_the_picture(float x, float y)
    {
        var place = new Vector3(x, y, .08f);
        Assert.True(Vector2.Distance(HeadMap.Uv(place, place), Place(x, y)) < .001f);
    }

    [Fact]
    public void The_second_picture_of_the_mouth_fits_onto_the_first()
    {
        var uv = Place(.01f, 1.716f + Numbers("WITHOUT_MOUTH")[0]);
        var (side, y) = HeadMap.Place(uv.X, uv.Y);
        Assert.True(HeadMap.IsSpare(ref y));
        Assert.Equal(.01f, side, .0005f);
        Assert.Equal(1.716f, y, .0005f);
    }

    static Vector2 Place(float x, float y) => new Vector2(x, y - Numbers("LOWEST")[0]) / new Vector2(Numbers("PICTURE")[0], Numbers("PICTURE")[1]) + new Vector2(.5f, 0);

    static float[] Numbers(string name) =>
        [.. Number().Matches(Regex.Match(shader, $@"#define {name} (?:vec2)?([^/\n]+)").Groups[1].Value).Select(number => float.Parse(number.Value, CultureInfo.InvariantCulture))];

    [GeneratedRegex(@"\d+\.\d+")]
    private static partial Regex Number();
}
