using DataType = vesk.proto.msg.DataInfo.DataType;

namespace Courtlark.Client.Tests;

public sealed class AccountTests : PlayTest
{
    static MainPlayer Account => MainPlayer.Instance;

    static PlayerInfo Info(string id = "9")
    {
        var info = NewInfo(id);
        for (var number = 1u; number <= 8; number++)
            info.extra_info!.store_info.Add(new() { refresh_request = number });
        return info;
    }

    static PlayerInfo NewInfo(string id) => new()
    {
        acc_id_str = id,
        level = 7,
        coupons = 50,
        vip = new() { exp = 3, gift = { new() { level = 2 } } },
        extra_info = new()
        {
            roles = { new() { id = 1001, skill_slot_info = { new() { id = 3 }, new() { id = 1 }, new() { id = 2 } } } },
            goods = { new() { item = { new() { uuid = "a", category = GoodsCategory.GC_BADGE }, new() { uuid = "b", category = GoodsCategory.GC_PET } } } },
            practice = { new PracticeInfo { id = 5, complete = 1 } },
        },
        complex_info = new()
        {
            privacy_settings = { new() { id = 1, value = 1 } },
            fans_data = new() { fans = { new() { id = 4, attrs = { new(), new() } } } },
        },
        week_match_info = new() { race_times = 4, add_up_score = 10 },
    };

    [Fact]
    public void An_account_is_taken_in_silently_and_leaves_nothing_to_the_next()
    {
        EnterHall();
        List<DataType> told = [];
        Account.onDataChanged += told.Add;
        (Account.LoginSetCoupons, Account.LoginCoupons) = (true, 70);
        Account.SetPreBaseInfo(Info());
        told.Clear();
        Account.SetBaseInfo(Info());
        Assert.Empty(told);
        Account.Icon = "me";
        Account.NewCoin7 = 0;
        Assert.Equal([DataType.ICON, DataType.COINS7], told);

        Assert.Equal((70u, false, 3u), (Account.DiamondBuy, Account.LoginSetCoupons, Account.VipExp));
        Assert.Equal([1u, 2u, 3u], Account.RoleList[0].RoleInfo.skill_slot_info.Select(slot => slot.id));
        Assert.True(Account.BadgeGoodsList.ContainsKey("a") && Account.AllGoodsList.Keys.SequenceEqual(["a"]));
        Assert.Equal([1u, 2u, 3u, 4u, 5u, 6u, 7u, 8u], Account.StoreRefreshTimes);
        Assert.Equal((1u, 8u, null), (Account.BlackInfo!.refresh_request, Account.SaleInfo!.refresh_request, Account.CorpsSaleInfo));

        Account.SetBaseInfo(Info());
        Assert.Equal(2, Account.PrivacySettings.Count);
        var other = Info("10");
        other.extra_info!.practice.Clear();
        Account.SetPreBaseInfo(other);
        Account.SetBaseInfo(other);
        Assert.Single(Account.PrivacySettings);
        Assert.False(Account.IsFirstPractiseCompleted(5));
    }

    [Fact]
    public void Scripts_see_the_records_as_tables()
    {
        EnterHall();
        Account.SetPreBaseInfo(Info());
        Account.SetBaseInfo(Info());
        Assert.Equal(2.5, Account.LWeekmatchInfo!["avg_score"]);
        var fan = (LuaTable)Account.FansTable![1]!;
        Assert.Equal(4.0, fan["partnerId"]);
        Assert.NotNull(((LuaTable)fan["attrs"]!)[2]);

        Assert.Null(Account.Mastermatchinfo["id"]);
        Assert.Null(Account.DrillInfo);
        Account.mastermatchinfo = new() { id = 3 };
        Account.drill_Info = new() { vocation_list = { new VocationList { class_info = { new ClassList { prop_value = { 6 } } } } } };
        Account.firstBoxWinInfo = new() { awards = { new KeyValueData() } };
        Account.cupInfo = new() { data = { new GradeCupData { big_grade = 2, mvp = 8 } } };
        Account.troopsdata = new() { extra_info = new() { members = { new SimpleMemberInfo { name = "Ada" } }, master_honor = { new MasterMatchRecord() }, invite_list = { new TroopsInviteBase() } } };
        Account.gift_pack_info = [null, new() { id = 5, progress = { new(), new() } }];
        Account.promoted_info = [new() { promoted_id = 4, win_times = 2 }];
        Account.role_exchange = new() { progress = { new KeyTwoValueData { id = 6, value2 = 1 } } };
        Account.fineActiveList = [new() { event_result_id = 7, count = 2 }];
        foreach (var (table, path, expected) in (ReadOnlySpan<(LuaTable?, string, double)>)
        [
            (Account.Mastermatchinfo, "id", 3),
            (Account.DrillInfo, "1/class_info/1/1", 6),
            (Account.CupInfo, "data/2/mvp", 8),
            (Account.GetGiftPackInfo(), "5/progress/1/state", 0),
            (Account.GetPromotedInfo(4), "win_times", 2),
            (Account.GetRoleExchange(), "6/value2", 1),
            (Account.GetFineOperation(7), "count", 2),
            (Account.GetFineOperationList(), "7/count", 2),
        ])
            Assert.Equal(expected, Read(table, path));
        Assert.Equal("Ada", Read(Account.Troopsdata, "extra_info/members/1/name"));
        Assert.Same(Account.luaFirstBoxWinInfo, Account.luaFirstBoxWinInfo);
        Assert.Null(Account.GetPromotedInfo(5));
    }

    static object? Read(LuaTable? table, string path)
    {
        object? value = table;
        foreach (var key in path.Split('/'))
            value = ((LuaTable)value!)[int.TryParse(key, out var number) ? number : key];
        return value;
    }
}
