namespace Courtlark.Client;

/// <summary>A comma-separated table. Lines are split at CR, so every line but the first begins with the LF of its CR LF.</summary>
public sealed class CSVUtility
{
    public string[][] Array = [];

    /// <summary>For each line its cells as length-prefixed UTF-8.</summary>
    public byte[][] ArrayByte = [];

    public void ReadFile(string filePath) =>
        Read((ResourceLoadManager.Instance.GetResources(filePath) as TextAsset)?.Text ?? throw new FileNotFoundException($"There is no text \"{filePath}\"."));

    internal void Read(string text)
    {
        Array = [.. text.Split('\r').Select(line => line.Split(','))];
        ArrayByte = [.. Array.Select(ToBlock)];
    }

    static byte[] ToBlock(string[] cells)
    {
        var block = new MemoryStream();
        using var writer = new BinaryWriter(block);
        foreach (var cell in cells)
            writer.Write(cell);
        return block.ToArray();
    }

    public string GetDataByRowAndCol(int nRow, int nCol) => Array.ElementAtOrDefault(nRow) is { } cells && nCol < Array[0].Length ? cells.ElementAtOrDefault(nCol) ?? "" : "";

    public string GetDataByIdAndName(int nId, string strName) =>
        Array.Skip(1).FirstOrDefault(cells => cells[0] == $"\n{nId}")?.ElementAtOrDefault(Array[0].IndexOf(strName)) ?? "";

    /// <summary>Reads the block of each line as a message, under the line's index.</summary>
    public void SetProtobufValue<T>(Dictionary<int, T> data) where T : Message, new()
    {
        for (var line = 0; line < ArrayByte.Length; line++)
            data.Add(line, Codec.Decode<T>(ArrayByte[line]));
    }
}
