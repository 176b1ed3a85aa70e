namespace Courtlark.Match;

/// <summary>The titles of a table, and which of them was asked for last: that is where a failing row failed.</summary>
sealed class TableHead
{
    public readonly string File;
    public readonly string[] Titles;
    public readonly Dictionary<string, int> Columns = [];
    public string Asked = "";
    HashSet<(int Line, string Title)>? warned;

    public TableHead(string file, string[] titles)
    {
        File = file;
        Titles = titles;
        for (var column = 0; column < titles.Length; column++)
            Columns[titles[column]] = column;
    }

    public string Place(int line) => $"{File}, line {line}, column \"{Asked}\"";

    /// <summary>Reports a cell that is read as its default, once however often it is asked for.</summary>
    public void Warn(int line, string problem)
    {
        if ((warned ??= []).Add((line, Asked)))
            Debug.LogWarningFormat("{0}: {1}", Place(line), problem);
    }
}
