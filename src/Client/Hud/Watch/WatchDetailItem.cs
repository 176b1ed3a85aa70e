namespace Courtlark.Client;

/// <summary>One player's row in the spectator's table.</summary>
public sealed class WatchDetailItem : Component
{
    static readonly Color followedColor = new(1, 0.92f, 0.016f);

    /// <summary>The labels after the name, and what each shows.</summary>
    static readonly (string Label, Func<PlayerStatistics, object> Value)[] columns =
    [
        ("Position", figures => PositionOf(figures.player)),
        ("Score", figures => figures.player.Points()),
        ("AttackTwo", figures => $"{figures.near_goal + figures.mid_goal}-{figures.infield_shoot}"),
        ("AttackThree", figures => $"{figures.far_goal}-{figures.outfield_shoot}"),
        ("Assist", figures => figures.secondary_attack),
        ("Rebound", figures => figures.success_rebound_times),
        ("Block", figures => figures.success_block_times),
        ("Steal", figures => figures.success_steal_times),
        ("Intercept", figures => figures.data.interception),
        ("Catch", figures => figures.data.success_body_throw_catch_times),
    ];

    Label _nameLabel = null!;
    Label[] cells = [];
    Color _defaultColor;

    /// <summary>"PG" for PT_PG.</summary>
    public static string PositionOf(Player player) => player.m_position.ToString().Split('_')[^1];

    protected override void OnCreated()
    {
        _nameLabel = Object.Need<Label>("Name");
        _defaultColor = _nameLabel.Color;
        cells = [.. columns.Select(column => Object.Need<Label>(column.Label))];
    }

    public void Show(Player player, bool isFollowed)
    {
        _nameLabel.Text = player.ShownName();
        _nameLabel.Color = isFollowed ? followedColor : _defaultColor;
        foreach (var (cell, column) in cells.Zip(columns))
            cell.Text = $"{column.Value(player.mStatistics)}";
    }
}
