namespace GameCore;

/// <summary>Tables of records such as dumps, by name, for the main thread. The game itself registers none.</summary>
public static class CTableManager
{
    static readonly Dictionary<string, CTable> m_TableList = [];

    public static int Count => m_TableList.Count;
    public static IEnumerable<string> Keys => m_TableList.Keys;
    public static IEnumerable<CTable> Values => m_TableList.Values;

    /// <summary>A missing name is an error; <see cref="GetReference"/> gives null instead.</summary>
    public static CTable Get(string name) => m_TableList[name];
    public static void Set(string name, CTable table) => m_TableList[name] = table;
    public static CTable? GetReference(string name) => m_TableList.GetValueOrDefault(name);
    public static CTable? Find(Func<CTable, bool> match) => Values.FirstOrDefault(match);
    public static void ForEach(Action<CTable> callback) => Values.ToList().ForEach(callback);
    public static IEnumerator<KeyValuePair<string, CTable>> GetEnumerator() => m_TableList.GetEnumerator();
    public static void Clear() => m_TableList.Clear();
}
