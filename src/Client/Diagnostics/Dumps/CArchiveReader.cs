namespace GameCore;

/// <summary>Reads dumps: hands out the lines of a file in the cache folder, split at tabs.</summary>
public sealed class CArchiveReader : IDisposable
{
    StringReader? m_Reader;

    public CArchiveReader(string path) => Open(path);

    public int LineCount { get; private set; }

    /// <summary>Of the first line.</summary>
    public int FieldCount { get; private set; }
    public int ValueCount => LineCount * FieldCount;

    /// <summary>False for an empty file, and after closing.</summary>
    public bool IsOk() => m_Reader != null;

    public void Open(string path) => m_Reader = CSyncLoader.LoadString(path) is { Length: > 0 } text ? new(text) : null;

    /// <param name="callback">Gets each line and its index.</param>
    public void Execute(Action<CArchiveRecord, int>? callback)
    {
        for (LineCount = 0; callback != null && m_Reader?.ReadLine() is { } line; LineCount++)
        {
            var record = new CArchiveRecord(line.Split('\t'));
            if (LineCount == 0)
                FieldCount = record.GetCount();
            callback(record, LineCount);
        }
    }

    // The reader keeps no values, so random access finds none.
    public string GetDataByRowAndCol(int row, int column) => "";
    public string GetDataByIdAndName(int id, string column) => "";
    public string GetText(int index) => "";
    public float GetFloat(int index) => 0;
    public int GetInt(int index) => 0;

    public void Close() => m_Reader = null;
    public void Dispose() => Close();
}
