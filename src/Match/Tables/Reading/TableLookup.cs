namespace Courtlark.Match;

/// <summary>Looks rows up and names the table in the log when one is missing.</summary>
public static class TableLookup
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

    public static TRow? FindOrWarn<TKey, TRow>(this OrderedDictionary<TKey, TRow> rows, TKey key, string missing)
        where TKey : notnull where TRow : class
    {
        if (!rows.TryGetValue(key, out var row))
            Debug.LogWarningFormat(missing, key);
        return row;
    }

    /// <summary>For optional rows: a missing one is logged as information, not as an error.</summary>
    public static TRow? FindOrLog<TKey, TRow>(this OrderedDictionary<TKey, TRow> rows, TKey key, string missing)
        where TKey : notnull where TRow : class
    {
        if (!rows.TryGetValue(key, out var row))
            Debug.LogFormat(missing, key);
        return row;
    }

    /// <summary>The list or map under a key; the first use makes it.</summary>
    public static T GetOrAdd<TKey, T>(this OrderedDictionary<TKey, T> groups, TKey key) where TKey : notnull where T : new()
        => groups.TryGetValue(key, out var group) ? group : groups[key] = new();

    /// <summary>The first row of a key stays; a later one is logged.</summary>
    public static void AddOrReport<TKey, TRow>(this OrderedDictionary<TKey, TRow> rows, TKey key, TRow row) where TKey : notnull
    {
        if (!rows.TryAdd(key, row))
            Debug.LogErrorFormat("Key had repeat : {0}", key);
    }

    /// <summary>Passes on the result of a search, and logs the message when there is none.</summary>
    public static TRow? OrError<TRow>(this TRow? found, string missing) where TRow : class
    {
        if (found == null)
            Debug.LogError(missing);
        return found;
    }

    /// <summary>Adds to what the attribute or item already has.</summary>
    public static void AddTo(this OrderedDictionary<uint, uint> amounts, uint id, uint amount)
        => amounts[id] = amounts.GetValueOrDefault(id) + amount;

    /// <summary>Adds to the list under a key; the first entry makes the list.</summary>
    public static void AddToList<TKey, T>(this OrderedDictionary<TKey, List<T>> lists, TKey key, T entry) where TKey : notnull
        => lists.GetOrAdd(key).Add(entry);

    /// <summary>Adds to the map under a key; an entry that is there already fails the row.</summary>
    public static void AddToMap<TKey, TInner, T>(this OrderedDictionary<TKey, OrderedDictionary<TInner, T>> maps, TKey key, TInner inner, T entry)
        where TKey : notnull where TInner : notnull
        => maps.GetOrAdd(key).Add(inner, entry);
}
