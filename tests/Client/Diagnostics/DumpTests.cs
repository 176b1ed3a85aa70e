using ClientGame;
using GameCore;

namespace Courtlark.Client.Tests;

public sealed class DumpTests : ClientTest
{
    static string[] Saved(CTable table)
    {
        Assert.True(CTable.SaveArchiveTxt(table));
        return File.ReadAllLines(Directory.GetFiles(App.DataFolder, table.Name, SearchOption.AllDirectories).Single());
    }

    [Fact]
    public void A_turn_row_is_written_as_it_was_read()
    {
        const string ROW = "0.05\t12\t2\t1\t7\ta\t3\t9\tb";
        var record = new CTurnRecord();
        record.OnReadTxt(new CArchiveRecord(ROW.Split('\t')));
        Assert.Equal([new(1, 7, "a"), new(3, 9, "b")], record.OperationList);
        var table = CTurnTable.CreateTurnTable("turns.txt", [new() { frame_num = 1 }]);
        table.AddRecord(record);
        Assert.Equal(["", "2", "0\t0\t0", ROW], Saved(table));
    }

    [Fact]
    public void A_check_frame_row_holds_players_then_balls()
    {
        var frame = new CheckFrame
        {
            frameNum = 20,
            roleDatas = { new() { index = 1, position = new() { x = 2, y = 3, z = 4 }, hori_angle = -5, state = 6 } },
            ballDatas = { new() { index = 7, position = new() { x = 8, y = 9, z = 10 }, state = 11 } },
        };
        var table = CCheckFrameTable.CreateCheckFrameTable("checks.txt", [frame]);
        Assert.Equal(["", "1", "20\t1\t2\t3\t4\t-5\t6\t7\t8\t9\t10\t11"], Saved(table));
        Assert.Equal(Codec.Encode(frame), Codec.Encode(CCheckFrameTable.ExportTurns(table).Single()));
    }
}
