using PositionType = vesk.proto.msg.core.PositionType;

namespace Courtlark.Client.Tests;

public sealed class KeySettingTests : TableTest
{
    [Fact]
    public void A_wrong_entry_of_a_button_costs_only_itself()
    {
        var keys = Table<KeySettingConfig>(("KeySetting", "command|filter|workslimit / 1&2||5:1/2&7:3 / x|4&y|8&z:1&9:q/5")).KeySettings;
        Assert.Equal([1, 2], keys[0].cmds);
        Assert.Empty(keys[0].filters);
        Assert.Equal([PositionType.PT_PF, PositionType.PT_SF], keys[0].worksLimit[Command.Shoot + 4]);
        Assert.Equal([PositionType.PT_C], keys[0].worksLimit[Command.Pass]);
        Assert.Equal([Command.Block], keys[1].filters);
        Assert.Equal([PositionType.PT_SG], keys[1].worksLimit[Command.CutIn]);
        Assert.Equal(
        [
            "Error: Unsupport command", "Error: Unsupport command", "Error: KeySetting Config is incorrent format!Check the worksLimit item plz!",
            "Error: Unsupport command!", "Error: Error Role Position Type!",
        ], Complaints);
    }
}
