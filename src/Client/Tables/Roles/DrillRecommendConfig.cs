namespace Courtlark.Client;

/// <summary>A row of DrillRecommend: a vocation and a class, and their drill props.</summary>
public sealed class DrillRecommentData
{
    public int vocation;
    public int class_id;
    public List<int> props = [];
}

/// <summary>The drill props that are recommended for a vocation and a class.</summary>
public sealed class DrillRecommendConfig : ConfigBase
{
    public List<DrillRecommentData> configs = [];

    public DrillRecommendConfig() => RegisterTable("DrillRecommend", row => configs.Add(new()
    {
        vocation = row.Int("vocation"),
        class_id = row.Int("class_id"),
        props = row.Ints("prop_id", ',', parsedOnly: true),
    }), TableOptions.NoSurplusCells);

    public DrillRecommentData? GetRecommendProps(int vocation, int class_id) => configs.Find(row => row.vocation == vocation && row.class_id == class_id);
}
