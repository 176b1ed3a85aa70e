namespace Courtlark.Match;

/// <summary>Forms of cells that several tables share.</summary>
public static class TableCells
{
    /// <summary>An empty cell is 0, anything else must be a number.</summary>
    public static uint OptionalUInt(this TableRow row, string title) => row.Text(title) == "" ? 0 : row.Strict.UInt(title);

    /// <summary>A number beyond 16 bits counts as missing.</summary>
    public static short Short(this TableRow row, string title, short missing = 0) =>
        row.Int(title, missing) is >= short.MinValue and <= short.MaxValue and var value ? (short)value : missing;

    /// <summary>An empty cell is an empty list, otherwise every part must be a number.</summary>
    public static List<uint> OptionalUInts(this TableRow row, string title, char separator)
        => row.Text(title) == "" ? [] : row.Strict.UInts(title, separator, parsedOnly: true);

    /// <summary>The parts of a cell; an empty cell has none.</summary>
    public static List<string> Entries(this TableRow row, string title, char separator = '&') => row.Text(title) == "" ? [] : [.. row.List(title, separator)];

    /// <summary>The parts of a cell, joined by "&amp;", that are two texts joined by ":"; others are left out.</summary>
    public static IEnumerable<(string Key, string Value)> TwoPartItems(this TableRow row, string title, char separator = '&')
    {
        foreach (var item in row.List(title, separator))
            if (item.Split(':') is [var key, var value])
                yield return (key, value);
    }

    /// <summary>"id:amount&amp;id:amount". Parts of another shape are left out; a repeated id fails the row.</summary>
    public static OrderedDictionary<uint, uint> Amounts(this TableRow row, string title) =>
        new(row.TwoPartItems(title).Select(item => KeyValuePair.Create(row.ToUInt(item.Key), row.ToUInt(item.Value))));

    /// <summary>The titles of two numbered columns, from 1 on until one of the two is missing.</summary>
    public static IEnumerable<(string First, string Second)> NumberedPairs(this TableRow row, string first, string second)
    {
        for (var n = 1; row.Has(first + n) && row.Has(second + n); n++)
            yield return (first + n, second + n);
    }

    /// <summary>Two texts joined by a separator; anything else fails.</summary>
    public static (string First, string Second) Halves(string text, char separator = ':')
        => text.Split(separator) is [var first, var second, ..]
            ? (first, second)
            : throw new FormatException($"\"{text}\" is not two values joined by \"{separator}\"");

    public static KeyValuePair<uint, uint> UIntPair(string text, char separator = ':')
    {
        var (first, second) = Halves(text, separator);
        return new(uint.Parse(first), uint.Parse(second));
    }

    /// <summary>Ids and amounts as "id:amount&amp;id:amount"; anything else fails, and so does a repeated id.</summary>
    public static OrderedDictionary<uint, uint> UIntMap(string text)
    {
        var map = new OrderedDictionary<uint, uint>();
        foreach (var item in text.Split('&'))
        {
            var (id, amount) = UIntPair(item);
            map.Add(id, amount);
        }
        return map;
    }
}
