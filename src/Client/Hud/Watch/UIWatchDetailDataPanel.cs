namespace Courtlark.Client;

/// <summary>A spectator's table of every player's figures. The followed player's team stands on top.</summary>
public sealed class UIWatchDetailDataPanel : Component
{
    const string ROW = "Prefab/GUI/WatchDetailItem";

    readonly List<WatchDetailItem> _homeItems = [], _awayItems = [];
    Grid _homeTeamGrid = null!, _awayTeamGrid = null!;
    MatchView _matchView = null!;

    /// <summary>Heights of the table's two halves.</summary>
    float top, bottom;

    protected override void OnCreated()
    {
        (top, bottom) = (Object.Need("Window/We").LocalPosition.Y, Object.Need("Window/They").LocalPosition.Y);
        _homeTeamGrid = Object.Need<Grid>("Window/We/Grid");
        _awayTeamGrid = Object.Need<Grid>("Window/They/Grid");
    }

    public void Init(MatchView view)
    {
        _matchView = view;
        CreateRows(_homeItems, _homeTeamGrid, _matchView.match.m_homeTeam);
        CreateRows(_awayItems, _awayTeamGrid, _matchView.match.m_awayTeam);
    }

    void CreateRows(List<WatchDetailItem> rows, Grid grid, Team team)
    {
        grid.Object.Parent!.Find("Team")?.Active = team.GetMemberCount() > 1;
        rows.Clear();
        for (var i = 0; i < team.GetMemberCount(); i++)
            rows.Add(_matchView.TakePart(ROW, grid.Object)!.Need<WatchDetailItem>());
        grid.Reposition();
    }

    public void Refresh()
    {
        var followed = _matchView.mainRole!;
        var isHost = MatchView.IsHost(followed.m_team);
        Place("We", isHost ? top : bottom);
        Place("They", isHost ? bottom : top);
        foreach (var (row, player) in _homeItems.Zip(_matchView.match.m_homeTeam.members).Concat(_awayItems.Zip(_matchView.match.m_awayTeam.members)))
            row.Show(player, player == followed);

        void Place(string half, float y)
        {
            var part = Object.Need($"Window/{half}");
            part.LocalPosition = part.LocalPosition with { Y = y };
        }
    }

    public void Destory()
    {
        foreach (var row in _homeItems.Concat(_awayItems))
            _matchView.ReleaseObject(row.Object, ROW);
    }
}
