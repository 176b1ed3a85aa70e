using GameCore;

namespace ClientGame;

/// <summary>A dump of the state snapshots that devices compare, for developers.</summary>
public sealed class CCheckFrameTable(string name) : CTable(name)
{
    public override CTableRecord NewRecord() => new CCheckFrameRecord();

    public static CCheckFrameTable CreateCheckFrameTable(string name, List<CheckFrame> frames)
    {
        var table = new CCheckFrameTable(name);
        foreach (var frame in frames)
        {
            var record = new CCheckFrameRecord();
            record._LoadFrame(frame);
            table.AddRecord(record);
        }
        return table;
    }

    public static Queue<CheckFrame> ExportTurns(CCheckFrameTable table) => new(table.Cast<CCheckFrameRecord>().Select(record => record._MakeFrame()));
}
