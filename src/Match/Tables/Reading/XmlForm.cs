namespace Courtlark.Match;

/// <summary>
/// How a table's XML file differs from its text file. Without any difference, every child of "Data" is a row and its child
/// elements are the cells, named like the titles. Lists of names are separated by blanks.
/// </summary>
sealed record XmlForm
{
    /// <summary>Only elements of this name are rows.</summary>
    public string? Row { get; init; }

    /// <summary>Every element that is asked for must be there and parse.</summary>
    public bool IsStrict { get; init; }

    /// <summary>Whether rows whose "switch" is "#" are read all the same.</summary>
    public bool NoSwitch { get; init; }

    public string Required { get; init; } = "";

    /// <summary>Elements that must be there and hold a whole number.</summary>
    public string Integers { get; init; } = "";

    /// <summary>Elements that must be there and hold a fixed-point number.</summary>
    public string Decimals { get; init; } = "";

    /// <summary>A row in which one of these is no unsigned number is passed over in silence.</summary>
    public string SkippedWithout { get; init; } = "";

    /// <summary>A row that repeats the values of these elements fails.</summary>
    public string UniqueKey { get; init; } = "";

    /// <summary>Columns of the text form that this form doesn't have.</summary>
    public string Unread { get; init; } = "";

    /// <summary>When given, the only elements that are read; a name that ends in "*" stands for its numbered elements.</summary>
    public string Only { get; init; } = "";

    /// <summary>An element that is named differently from its column.</summary>
    public (string Element, string Title)? Renamed { get; init; }

    /// <summary>The error for a document without "Data".</summary>
    public string? NoDataError { get; init; }

    public static string[] Names(string list) => list.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public string TitleOf(string element) => Renamed is var (name, title) && name == element ? title : element;

    public bool Reads(string element) => Only == "" ? !Names(Unread).Contains(element)
        : Names(Only).Any(name => name.EndsWith('*') ? element.StartsWith(name[..^1], StringComparison.Ordinal) : name == element);
}
