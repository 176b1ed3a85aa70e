using System.Text;

namespace GameCore;

// TODO: the cache folder of CGamePath, and the remaining operations.
/// <summary>Writes lines of tab-separated fields.</summary>
public sealed class CArchiveWriter(string path) : IDisposable
{
    readonly StreamWriter m_Writer = new(Path.Combine(App.DataFolder, path), false, Encoding.UTF8);
    readonly List<string> m_Line = [];

    public void WriteText(string text) => m_Line.Add(text);
    public void WriteInt(int value) => WriteText($"{value}");
    public void WriteUint(uint value) => WriteText($"{value}");
    public void WriteDouble(double value) => WriteText($"{value}");

    public void WriteEndLine()
    {
        m_Writer.WriteLine(string.Join('\t', m_Line));
        m_Line.Clear();
    }

    public void Dispose() => m_Writer.Dispose();
}
