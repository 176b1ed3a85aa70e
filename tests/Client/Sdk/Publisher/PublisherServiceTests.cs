/*
 * Runs the client's publisher managers for friends, nearby persons, groups, notifications and
 * payment events against a recording native side and a Lua state. The constructor starts the
 * script manager and then defines two global Lua tables that log the calls made to them. A test
 * triggers the shared manager instances with answers like those of the platform or server, and
 * reads the outcome from the Lua globals with Ask, from the log in Lines or from native.Calls.
 */
using LogEvent;
using Tovik;

namespace Courtlark.Client.Tests;

/// <summary>Friends, nearby persons, sharing, notifications and reported events.</summary>
public sealed class PublisherServiceTests : ClientTest
{
    /// <summary>Both tables of persons note each call in "calls" and keep their persons in "added".</summary>
    const string PERSONS = """
        calls, added = '', {}
        local function recorder(members)
            function members.NewPerson() added[#added + 1] = {} return added[#added] end
            return setmetatable(members, { __index = function(_, name) return function() calls = calls .. name .. ' ' end end })
        end
        PlatGameFriendsData, NearbyPersonInfo = recorder { myInfo = {} }, recorder {}
        """;

    readonly RecordingNativeSide native = new();
    readonly LuaScriptMgr scripts = new();

    public PublisherServiceTests()
    {
        scripts.Start();
        scripts.DoString(PERSONS);
    }

    public override void Dispose()
    {
        native.Dispose();
        base.Dispose();
    }

    static RelationRet Persons(params string[] ids) => new() { flag = 0, persons = [.. ids.Select(id => new PersonInfo { openId = id, distance = 40 })] };

    [Fact]
    public void A_profile_that_comes_late_is_reported_once_and_the_player_is_no_friend_of_his_own()
    {
        var friends = SDKFriendsManager.Instance;
        LoginManager.Instance.open_id = "me";
        // With no profile yet, this request leaves no call behind. The report follows once the
        // profile arrives, and the second, equal profile must not repeat NotifyMyInfoToServer.
        friends.NotifyMySDKInfo();
        Assert.Equal("", Ask("calls"));
        friends.UpdateMyPlatData(Persons("me"));
        friends.UpdateMyPlatData(Persons("me"));
        friends.OnQueryRelation!(Persons("me", "ada"));
        Assert.Equal("NotifyMyInfoToServer SetPlatType ClearFriends NotifyPlatFriendsToServer ", Ask("calls"));
        // NewPerson is a real member of the table, so it is missing from calls and shows only in
        // added. The first person made has no openId and the second is ada, while the player's own
        // id is in myInfo.
        Assert.Equal("me nil ada", Ask("PlatGameFriendsData.myInfo.openId .. ' ' .. tostring(added[1].openId) .. ' ' .. added[2].openId"));
    }

    [Fact]
    public void A_function_that_the_friends_script_lacks_is_an_error_but_the_nearby_script_may_lack_its_notifications()
    {
        scripts.DoString("PlatGameFriendsData, NearbyPersonInfo = {}, { CleanNearbyPersons = function() end }");
        SDKLBSManager.Instance.parseNearbyPersonsData(Persons());
        SDKLBSManager.Instance.CleanNearbyPersons();
        SDKFriendsManager.Instance.UpdatePlatGameFriendsData(Persons("ada"));
        // Single also proves that the friends update logs one missing function, not one for each
        // function that the empty table lacks.
        Assert.EndsWith("no function ClearFriends.", Assert.Single(Lines, line => line.Contains("no function")));
    }

    [Fact]
    public void A_friend_is_invited_once_a_day()
    {
        var friends = SDKFriendsManager.Instance;
        MainPlayer.Instance.AccountID = "1";
        friends.InitFriendShareState("ada");
        friends.OnFriendShare("ada");
        friends.InitFriendShareState("ada");
        Assert.False(friends.ShareToFriendAvalible("ada"));
        // The time of the last share is kept as ticks in text, under the account and the friend's
        // id. Twenty-five hours back is more than 24 hours and also an earlier calendar date, so
        // the outcome does not depend on the hour of the run.
        CustomPlayerPrefs.SetString("1", "ada", $"{DateTime.Now.AddHours(-25).Ticks}");
        friends.InitFriendShareState("ada");
        Assert.True(friends.ShareToFriendAvalible("ada"));
    }

    [Fact]
    public void Whoever_asks_about_a_group_is_answered()
    {
        var friends = SDKFriendsManager.Instance;
        List<(int, int)> answers = [];
        friends.QueryGroupKey("club", Note);
        (friends.OnQueryPimGroupKey, friends.OnUnbindGroup) = (Note, Note);
        friends.HandleGroupResp(Packet(MsgID.CorpsJoinGroupRespID, new CorpsJoinGroupResp { optype = CorpsJoinGroupType.query, group_key = "secret", platcode = 3 }));
        friends.HandleGroupResp(Packet(MsgID.CorpsJoinGroupRespID, new CorpsJoinGroupResp { optype = CorpsJoinGroupType.quit, result = 9 }));
        // The first pair belongs to the query itself, the second carries platcode 3 as its error,
        // and the third passes on result 9 of the quit response.
        Assert.Equal([(-1, 0), (0, 3), (9, 0)], answers);
        Assert.Equal("secret", friends.pimBindKey);
        Assert.DoesNotContain(Lines, line => line.Contains("secret"));

        void Note(int ret, int error) => answers.Add((ret, error));
    }

    [Fact]
    public void Nearby_persons_fill_or_clear_the_script_s_table_as_was_last_asked()
    {
        var location = SDKLBSManager.Instance;
        location.GetNearbyPersonInfo();
        location.onNearbyEvent(Persons("ada"));
        location.CleanLocation();
        location.onNearbyEvent(Persons("bo"));
        Assert.Equal("CleanNearbyPersons BatchNearbyPersons NotifyNearbyPersonsChange NotifyLBSFriendsToServer CleanLocation CleanNearbyPersons ", Ask("calls"));
        Assert.Equal("1 40", Ask("#added .. ' ' .. added[1].distance"));
    }

    /// <summary>
    /// From noon on 1 May, type 1 plans seven notices from today on and drops a time already past,
    /// so 11:00 leaves six from 2 May. Type 5 counts seconds from now: 3600 gives 13:00, and
    /// unreadable text gives one day later. A past or unreadable date under type 3 plans nothing.
    /// </summary>
    [Theory]
    [InlineData(1, "", "13:00:00", 7, "fireDate@2026-05-01 13:00:00@alertBody@Play@userInfoKey@8@")]
    [InlineData(1, "", "11:00:00", 6, "fireDate@2026-05-02 11:00:00@alertBody@Play@userInfoKey@8@")]
    [InlineData(5, "", "3600", 1, "fireDate@2026-05-01 13:00:00@alertBody@Play@userInfoKey@8")]
    [InlineData(5, "", "soon", 1, "fireDate@2026-05-02 12:00:00@alertBody@Play@userInfoKey@8")]
    [InlineData(3, "2026-04-30", "13:00:00", 0, null)]
    [InlineData(3, "never", "", 0, null)]
    [InlineData(2, "", "", 0, null)]
    public void Notifications_lie_in_the_future(int type, string date, string time, int count, string? first)
    {
        List<string> accepted = [];
        SDKTools.Instance.PushAccepted += accepted.Add;
        ThirdPartManager.SetPush(new DateTime(2026, 5, 1, 12, 0, 0), 8, type, date, time, 0, "Play");
        Assert.Equal((count, first), (accepted.Count, accepted.FirstOrDefault()));
    }

    [Fact]
    public void A_price_is_reported_in_each_service_s_unit_and_only_a_payment_that_went_through_is_attributed()
    {
        UseShippedTables();
        foreach (var group in (EnumConfigGroup[])[EnumConfigGroup.Pre, EnumConfigGroup.Common, EnumConfigGroup.Hall])
            ConfigManager.Instance.ParseGroupSync(group);
        GameSystem.Instance.directPurchaseConfig.recharges[77] = new() { id = 77, price = 9, name = "Pack" };
        // The sign-in flow starts the other native libraries when it is made.
        _ = LoginManager.Instance;
        // Index 0 below must be the first payment's call, so whatever the sign-in flow sent while
        // starting is dropped here, after it was made.
        native.Calls.Clear();
        EventLogger.Pay(77, "order", "card", payState: false, "", null);
        EventLogger.Pay(77, "order", "card", payState: true, "", null);
        Assert.Equal(["track", "track", "trackPurchase"], native.Calls.Select(call => call.Method));
        Assert.Equal("init_order", native.Calls[0].Arguments[0]);
        // The price of 9 becomes 90 for track and 0.9 for trackPurchase.
        Assert.Equal(90u, ((Dictionary<string, object?>)native.Calls[0].Arguments[1]!)["pay_amount"]);
        Assert.Equal(0.9, ((EventLogger.PurchaseReport)native.Calls[2].Arguments[0]!).PayAmount);

        // Add accepts an unfinished event; the missing pay_type comes to light in Send, which
        // throws and names it.
        var incomplete = EventLogger.Track("order").Add("order_id", "1").Add("pay_amount", 1);
        Assert.Equal("缺失的必需字段: pay_type", Assert.Throws<InvalidDataException>(() => incomplete.Send(EventPlatform.Attribution)).Message);
    }
}
