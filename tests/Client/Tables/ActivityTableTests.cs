/*
 * Feeds small tables written as text to the client's notice and event configs and checks which
 * rows count at a given moment. In these texts " / " separates rows, "|" separates cells, and the
 * first row holds the titles. Tests of time windows set the static GameSystem.mTime, in Unix
 * seconds, before they ask, and mistakes in the rows are read from Complaints.
 */
namespace Courtlark.Client.Tests;

/// <summary>The tables of notices and events: their windows of time, and the rows that they treat in their own way.</summary>
public sealed class ActivityTableTests : TableTest
{
    /// <summary>
    /// The text is taken as UTC+8 whatever the zone of the machine: 2021-03-01 00:00:00 stands for
    /// 16:00 UTC on 28 February.
    /// </summary>
    static void SetEventClock(string time) => GameSystem.mTime = DateTimeOffset.Parse($"{time} +08:00", System.Globalization.CultureInfo.InvariantCulture).ToUnixTimeSeconds();

    /// <summary>
    /// A window from 6 to 1 wraps round the week and holds days 6, 7 and 1. Ids are tried from 0
    /// for as many steps as there are rows: two rows with ids 1 and 2 give only 1, and a further
    /// empty row brings 2 into reach.
    /// </summary>
    [Theory]
    [InlineData("id|start_weekday|end_weekday / 0|6|1 / 1|2|4", 7u, "0")]
    [InlineData("id|start_weekday|end_weekday / 0|6|1 / 1|2|4", 1u, "0")]
    [InlineData("id|start_weekday|end_weekday / 0|6|1 / 1|2|4", 4u, "1")]
    [InlineData("id|start_weekday|end_weekday / 1|1|7 / 2|1|7", 3u, "1")]
    [InlineData("id|start_weekday|end_weekday / 1|1|7 / 2|1|7 / ", 3u, "1 2")]
    [InlineData("start_weekday|end_weekday|id / 1|7|1", 3u, "1 1")]
    public void Reminders_are_walked_by_id_from_zero(string text, uint day, string ids) =>
        Assert.Equal(ids, string.Join(' ', Table<GameRemindConfig>(("GameRemind", text)).GetGameRemidByDay(day).Select(reminder => reminder.id)));

    [Fact]
    public void A_feature_without_a_row_is_open_or_locked_by_how_one_asks()
    {
        var table = Table<FunctionConditionConfig>(("FunctionCondition", "id|type|param / Ranked|1&4|15&2 / Shop|4|15 / Broken|1| / Free||"));
        Assert.Equal([true, false, false, true], [table.ValidateFunc("Other"), table.ValidateFuncByName("Other"), table.ValidateFunc("Broken"), table.ValidateFunc("Free")]);
        // The level is the param paired with type 1: Ranked has 15 there, while Shop's 15 belongs
        // to type 4. Broken has a type without a param, so it gives 0 and stays locked.
        Assert.Equal([15u, 0u, 0u], new[] { "Ranked", "Shop", "Broken" }.Select(table.GetUnlockLevel));
        Assert.Equal(["Ranked", "Shop"], table.GetFuncConditions(ConditionType.GuideModuleComplete)!.Select(feature => feature.name));
        Assert.Equal(["Error: Function condition config error, wrong param num. FuncName: Broken"], Complaints);
    }

    [Fact]
    public void A_bad_entry_of_a_privilege_costs_only_itself()
    {
        var privilege = Table<PlatformPrivilegeConfig>(("PlatformPrivilege", "id|additions|novice|renew / 1|101:5&102|1&30|30")).GetPlatformPrivilegeDataByID(1)!;
        Assert.Equal([new(101, 5)], privilege.Additions);
        // Novice takes the second part of 1&30; renew has a single part and so gives 0.
        Assert.Equal((30u, 0u, null), (privilege.Novice, privilege.Renew, privilege.Name));
        Assert.Equal(["Error: PlatformPrivilege Additions Error At Row : 1"], Complaints);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(60, false)]
    public void A_special_activity_is_shown_strictly_between_its_local_times(int seconds, bool isShown)
    {
        var table = Table<SpecialActivityConfig>(("SpecialActivity", "id|start_show|end_show / 3|| / 7|2021-06-01 12:00:00|2021-06-01 12:01:00"));
        // This window is in the machine's local time, not UTC+8, and both ends are excluded:
        // 12:00:00 and 12:01:00 are already outside.
        GameSystem.mTime = new DateTimeOffset(new DateTime(2021, 6, 1, 12, 0, 0, DateTimeKind.Local)).ToUnixTimeSeconds() + seconds;
        Assert.Equal((isShown, isShown ? 7u : 0u), (table.CheckSpecialActivityShow(7), table.CheckSpecialActivityData()));
    }

    /// <summary>
    /// Status is -1 before, 0 during and 1 after the event. The end second itself, 23:59:59, still
    /// counts for votes and the lottery, but not for the energy challenge.
    /// </summary>
    [Theory]
    [InlineData("2021-02-28 23:59:59", -1, false)]
    [InlineData("2021-03-01 00:00:00", 0, true)]
    [InlineData("2021-03-07 23:59:59", 0, false)]
    [InlineData("2021-03-08 00:00:00", 1, false)]
    public void Events_follow_one_clock_in_every_zone_and_only_the_challenge_excludes_its_end(string now, int status, bool isChallengeOpen)
    {
        const string text = "id|type|start_time|end_time / 1|2|2021-03-01 00:00:00|2021-03-07 23:59:59";
        SetEventClock(now);
        var votes = Table<VoteEventsConfig>(("VoteEvents", text));
        Assert.Equal(status, votes.voteEventsConfigDic[1].GetVoteEventsStatus());
        Assert.Equal(status == 0 ? "2021-03-01 ~ 2021-03-07" : "0001-01-01 ~ 0001-01-01", votes.GetVoteEventsData().GetVoteEventsTimeDesc());
        Assert.Equal(status == 0, Table<LotteryConfig>(("SnatchTreasureStoreConfig", text)).GetSnatchTreasureByType(2) != null);
        Assert.Equal(isChallengeOpen, Table<EnergyChallengeConfig>(("EnergyChallengeActivity", text)).GetEnergyChallengeData().Id == 1);
    }

    /// <summary>
    /// The daily window includes 10:00:00 and excludes 12:30:00. When the hours are over and the
    /// three matches are used up as well, the reason about matches wins.
    /// </summary>
    [Theory]
    [InlineData("2021-03-02 10:00:00", 0, null)]
    [InlineData("2021-03-02 12:29:59", 2, null)]
    [InlineData("2021-03-02 09:59:59", 0, "Open daily from 10:00 to 12:30.")]
    [InlineData("2021-03-02 12:30:00", 0, "Open daily from 10:00 to 12:30.")]
    [InlineData("2021-03-02 12:30:00", 3, "You've played all 3 games.")]
    public void The_energy_challenge_tells_why_it_is_closed(string now, int matches, string? reason)
    {
        LoadShipped();
        SetEventClock(now);
        var table = Table<EnergyChallengeConfig>(
            ("EnergyChallengeActivity", "id|start_time|end_time|level|match_limit|time_limit_start|time_limit_end / 1|2021-03-01|2021-03-08|-1|3|10:00:00|12:30:00"));
        Assert.Equal((reason == null, reason), table.GetEnergyChallengeData().GetActivityCloseReason(matches));
    }

    [Fact]
    public void Bands_are_named_by_their_last_value()
    {
        var ranks = Table<EnergyChallengeRankConfig>(("EnergyChallengeRank", "id|rank / 3|50 / 1|3 / 2|10"));
        Assert.Equal([1, 2, 3, null], new[] { 3, 4, 50, 51 }.Select(place => ranks.GetEnergyChallengeRankData(place)?.Id));
        var days = Table<BirthdayActivityConfig>(("BirthdayActivity", "day|award_id / 3|1 / 2|9 / 7|2 / 15|3"));
        // Days must ascend, so the row for 2 after 3 is refused. Past the last band this table
        // keeps its last row, so day 40 gives award 3, whereas place 51 in the ranks above gives
        // null.
        Assert.Equal([1, 2, 3, 3], new uint[] { 1, 7, 8, 40 }.Select(day => days.GetData(day)!.award_id));
        Assert.Equal(["Error: BirthdayActivityConfig Parse Error : 2"], Complaints);
    }

    [Fact]
    public void The_looping_calendar_replaces_the_month_at_its_begin()
    {
        LoadShipped();
        var common = GameSystem.Instance.CommonConfig;
        var loop = common.GetUInt("gSignLoop30DayMonthIndex");
        var table = Table<SignConfig>(("DaySign", $"current_month|sign_times|sign_award / {loop}|28|5 / {loop}|1|6 / {loop}|1|7 / 6|3|8"),
            ("PayForSign", "ID|sign_award12|sign_award2 / 1|3,500|3"));
        SetEventClock("2021-06-15 12:00:00");
        Assert.Equal(3u, table.GetSignDays());
        GameSystem.mTime = common.GetUInt("gSignLoop30DayBeginTime");
        // The begin second itself already belongs to the loop. The number of days is the 28 in
        // sign_times, not the count of three rows, and of the two rows for day 1 the first is
        // kept.
        Assert.Equal((28u, 6u), (table.GetSignDays(), table.GetDaySignData(1)!.sign_award));
        var (number, award) = Assert.Single(table.GetPayForSignData()[1].sign_awards);
        // The 12 comes from the column title sign_award12; the cell "3" of sign_award2 lacks its
        // second part and is left out.
        Assert.Equal((12u, 3u, 500u), (number, award.condition, award.award));
    }

    [Fact]
    public void A_vote_option_without_a_platform_is_read_up_to_there()
    {
        // Platform 0 ends the reading of the first row, so op_id 7 and Mia are not stored and the
        // option stands under key 0.
        var table = Table<VoteActivityConfig>(("VoteActivityExtendContent", "channel|plat|op_id|name / 4|0|7|Mia / 4|1|8|Dex"));
        Assert.Equal([(0u, null), (8u, "Dex")], table.GetVoteExtendDic(4)!.Select(option => (option.Key, option.Value.name)));
    }

    [Fact]
    public void The_answer_about_banners_is_heard_once_for_each_request()
    {
        var network = GameSystem.Instance.mNetworkManager = new();
        var table = new LoginPushPopConfig();
        void Answer(uint id)
        {
            var body = Codec.Encode(new LoginPushPopConfigResp { config = { new() { id = id } } });
            var buffer = CBuffer.Create(body.Length);
            buffer.Fill(body, 0, body.Length, limit: false);
            network.m_platMsgHandler.HandleMsg(new() { MessageID = (uint)MsgID.LoginPushPopConfigRespID, BodyBuffer = buffer });
        }

        table.RegisterRecPushPopConfig();
        Answer(3);
        // The first answer used up the registration, so this one goes unheard. After a new
        // registration the next answer replaces the stored rows rather than adding to them.
        Answer(4);
        Assert.Equal([3u], table.LoginPushPopConfigs.Keys);
        table.RegisterRecPushPopConfig();
        Answer(9);
        Assert.Equal([9u], table.LoginPushPopConfigs.Keys);
        GameSystem.Instance.mNetworkManager = null;
    }
}
