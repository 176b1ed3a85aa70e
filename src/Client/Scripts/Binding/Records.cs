namespace Courtlark.Client;

/// <summary>
/// Turns rows and records of the client into fresh tables for scripts. The keys of a record are written as an anonymous object,
/// <c>new { id = row.ID, row.name }</c>; a list or dictionary among its values reaches the script as the object itself unless it is
/// turned into a table here.
/// </summary>
static class Records
{
    public static LuaTable Record(object fields) => LuaTool.ObjectToLuaTable(fields)!;

    /// <summary>All members of a row, with some of them replaced.</summary>
    public static LuaTable RecordWith(object row, object replaced) => LuaTool.CopyMembers(replaced, Record(row));

    /// <summary>Nil for a row that is absent.</summary>
    public static LuaTable? RecordOf<T>(T? row, Func<T, object> fields) where T : class => row == null ? null : Record(fields(row));

    /// <summary>An empty table for a row that is absent.</summary>
    public static LuaTable RecordOrEmpty<T>(T? row, Func<T, object> fields) where T : class => RecordOf(row, fields) ?? LuaTool.CreateLuaTable();

    /// <param name="first">The key of the first item.</param>
    public static LuaTable ListOf<T>(IEnumerable<T>? items, int first = 1) => Keyed(items?.Index(), item => item.Index + first, item => item.Item);

    public static LuaTable ListOf<T>(IEnumerable<T>? rows, Func<T, object> fields) => ListOf(rows?.Select(row => Record(fields(row))));

    public static LuaTable RecordsBy<T>(IEnumerable<T>? rows, Func<T, object> key, Func<T, object> fields) => Keyed(rows, key, row => Record(fields(row)));

    public static LuaTable CopyOf<TKey, TValue>(IEnumerable<KeyValuePair<TKey, TValue>>? map) where TKey : notnull => CopyOf(map, value => value);

    public static LuaTable CopyOf<TKey, TValue>(IEnumerable<KeyValuePair<TKey, TValue>>? map, Func<TValue, object?> convert) where TKey : notnull =>
        Keyed(map, entry => entry.Key, entry => convert(entry.Value));

    /// <summary>Of two items with one key the later stays.</summary>
    public static LuaTable Keyed<T>(IEnumerable<T>? items, Func<T, object> key, Func<T, object?> value)
    {
        var table = LuaTool.CreateLuaTable();
        foreach (var item in items ?? [])
            table.Set(key(item), value(item));
        return table;
    }

    /// <summary>The first row of each group, by the groups' numbers. A number that a skipped row has used up leaves no gap.</summary>
    public static IEnumerable<T> FirstRows<TKey, T>(IEnumerable<KeyValuePair<TKey, List<T>>> groups) =>
        groups.OrderBy(group => group.Key).SelectMany(group => group.Value.Take(1));

    /// <summary>The items of a cell such as "1,2&amp;3,4", split into their parts. An item with too few parts is reported and left out.</summary>
    public static IEnumerable<string[]> Items(string? cell, int parts, char betweenItems = '&', char betweenParts = ',')
    {
        foreach (var item in cell?.Split(betweenItems, StringSplitOptions.RemoveEmptyEntries) ?? [])
            if (item.Split(betweenParts) is var split && split.Length >= parts)
                yield return split;
            else
                Log.Error($"'{item}' in '{cell}' should be {parts} values with '{betweenParts}' between them");
    }
}
