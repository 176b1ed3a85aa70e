namespace GameCore;

// TODO: access by index, floats and vectors.
/// <summary>The fields of one line, read in order. A field that is no number reads as 0.</summary>
public sealed class CArchiveRecord(string[] m_Contents)
{
    int m_SeekIndex = -1;

    public string ReadText() => m_Contents[++m_SeekIndex];
    public int ReadInt() => int.TryParse(ReadText(), out var value) ? value : 0;
    public uint ReadUint() => uint.TryParse(ReadText(), out var value) ? value : 0;
    public double ReadDouble() => double.TryParse(ReadText(), out var value) ? value : 0;
}
