using System.Globalization;

namespace GameCore;

/// <summary>The fields of one line of a dump, by index or in order. A field that is no number reads as 0; one that is not there is an error.</summary>
public sealed class CArchiveRecord(string[]? contents)
{
    readonly string[] m_Contents = contents ?? [];
    int m_SeekIndex = -1;

    public int GetCount() => m_Contents.Length;
    public void ResetSeek() => m_SeekIndex = -1;

    public string GetText(int index) => m_Contents[index];
    public int GetInt(int index) => Parse<int>(GetText(index));
    public uint GetUint(int index) => Parse<uint>(GetText(index));
    public float GetFloat(int index) => Parse<float>(GetText(index));
    public double GetDouble(int index) => Parse<double>(GetText(index));

    /// <summary>Written "x|y".</summary>
    public Vector2 GetVector2(int index) => GetText(index).Split('|') is [var x, var y, ..] ? new(Parse<float>(x), Parse<float>(y)) : default;

    public string ReadText() => GetText(++m_SeekIndex);
    public int ReadInt() => GetInt(++m_SeekIndex);
    public uint ReadUint() => GetUint(++m_SeekIndex);
    public float ReadFloat() => GetFloat(++m_SeekIndex);
    public double ReadDouble() => GetDouble(++m_SeekIndex);
    public Vector2 ReadVector2() => GetVector2(++m_SeekIndex);

    static T Parse<T>(string text) where T : struct, IParsable<T> => T.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : default;
}
