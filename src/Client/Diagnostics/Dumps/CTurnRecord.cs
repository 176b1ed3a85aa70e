using GameCore;

namespace ClientGame;

/// <summary>What one account did in a turn, as a turn dump lists it.</summary>
public sealed record COperation(uint dir, uint cmd, string acc_id);

/// <summary>A row of a turn dump: time, frame number, the number of operations, then three fields for each.</summary>
public sealed class CTurnRecord : CTableRecord
{
    public double time;
    public uint frameNum;
    public readonly List<COperation> OperationList = [];

    public override void OnWriteTxt(CArchiveWriter writer)
    {
        writer.WriteDouble(time);
        writer.WriteUint(frameNum);
        writer.WriteInt(OperationList.Count);
        foreach (var operation in OperationList)
        {
            writer.WriteUint(operation.dir);
            writer.WriteUint(operation.cmd);
            writer.WriteText(operation.acc_id);
        }
    }

    public override void OnReadTxt(CArchiveRecord row)
    {
        time = row.ReadDouble();
        frameNum = row.ReadUint();
        for (var count = row.ReadInt(); count > 0; count--)
            OperationList.Add(new(row.ReadUint(), row.ReadUint(), row.ReadText()));
    }

    // A frame names neither a time nor accounts, so nothing is converted in either direction.
    public void _LoadFrame(FrameInfo frame) { }
    public FrameInfo _MakeFrame() => new();
}
