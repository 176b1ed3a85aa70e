namespace GameCore;

// TODO: Version, the reader overload and XML.
/// <summary>A row of a <see cref="CTable"/>; it reads and writes its own fields.</summary>
public class CTableRecord
{
    public virtual void OnReadTxt(CArchiveRecord row) { }
    public virtual void OnWriteTxt(CArchiveWriter writer) { }
}
