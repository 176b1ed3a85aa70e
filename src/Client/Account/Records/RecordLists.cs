namespace Courtlark.Client;

/// <summary>Lists of records that a server changes one by one.</summary>
static class RecordLists
{
    /// <summary>Replaces the first that matches; false when there is none.</summary>
    public static bool Replace<T>(this List<T>? list, T record, Predicate<T> which)
    {
        var index = list?.FindIndex(which) ?? -1;
        if (index >= 0)
            list![index] = record;
        return index >= 0;
    }

    public static void ReplaceEvery<T>(this List<T>? list, T record, Predicate<T> which)
    {
        for (var i = 0; i < list?.Count; i++)
            if (which(list[i]))
                list[i] = record;
    }

    public static void ReplaceOrAdd<T>(this List<T> list, T record, Predicate<T> which)
    {
        if (!list.Replace(record, which))
            list.Add(record);
    }

    public static T FirstOrAdded<T>(this List<T> list, Predicate<T> which, Func<T> make) where T : class
    {
        if (list.Find(which) is not { } record)
            list.Add(record = make());
        return record;
    }

    /// <summary>The records may come from the list itself.</summary>
    public static void Refill<T>(this List<T> list, IEnumerable<T> records)
    {
        T[] copy = [.. records];
        list.Clear();
        list.AddRange(copy);
    }
}
