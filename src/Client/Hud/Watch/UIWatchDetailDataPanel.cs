namespace Courtlark.Client;

/// <summary>A spectator's table of every player's figures. The followed player's team stands on top.</summary>
public sealed class UIWatchDetailDataPanel : Component
{
    const string ROW = "Prefab/GUI/WatchDetailItem";

    readonly List<WatchDetailItem> _homeItems = [], _awayItems = [];
    Grid _homeTeamGrid = null!, _awayTeamGrid = null!;
    MatchView _matchView = null!;

    protected override void OnCreated()
    {
        _homeTeamGrid = Object.Need<Grid>("Window/We/Grid");
        _awayTeamGrid = Object.Need<Grid>("Window/They/Grid");
    }

    /// <summary>The rows are made once, for the teams as they stand now.</summary>
    public void Init(MatchView view)
    {
        _matchView = view;
        var followed = view.mainRole!;
        CreateRows(_homeItems, _homeTeamGrid, followed.m_team);
        CreateRows(_awayItems, _awayTeamGrid, followed.rivalTeam);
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
        foreach (var (row, player) in _homeItems.Zip(followed.m_team.members).Concat(_awayItems.Zip(followed.rivalTeam.members)))
            row.Show(player, player == followed);
    }

    public void Destory()
    {
        foreach (var row in _homeItems.Concat(_awayItems))
            _matchView.ReleaseObject(row.Object, ROW);
    }
}
