using System.Collections;
using System.Xml;

namespace GameCore;

/// <summary>A table of records, such as a dump. Its file is XML, or text with a title line, their number, and a line for each.</summary>
/// <param name="name">Also the text file's path in the cache folder.</param>
public abstract class CTable(string name) : IEnumerable<CTableRecord>
{
    const string XML_ROOT = "Reference";

    readonly List<CTableRecord> m_RecordSet = [];

    public string Name => name;
    public int Count => m_RecordSet.Count;

    public CTableRecord this[int index]
    {
        get => m_RecordSet[index];
        set => m_RecordSet[index] = value;
    }

    public virtual IEnumerator<CTableRecord> GetEnumerator() => m_RecordSet.GetEnumerator();
    public abstract CTableRecord NewRecord();
    public virtual void OnTitleReadTxt(CArchiveRecord title) { }
    public virtual void OnTitleWriteTxt(CArchiveWriter writer) { }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void AddRecord(CTableRecord record) => m_RecordSet.Add(record);
    public void ClearEmpty() => m_RecordSet.Clear();
    public CTableRecord? Find(Predicate<CTableRecord>? match) => match == null ? null : m_RecordSet.Find(match);
    public CTableRecord? GetReference(int index) => m_RecordSet.ElementAtOrDefault(index);
    public CTableRecord? GetMinReference() => GetReference(0);
    public CTableRecord? GetMaxReference() => GetReference(Count - 1);

    public void ForEach(Action<int, CTableRecord>? callback)
    {
        for (var i = 0; i < Count; i++)
            callback?.Invoke(i, this[i]);
    }

    public static bool SaveArchiveTxt(CTable? table)
    {
        if (table == null)
            return false;
        using var writer = new CArchiveWriter(table.Name);
        table.OnTitleWriteTxt(writer);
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

    /// <summary>
    /// Null for an empty file. The table needs a constructor that takes its name. The lines count, not the number that the file states.
    /// </summary>
    public static T? LoadArchiveTxt<T>(string path) where T : CTable
    {
        using var reader = new CArchiveReader(path);
        if (!reader.IsOk())
            return null;
        var table = (T)Activator.CreateInstance(typeof(T), path)!;
        reader.Execute((line, index) =>
        {
            if (index == 0)
                table.OnTitleReadTxt(line);
            else if (index > 1)
                table.ReadRecord(record => record.OnReadTxt(line));
        });
        return table;
    }

    public void ParseXml(XmlDocument document)
    {
        foreach (var element in document[XML_ROOT]?.ChildNodes.OfType<XmlElement>() ?? [])
            ReadRecord(record => record.OnReadXml(element));
    }

    /// <param name="path">In the cache folder.</param>
    public IEnumerator<Wait> LoadReferenceXml(string path)
    {
        var document = new XmlDocument();
        document.LoadXml(CSyncLoader.LoadString(path));
        ParseXml(document);
        yield return Wait.Frame;
    }

    public void LoadReferenceXmlByFileName(string fileName)
    {
        var document = new XmlDocument();
        document.Load(CCommonPath.GetFullPath(CCommonPath.EResPos.Local, fileName));
        ParseXml(document);
    }

    /// <summary>A table of the type XReference writes elements named X.</summary>
    /// <param name="path">As it is, not in the cache folder.</param>
    public void SaveReferenceXml(string path)
    {
        var type = GetType().Name;
        var end = type.LastIndexOf(XML_ROOT, StringComparison.Ordinal);
        if (end <= 0)
            throw new ArgumentException($"{type} cannot be saved as XML: its name should be that of its elements, followed by {XML_ROOT}.");
        var document = new XmlDocument();
        document.AppendChild(document.CreateXmlDeclaration("1.0", "utf-8", "yes"));
        var root = document.AppendChild(document.CreateElement(XML_ROOT))!;
        foreach (var record in m_RecordSet)
            record.OnWriteXml((XmlElement)root.AppendChild(document.CreateElement(type[..end]))!);
        document.Save(path);
    }

    void ReadRecord(Action<CTableRecord> read)
    {
        var record = NewRecord();
        read(record);
        AddRecord(record);
    }
}
