using System.Globalization;
using System.Text;

namespace GameCore;

/// <summary>Writes dumps: lines of tab-separated fields in a file in the cache folder, UTF-8 with a byte-order mark, and no escapes.</summary>
public sealed class CArchiveWriter(string path) : IDisposable
{
    readonly List<string> m_Line = [];
    StreamWriter? m_Writer = new(CGamePath.MakeFullPath(path), false, Encoding.UTF8);

    public bool IsOk() => m_Writer != null;

    /// <summary>The format has no prefix.</summary>
    public void WritePrefix() { }
    public void WriteText(string text) => m_Line.Add(text);
    public void WriteInt(int value) => WriteNumber(value);
    public void WriteUint(uint value) => WriteNumber(value);
    public void WriteFloat(float value) => WriteNumber(value);
    public void WriteDouble(double value) => WriteNumber(value);

    public void WriteEndLine()
    {
        ObjectDisposedException.ThrowIf(m_Writer == null, this);
        m_Writer.WriteLine(string.Join('\t', m_Line));
        m_Line.Clear();
    }

    public void Save() => m_Writer?.Flush();

    /// <summary>The fields of an unfinished line are dropped.</summary>
    public void Close()
    {
        m_Writer?.Dispose();
        m_Writer = null;
        m_Line.Clear();
    }

    public void Dispose() => Close();

    void WriteNumber(IFormattable value) => WriteText(value.ToString(null, CultureInfo.InvariantCulture));
}
