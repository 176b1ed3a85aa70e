namespace Courtlark.Match;

/// <summary>Reads a part of a cell that must parse; anything else fails the row.</summary>
public static class StrictCell
{
    public static int Int(string text) => Read<int>(text, TableCell.TryInt);
    public static uint UInt(string text) => Read<uint>(text, TableCell.TryUInt);
    public static float Float(string text) => Read<float>(text, TableCell.TryFloat);

    /// <summary>A value's name or number.</summary>
    public static T Enum<T>(string text) where T : struct, Enum => Read<T>(text, TableCell.TryEnum);

    static T Read<T>(string text, CellParser<T> parser) => parser(text, out var value) ? value : throw new FormatException(TableCell.Problem<T>(text));
}
