namespace Courtlark.Match;

/// <summary>Looks rows up and names the table in the log when one is missing.</summary>
static class TableLookup
{
    public static TRow? Find<TKey, TRow>(this OrderedDictionary<TKey, TRow> rows, TKey key, string missing)
        where TKey : notnull where TRow : class
    {
        if (rows.TryGetValue(key, out var row))
            return row;
        Debug.LogErrorFormat(missing, key);
        return null;
    }

    public static TRow? Find<TKey, TRow>(this OrderedDictionary<TKey, TRow> rows, TKey key)
        where TKey : notnull where TRow : class
        => rows.TryGetValue(key, out var row) ? row : null;
}
