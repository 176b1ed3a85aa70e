namespace Courtlark.Match;

/// <summary>A row of rebound: how high a computer player reaches for one.</summary>
public sealed class ReboundAttr
{
    public Number maxHeight;
    public Number minHeight;
    public Number reboundHeightScale;
    public Number ballHeightScale;
}

/// <summary>How high computer players reach for a rebound, by position.</summary>
public sealed class ReboundAttrConfig : ConfigBase
{
    readonly Dictionary<PositionType, ReboundAttr> reboundAttrs = [];

    public ReboundAttrConfig() => RegisterTable("rebound", row =>
    {
        if (!TableCell.TryInt(row.Text("position", "6"), out var position))
        {
            Debug.LogErrorFormat("{0}配置文件第{1}条属性{2}配置错误！", "rebound", row.Line - 1, "position");
            position = (int)PositionType.PT_TOTAL;
        }
        var cells = row.Strict;
        reboundAttrs.TryAdd((PositionType)position, new()
        {
            maxHeight = cells.Number("height_max"),
            minHeight = cells.Number("height_min"),
            reboundHeightScale = cells.Number("rebound_height_scale"),
            ballHeightScale = cells.Number("ball_height_scale"),
        });
    }, TableOptions.MayBeEmpty);

    public ReboundAttr? GetReboundAttr(PositionType position)
    {
        if (reboundAttrs.TryGetValue(position, out var attr))
            return attr;
        Debug.LogErrorFormat("没有找到 position : {0}对应数据, from 配置文件[rebound]", position);
        return null;
    }
}
