namespace Courtlark.Match;

/// <summary>
/// A row of ArticleShootStrength: the strength bar of a position. It runs from 0 to 1, green and yellow lie around the
/// anchor, red is the rest.
/// </summary>
public sealed class ArticleShootStrengthData
{
    public int position;
    public Number green_range;
    public Number green_rate;
    public Number yellow_range;
    public Number yellow_rate;
    public Number red_range;
    public Number red_rate;
    public string? red_tips;
    public string? yellow_tips;
    public string? green_tips;
    public Number anchor;
}

/// <summary>One band of the strength bar that times a jump shot.</summary>
public struct ShootStrengthData
{
    public Number range;
    public Number rate;
    public string? tips;

    /// <summary>1 red, 2 yellow, 3 green.</summary>
    public int clolor;

    /// <summary>Where on the bar the band ends.</summary>
    public Number endtime;
}

/// <summary>A row of ArticleStrength: a strength bar given band by band.</summary>
public sealed class ArticleStrength
{
    public sealed class Section
    {
        public Number end_time;

        /// <summary>Its colour.</summary>
        public uint section;

        public Number value;
        public string? tip_icon;
    }

    public int position;
    public readonly List<Section> sections = [];
}

/// <summary>The strength bars by which jump shots are timed, for each position.</summary>
public sealed class ArticleStrengthConfig : ConfigBase
{
    public readonly Dictionary<int, ArticleStrength> configs = [];
    readonly Dictionary<int, ArticleShootStrengthData> shootConfigs = [];

    public ArticleStrengthConfig()
    {
        RegisterTable("ArticleStrength", row =>
        {
            var bar = new ArticleStrength { position = row.Int("position") };
            for (var n = 1; row.Titles.Contains("subsection_" + n); n++)
            {
                bar.sections.Add(new()
                {
                    end_time = row.Number("subsection_" + n),
                    section = row.UInt("colour_" + n),
                    value = row.Number("value_" + n),
                    tip_icon = row.Text("tipsIcon" + n),
                });
            }
            configs[bar.position] = bar;
        }, TableOptions.AllColumns | TableOptions.NoSwitch);
        RegisterTable("ArticleShootStrength", row => shootConfigs.TryAdd(row.Int("position"), new()
        {
            position = row.Int("position"),
            green_range = row.Number("green_range"),
            green_rate = row.Number("green_rate"),
            yellow_range = row.Number("yellow_range"),
            yellow_rate = row.Number("yellow_rate"),
            red_range = row.Number("red_range"),
            red_rate = row.Number("red_rate"),
            red_tips = row.Text("red_tip", null),
            yellow_tips = row.Text("yellow_tip", null),
            green_tips = row.Text("green_tip", null),
            anchor = row.Number("anchor"),
        }), TableOptions.MayBeEmpty);
    }

    public ArticleShootStrengthData? GetShootStrengConfigByPosition(int position) => shootConfigs.GetValueOrDefault(position);
}
