/*
 * Checks the LuaHelper accessors from the side of the scripts that call them. The constructor
 * starts the script manager, loads the shipped tables and then defines the Lua functions show and
 * keys, which turn results into text. Most tests fill the account or a table in C#, run a Lua
 * expression through Expect and compare that text, so that key names, index bases and value types
 * are all part of what is checked.
 */
using System.Reflection;

namespace Courtlark.Client.Tests;

/// <summary>What hall scripts get when they ask for rows of the shipped tables and for records of the account.</summary>
public sealed class AccessorTests : ClientTest
{
    /// <summary>"show" writes a value with its keys in order; "keys" only the keys.</summary>
    const string HELPERS = """
        import 'LuaHelper'
        TitleInfoCtrl = { GetCurTitleId = function() return 0 end }
        setmetatable(_G, { __index = function(_, name) return LuaHelper[name] end })

        local function join(value, write)
            local entries = {}
            for key, item in pairs(value) do entries[#entries + 1] = write(key, item) end
            table.sort(entries)
            return table.concat(entries, ' ')
        end

        function keys(value) return join(value, function(key) return tostring(key) end) end

        function show(value)
            if type(value) == 'table' then return '{' .. join(value, function(key, item) return key .. '=' .. show(item) end) .. '}' end
            return type(value) == 'userdata' and 'object' or tostring(value)
        end
        """;

    readonly LuaScriptMgr scripts = new();

    public AccessorTests()
    {
        scripts.Start();
        UseShippedTables();
        // Count is left out because it is the one value that is not parsed as a group.
        foreach (var group in Enum.GetValues<EnumConfigGroup>().Where(group => group != EnumConfigGroup.Count))
            ConfigManager.Instance.ParseGroupSync(group);
        // The script gives the globals a fallback to LuaHelper, so the expressions below can call
        // an accessor by its bare name. It also defines a TitleInfoCtrl whose current title is 0.
        scripts.DoString(HELPERS);
    }

    static MainPlayer Me => MainPlayer.Instance;

    /// <summary>
    /// Evaluates each expression in Lua and compares its text. Entries of a table are sorted as
    /// text, so the expected strings do not depend on the order of pairs; nil shows as "nil" and a
    /// C# object as "object".
    /// </summary>
    void Expect(params (string Expression, string Shown)[] cases) =>
        Assert.All(cases, one => Assert.Equal(one.Shown, scripts.DoString($"return show({one.Expression})").FirstOrDefault()));

    [Fact]
    public void Every_accessor_answers_for_ids_that_exist_and_for_ids_that_do_not()
    {
        // Takes the public static methods that return a LuaTable and have only value type
        // parameters, and writes three calls for each, with the same id in every parameter. A new
        // accessor of that shape is covered without a change here.
        var calls = typeof(LuaHelper).GetMethods(BindingFlags.Public | BindingFlags.Static)
            .Where(method => method.ReturnType == typeof(LuaTable) && method.GetParameters().All(parameter => parameter.ParameterType.IsValueType))
            .SelectMany(_ => (int[])[1, 1001, 987654], (method, id) => $"{method.Name}({string.Join(", ", method.GetParameters().Select(_ => id))})")
            .ToList();
        // Assert.All passes on an empty list, so this makes sure that the search found something
        // and that the calls are written as intended.
        Assert.Contains("GetDrawConfigByID(1, 1)", calls);
        // The wrapped function returns nothing, so why is nil after a call that succeeds and holds
        // the error after one that fails.
        Assert.All(calls, call => Assert.Null(scripts.DoString($"local ok, why = pcall(function() {call} end) return why").FirstOrDefault()));
    }

    [Fact]
    public void A_missing_row_is_nil_or_an_empty_table_as_its_screen_expects()
    {
        // The two lists are a contract with the scripts: a screen that indexes the result at once
        // would break on nil, and one that tests for nil would take an empty table for a row.
        // Moving a name from one list to the other changes what its callers must do.
        string[] empty = ["GetFashionItemByID", "GetFashionImprovePlaneByID", "GetFineConfigById", "GetRanksGoods", "GetDrawGoodsID", "GetDrillAddClass",
            "GetDrillClassMax", "GetSkillSpecialAttrByID", "GetNewComerSignConfigDataById", "GetPiggyBankScriptConfig", "GetSnatchTreasureByType"];
        string[] absent = ["GetRoleHonor", "GetSkillslot", "GetIntimacyScoreByID", "GetRoleHallByID", "GetTitleById", "GetMonthCardByID", "GetVoteContent",
            "GetDrawConsumeByID", "GetGradeCupGrade", "GetTaskFinishNeedGoodsByID", "GetInviteFriendConfig", "GetDirectPurchaseInfoByID"];
        Expect([.. empty.Select(name => ($"{name}(987654)", "{}")), .. absent.Select(name => ($"{name}(987654)", "nil"))]);
        // For an unknown vocation the asked ids come back as a row of their own, and a missing
        // first argument gives 0.
        Expect(("GetDrawConfigByID(1, 0)", "nil"), ("GetDrillRecommend(77, 8)", "{class_id=8 vocation=77}"), ("GetPrivilegeValue(nil, 0, 0)", "0"));
        Assert.Contains("Error: not find title of id:987654", Lines);
    }

    /// <summary>
    /// The key names must stay as they are, odd spellings included, because scripts read them by
    /// name. Numbering differs between accessors and must be kept too: parm starts at 1 in
    /// GetBattlePassFuncAwardConfig but at 0 in GetBatterPassLevelAwardDateByID. The type of
    /// curPrice is checked on its own, since show writes the string 20 and the number 20 alike.
    /// </summary>
    [Fact]
    public void Rows_come_with_the_keys_that_scripts_know() => Expect(
        ("keys(GetVoteActivityDic()[1])", "activity_desc background_icon button_desc corona_icon day_vote_times icon id limit_level lottery_awards " +
            "lottery_vote_radio show_end show_start title vote_end vote_start"),
        ("keys(GetVoteContent(1))", "awardpack gift_icon goods_id is_exconfg is_reach mail_id op_id op_name ranking_awards ranking_coeffi user_acc_id"),
        ("keys(GetVoteLottery(1))", "goods_id goods_num id name"),
        ("keys(GetVoteExtend(1, 1))", "acc_id big_image channel name op_id open_id plat plat_name small_image"),
        ("keys(GetLuckLotteryByID(1))", "activityDec activityEnd activityStart bgIcon icon id isloop limitLv showEnd showStart title titleIcon"),
        ("keys(GetLimitBoxConfigInfo()[1])", "id key_id role_bg title"),
        ("keys(GetFineOperatingStoreConfigById(1))", "consume_type event_result_id goodsid id num ori_price price"),
        ("keys(GetTrialStoreConfig()[1])", "awardId consumeType day icon id intro name oldPrice realPrice"),
        ("keys(GetGameRemindByDay(6)[1])", "end_des end_time end_weekday icon id jump level name start_des start_time start_weekday"),
        ("keys(GetGradeCupMatch())", "describe icon id join_times match_day match_end match_start name outsideicon"),
        ("GetDrawConfigByID(1, 1)", "{goodsID=2 id=1 isRare=0 num=500 poolID=1}"),
        ("GetMonthCardByID(1).payback", "{1={id=2 num=100}}"),
        ("GetFloatingPriceDataConfig()[1].price[2]", "{curPrice=20 end=10 start=4}"),
        ("type(GetFloatingPriceDataConfig()[1].price[2].curPrice)", "string"),
        ("GetOffSeasonSuperLeagueData()[1][1].team_members.captain", "{accid=1 icon=1001 name=Ada}"),
        ("ParseAttrTable('1:10&2:20')", "{1=10 2=20}"),
        // The same data in two shapes.
        ("GetGradeCupGradeByID(1).fit_grade", "{1=1 2=2 3=3}"),
        ("GetGradeCupGradeDic()[1].fit_grade", "object"),
        ("GetBattlePassFuncAwardConfig()[1].parm", "{1=2 2=24}"),
        ("GetBatterPassLevelAwardDateByID(1).parm", "{0=2 1=24}"),
        ("GetDirectPurchaseConfig()[1].goodsShow", "{11=60}"),
        ("GetDirectPurchaseInfoByID(1).goodsShow", "{0={11=60}}"),
        ("GetFashionTreasureList()[0].fashionList", "{0=2202 1=2302}"));

    [Fact]
    public void Fame_is_found_by_its_id()
    {
        // The row is stored under 9 but has ID 70, so the script must find it at 70 and nothing at
        // 9.
        GameSystem.Instance.RoleFameConfig.GetRoleFameConfig()[9] = new() { ID = 70, title = "Iron hands" };
        Expect(("GetRoleFameConfig()[70].title", "Iron hands"), ("GetRoleFameConfig()[9]", "nil"));
    }

    [Fact]
    public void Goods_are_sorted_whatever_dictionary_or_table_holds_them()
    {
        foreach (var level in (uint[])[1, 3, 2])
            Me.BadgeGoodsList[$"{level}"] = new(new GoodsProto { uuid = $"{level}", level = level });
        // The same goods are passed once as the account's C# dictionary and once as a Lua table in
        // the order 2, 3, 1, so both ways of reading them are used.
        var sorted = scripts.DoString("""
            local account = import('MainPlayer').Instance
            local owned = account.BadgeGoodsList
            return account:SortGoodsDesc(owned), account:SortGoodsAsc({ owned:get_Item('2'), owned:get_Item('3'), owned:get_Item('1') })
            """);
        // The order is read from the values of the returned dictionaries, so they must be filled
        // in sorted order.
        Assert.Equal([[3, 2, 1], [1, 2, 3]], sorted.Cast<Dictionary<ulong, Goods>>().Select(goods => goods.Values.Select(one => one.GetLevel())));
    }

    [Fact]
    public void Setters_change_the_entries_that_exist_and_add_the_others()
    {
        // Ids appear twice on purpose: a setter must change every matching entry, not just the
        // first.
        Me.back_task_list = [new() { id = 4 }, new() { id = 5 }, new() { id = 4 }];
        Me.roleHall = [new() { position = 2, id = { 7, 8 } }];
        Me.CouponsLimitInfo = new() { daily_info = { new() { id = 3 }, new() { id = 3 } } };
        // Repeated calls for limit box 9 and store goods 5 must overwrite the entry, so the last
        // numbers remain. In the career call, place 1 turns 7 into 1001, while place 3 lies beyond
        // the two ids and is ignored.
        scripts.DoString("""
            SetReturnTaskItem(4, 2)
            SetLimitBoxInfo(9, 100, 1) SetLimitBoxInfo(9, 200, 2)
            SetStoreGoodsTimeLimit(1, 5, 1) SetStoreGoodsTimeLimit(1, 6, 1) SetStoreGoodsTimeLimit(1, 5, 3)
            SetCareerThory(2, 1001, 1) SetCareerThory(2, 1002, 3)
            SetCouponGoodsTimeLimit(3, 6)
            """);
        Expect(
            ("GetReturnTaskItem()", "{1={id=4 state=2} 2={id=5 state=0} 3={id=4 state=2}}"),
            ("GetLimitBoxInfo(9)", "{goods_id=9 next_open_time=200 open_times=2}"),
            ("GetLimitBoxInfo(8)", "{goods_id=0 next_open_time=0 open_times=0}"),
            ("GetStoreGoodsTimeLimit()", "{1={1={count=3 end_time=0 goods_id=5} 2={count=1 end_time=0 goods_id=6}}}"),
            ("GetCareerThory()", "{1={id={1=1001 2=8} position=2}}"));
        var limits = Me.CouponsLimitInfo;
        // Both daily entries of id 3 turn to 6, and two more entries with 6 are found across the
        // lists.
        Assert.Equal([6u, 6, 6, 6], limits.daily_info.Concat(limits.forever_info).Concat(limits.week_info).Concat(limits.month_info).Select(entry => entry.value));
        // Asking for box 8 gave a row of zeros but must not have stored one, so only box 9 exists.
        Assert.Single(Me.boxInfo!);
    }

    [Fact]
    public void A_role_s_records_are_summed_by_league()
    {
        // Wins of 1, 10 and 100 show in the digits of a sum which records went into it. The
        // overall figures take regular and qualifying, 11 wins and 22 races; league 7 takes all
        // three, 111; league 5 only qualifying, 10.
        RoleInfo role = new() { id = 1001, level = 1, regular = Played(1), qualifying = Played(10), clone_fight = Played(100) };
        Me.RoleList.Add(new(role));
        Expect(
            ("GetRoleShowRaceTimes(1001)", "22"),
            ("GetRoleShowWinTimes(1001)", "11"),
            ("GetRoleDataByLeagueType(1001, 7).show_win_times", "111"),
            ("GetRoleDataByLeagueType(1001, 5).show_win_times", "10"),
            ("GetRoleDataByLeagueType(1001, 2)", "nil"));

        static GameData Played(uint wins) => new() { show_win_times = wins, show_race_times = 2 * wins };
    }

    [Fact]
    public void Badges_count_in_a_role_s_attributes_unless_only_the_drill_is_asked_for()
    {
        RoleInfo role = new() { id = 1001, level = 1 };
        BadgeBook book = new() { slot_list = { new() { badge_id = 3001 } } };
        // Adds up all attributes, so that the effect of a badge shows in one number whichever
        // attribute it raises.
        long Total(BadgeBook? badges, uint type) => LuaHelper.GetRoleAttrs(role, badges, type).attrs.Values.Sum(value => value);
        Assert.True(Total(book, 0) > Total(null, 0));
        // With type 1 the badge book must make no difference; with type 0 above it must add
        // something.
        Assert.Equal(Total(null, 0), Total(book, 1));
        Assert.NotEmpty(LuaHelper.GetHedgingsLevel(role, book, 2));
    }

    [Fact]
    public void A_skill_lists_what_its_next_level_changes_and_at_the_top_all_that_it_gives()
    {
        var skills = GameSystem.Instance.SkillConfig;
        // Parameter 900 gets its name and unit from here, while its value comes from the skill's
        // levels.
        skills.skillSpecialPram[900] = new() { id = 900, name = "Reach", unit = "m" };
        // Level 2 is the top, so asking for 1 compares two levels and asking for 2 lists one level
        // alone.
        skills.skills[77] = new() { maxLevel = 2, levels = { [1] = Level(steal: 5, reach: 128, "slow"), [2] = Level(steal: 8, reach: 2560, "fast") } };
        var (steal, block) = (GameSystem.Instance.AttrNameConfigData.GetAttrName("steal"), GameSystem.Instance.AttrNameConfigData.GetAttrName("block"));
        // Below the top only differences are listed: block is 3 at both levels and is missing. At
        // the top nextValue is empty and block appears, making four entries, while rebound with 0
        // is left out. Raw numbers are divided by 1024, so 2560 is 2.5 and 128 is 0.125, shown as
        // 0.13; PraseNumber takes -0.123 to -0.13 in the same way, away from zero.
        Expect(
            ("GetSkillAttrInfo(77, 1)", $"{{1={{curValue=5 name={steal} nextValue=8 type=addAttr unit=}} " +
                "2={curValue=0.13 name=Reach nextValue=2.5 type=specialAttr_1 unit=m} 3={curValue=slow name=Pace nextValue=fast type=specialAttr_2 unit=}}"),
            ("GetSkillAttrInfo(77, 2)[2]", $"{{curValue=3 name={block} nextValue= type=addAttr unit=}}"),
            ("#GetSkillAttrInfo(77, 2)", "4"),
            ("GetSkillSpecialPramByID(77, 2)", "{900=2.5}"),
            ("PraseNumber(-0.123)", "-0.13"),
            ("PraseNumber(3)", "3"));

        // A special attribute is written either as a parameter's id, such as 900, or as name and
        // text parted by a semicolon.
        static SkillLevel Level(uint steal, int reach, string pace) => new()
        {
            additional_attrs = { ["steal"] = steal, ["block"] = 3, ["rebound"] = 0 },
            parameters = { [900] = new() { paramId = 900, value = Number.Raw(reach) } },
            special_attrs = { [1] = ["900"], [2] = [$"Pace;{pace}"] },
        };
    }
}
