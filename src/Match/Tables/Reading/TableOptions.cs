namespace Courtlark.Match;

/// <summary>What sets a table's file apart from the usual: tabs between cells, CR LF after lines, titles first, "#" under "switch" for a commented row.</summary>
[Flags]
public enum TableOptions
{
    None = 0,

    /// <summary>The second line explains the titles and is no row.</summary>
    RowsFromThirdLine = 1 << 0,

    /// <summary>An empty line is a row too, with one empty cell.</summary>
    EmptyLines = 1 << 1,

    /// <summary>A commented row counts, with the cells before its "switch" cell.</summary>
    CommentedKept = 1 << 2,

    /// <summary>The same, but a row that starts with the comment is left out.</summary>
    CommentedKeptUnlessFirst = 1 << 3,

    /// <summary>A line feed alone ends a line.</summary>
    LineFeeds = 1 << 4,

    /// <summary>A file without rows is no error.</summary>
    MayBeEmpty = 1 << 5,

    /// <summary>A row with more cells than titles fails.</summary>
    NoSurplusCells = 1 << 6,

    /// <summary>A row fails when a column that is asked for is missing.</summary>
    AllColumns = 1 << 7,

    /// <summary>A cell that doesn't parse counts as missing instead of as 0.</summary>
    UnparsedIsMissing = 1 << 8,

    /// <summary>
    /// The row counts after each of its cells: a comment cuts it short as with <see cref="CommentedKeptUnlessFirst"/>,
    /// and it is stored under all of <see cref="TableRow.Keys"/>.
    /// </summary>
    StoredAfterEveryCell = 1 << 16 | CommentedKeptUnlessFirst,

    /// <summary>CR, LF and CR LF each end a line.</summary>
    AnyLineEnd = 1 << 17,

    /// <summary>An empty title keeps its column; otherwise the later titles move left.</summary>
    EmptyTitles = 1 << 18,

    /// <summary>Nothing after the first empty line is read.</summary>
    EndsAtEmptyLine = 1 << 19,

    /// <summary>"switch" is a column like any other.</summary>
    NoSwitch = 1 << 9,

    /// <summary>The file is XML: the rows are the children of "Data", the cells their children.</summary>
    Xml = 1 << 10,
}
