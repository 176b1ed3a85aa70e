namespace Courtlark.Match;

/// <summary>The titles of a table, and which of them was asked for last: that is where a failing row failed.</summary>
sealed class TableHead
{
    public readonly string[] Titles;
    public readonly Dictionary<string, int> Columns = [];
    public string Asked = "";

    public TableHead(string[] titles)
    {
        Titles = titles;
        for (var column = 0; column < titles.Length; column++)
            Columns[titles[column]] = column;
    }
}
