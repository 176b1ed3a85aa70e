using GameCore;

namespace ClientGame;

/// <summary>A dump of a local match's turns, for developers.</summary>
public sealed class CTurnTable(string name) : CTable(name)
{
    public override CTableRecord NewRecord() => new CTurnRecord();

    public static CTurnTable CreateTurnTable(string name, List<FrameInfo> turns)
    {
        var table = new CTurnTable(name);
        foreach (var turn in turns)
        {
            var record = new CTurnRecord();
            record._LoadFrame(turn);
            table.AddRecord(record);
        }
        return table;
    }

    public static Queue<FrameInfo> ExportTurns(CTurnTable table) => new(table.Cast<CTurnRecord>().Select(record => record._MakeFrame()));
}
