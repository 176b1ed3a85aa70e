using System.Xml;

namespace GameCore;

/// <summary>A row of a <see cref="CTable"/>, such as a turn in a dump; it reads and writes its own fields.</summary>
public class CTableRecord
{
    public int Version { get; set; }

    public virtual void OnReadTxt(CArchiveReader reader) { }
    public virtual void OnReadTxt(CArchiveRecord row) { }
    public virtual void OnWriteTxt(CArchiveWriter writer) { }
    public virtual void OnReadXml(XmlElement element) { }
    public virtual void OnWriteXml(XmlElement element) { }
}
