using System.Collections;

namespace GameCore;

// TODO: titles, look-ups, loading and XML.
/// <summary>Records that are kept as a tab-separated text file. The name is the file's path.</summary>
public abstract class CTable(string name) : IEnumerable<CTableRecord>
{
    readonly List<CTableRecord> m_RecordSet = [];

    public string Name => name;
    public int Count => m_RecordSet.Count;

    public abstract CTableRecord NewRecord();

    public void AddRecord(CTableRecord record) => m_RecordSet.Add(record);

    public virtual IEnumerator<CTableRecord> GetEnumerator() => m_RecordSet.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public static bool SaveArchiveTxt(CTable? table)
    {
        if (table == null)
            return false;
        using var writer = new CArchiveWriter(table.Name);
        writer.WriteEndLine();
        writer.WriteInt(table.Count);
        writer.WriteEndLine();
        foreach (var record in table)
        {
            record.OnWriteTxt(writer);
            writer.WriteEndLine();
        }
        return true;
    }
}
