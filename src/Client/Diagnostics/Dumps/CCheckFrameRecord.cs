using GameCore;

namespace ClientGame;

/// <summary>A row of a check-frame dump: the frame number, every player, every ball. It holds no counts, so it cannot be read back.</summary>
public sealed class CCheckFrameRecord : CTableRecord
{
    public uint num;
    public readonly List<RoleKeyState> roleDatas = [];
    public readonly List<BallKeyState> ballDatas = [];

    public void _LoadFrame(CheckFrame frame)
    {
        num = frame.frameNum;
        roleDatas.AddRange(frame.roleDatas.Select(Copy));
        ballDatas.AddRange(frame.ballDatas.Select(Copy));
    }

    public CheckFrame _MakeFrame()
    {
        var frame = new CheckFrame { frameNum = num };
        frame.roleDatas.AddRange(roleDatas.Select(Copy));
        frame.ballDatas.AddRange(ballDatas.Select(Copy));
        return frame;
    }

    static RoleKeyState Copy(RoleKeyState role) => new() { index = role.index, position = role.position, hori_angle = role.hori_angle, state = role.state };

    static BallKeyState Copy(BallKeyState ball) => new() { index = ball.index, position = ball.position, state = ball.state };

    public override void OnWriteTxt(CArchiveWriter writer)
    {
        writer.WriteUint(num);
        foreach (var role in roleDatas)
        {
            WritePlace(writer, role.index, role.position!);
            writer.WriteInt(role.hori_angle);
            writer.WriteInt(role.state);
        }
        foreach (var ball in ballDatas)
        {
            WritePlace(writer, ball.index, ball.position!);
            writer.WriteInt(ball.state);
        }
    }

    static void WritePlace(CArchiveWriter writer, uint index, SVector3 position)
    {
        writer.WriteUint(index);
        writer.WriteDouble(position.x);
        writer.WriteDouble(position.y);
        writer.WriteDouble(position.z);
    }
}
