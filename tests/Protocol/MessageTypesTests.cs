using vesk.proto.msg;

namespace Courtlark.Protocol.Tests;

public class MessageTypesTests
{
    [Fact]
    public void Ids_name_their_messages()
    {
        Assert.Equal(typeof(VerifyCDKey), MessageTypes.Find((MsgID)514));
        Assert.Equal(typeof(ExitGameResp), MessageTypes.Find(MsgID.ExitWatchGameRespID));
        Assert.Equal(typeof(NotifyMasterMatchConfig), MessageTypes.Find(MsgID.AccessTokenUpdateID));
        Assert.Null(MessageTypes.Find(MsgID.DgramPacketID));
        Assert.Null(MessageTypes.Find((MsgID)65535));
        // 1000 ids bear their message's name; 14 more carry one of another name. New messages may follow.
        Assert.InRange(Enum.GetValues<MsgID>().Count(id => MessageTypes.Find(id) != null), 1000 + 14, int.MaxValue);
    }

    [Theory]
    [InlineData("vesk.proto.msg.TopEventInfo", typeof(TopEventInfo))]
    [InlineData("vesk.proto.msg.TaskData.ConditionInfo", typeof(TaskData.ConditionInfo))]
    [InlineData("vesk.proto.config.LuckyCatConfig", typeof(vesk.proto.config.LuckyCatConfig))]
    [InlineData("vesk.proto.msg.SkillSlotPro", null)]
    [InlineData("vesk.proto.msg.MatchType", null)]
    [InlineData("Courtlark.Protocol.Message", null)]
    [InlineData("", null)]
    [InlineData("vesk.proto.msg.", null)]
    [InlineData("vesk.proto.msg.Skill, Other", null)]
    public void Names_find_their_classes(string name, Type? type) => Assert.Equal(type, MessageTypes.Find(name));
}
