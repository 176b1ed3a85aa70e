namespace Courtlark.Client.Tests;

/// <summary>Offers, prices and awards.</summary>
public sealed class ShopTableTests : TableTest
{
    const string OUTFIT_TITLES = "store_id|id|sort_value|open_appraisal|cost_type|cost_num|is_discount|discount_cost|time_dur|is_new|vip|limit_date|start_time|start_discount"
        + "|end_discount|err_des|jump_id|jump_id_start|jump_id_end|version7_cost_num|version30_cost_num|renew_time_dur|renew_cost_type|renew_cost_num";

    /// <summary>Each offer is "store|id|sort value|shown in review".</summary>
    static FashionShopConfig Outfits(params string[] offers) => Table<FashionShopConfig>(
        ("FashionShop", OUTFIT_TITLES + string.Concat(offers.Select(offer => $" / {offer}|1&2&2|10&20&30|1|8&16|10080&1439|0|0|0|0||||0|0|0|||||"))));

    static string Ids(List<FashionShopConfigItem> offers) => string.Join(' ', offers.Select(offer => offer._fashionID));

    [Fact]
    public void Outfits_are_shelved_by_part_and_gender()
    {
        LoadShipped();
        foreach (var (id, parts, gender) in new (uint, string, uint)[] { (100, "6", 0), (200, "1&2", 1), (150, "9", 2), (300, "4", 0) })
            GameSystem.Instance.GoodsConfigData.goodsAttrConfig[id] = new() { id = id, sub_category = parts, gender = gender };
        CoreConst.IsAppraisalServer = true;
        var shop = Outfits("3|100|5|1", "3|150|9|1", "3|200|9|1", "3|300|9|0", "14|200|1|1", "14|150|1|1", "7|300|1|1");

        Assert.Equal(["200 150 100", "200 100", "150 100", "100 200", "100", "100", "200", "", "200", "200"],
            new[]
            {
                shop.configsSort, shop.configsSort_m, shop.configsSort_w, shop.cAllSort, shop.cAllSort_w, shop.cPendant_w, shop.cSuiteSort, shop.cSuiteSort_w,
                shop.kAllSort, shop.GetMakeFashionListByCategory(6),
            }.Select(Ids));
        Assert.NotNull(shop.GetMakeConfig(150));
        Assert.Equal(["Atlas/icon/iconFashion", "Atlas/icon/iconFashion_1", "Atlas/icon/iconFashion_1"], shop.configsSort.Select(offer => offer.getAtlas()));

        var offer = shop.GetConfig(100)!;
        Assert.Equal([(8u, 1u), (16u, 2u), (0u, 2u)], Enumerable.Range(0, 3).Select(option => (offer.getActuallyCost(option, out var currency), currency)));
        Assert.Equal([7u, 0u], offer.getActualDayDur());
        Assert.Empty(Complaints);

        Assert.Empty(Outfits("3|999999|1|1").configs);
        Assert.Contains("Error: FashionShop, line 2, column \"id\": the outfit 999999 is not among the goods", Complaints);
    }

    [Theory]
    [InlineData(int.MaxValue, 5, "Yours for good")]
    [InlineData(90061, 5, "1 d 1 h left")]
    [InlineData(86400, 5, "1 d left")]
    [InlineData(3700, 5, "1 h 1 min left")]
    [InlineData(0, 10, "0 min left")]
    public void An_owned_outfit_has_the_renewal_price_while_it_has_time_left(uint seconds, uint price, string timeLeft)
    {
        LoadShipped();
        GameSystem.Instance.GoodsConfigData.goodsAttrConfig[100] = new() { id = 100, sub_category = "1" };
        MainPlayer.Instance.FashionGoodsList["a"] = new(new() { uuid = "a", id = 100, category = GoodsCategory.GC_FASHION, time_left = seconds });
        var offer = new FashionShopConfigItem { _fashionID = 100, _costType = [1], _costNum = [10], _renewCostType = [2], _renewCostNum = [5] };
        Assert.Equal((price, 2u, timeLeft), (offer.getActuallyCost(0, out var currency), currency, offer.getTimeLeftStr()));
    }

    [Fact]
    public void A_file_that_is_refused_is_not_announced_as_read()
    {
        Table<FirstBoxWinConfig>(("FirstBoxWin", "id"), ("EffectLevel", "goodsid / "));
        Assert.Contains("FirstWinEffectLevel", Assert.Single(Lines, line => line.Contains("配置读取完成")));
    }

    [Theory]
    [InlineData("11|5-10|2500|0|3", "11:5-10@2500")]
    [InlineData("11|4||2|x", "11:4-4@10000 2:0-0@10000")]
    public void Awards_come_in_groups_of_columns(string cells, string awards)
    {
        var table = Table<AwardPackDataConfig>(("AwardPack", $"id|award_id1|award_value1|award_prob1|award_id2|award_value2 / 1|{cells}"));
        Assert.Equal(awards, string.Join(' ', table.GetAwardPackDatasByID(1)!.Select(award => $"{award.award_id}:{award.award_value}-{award.award_max_value}@{award.award_prob}")));
    }

    [Fact]
    public void Battle_pass_rows_are_found_by_number()
    {
        var pass = Table<BattlePassConfig>(
            ("BattlePass", "switch|season_id / |1 / #|2 / |3"),
            ("BattlePasslevelAwards", "level / 1 / 2 / 3 / 4 / 5"),
            ("BattlePassFunctionAwards", "function_id / 8 / 4"));
        Assert.Equal([0u, 2u], pass.GetBattlePassConfig().Keys);
        Assert.Equal([null, 3u, null], new uint[] { 0, 3, 6 }.Select(level => pass.GetBattlePassLevelConfigByID(level)?.Lv));
        Assert.Equal([4u, null], new uint[] { 4, 8 }.Select(id => pass.GetLevelAwardConfigByID(id)?.functionId));
    }

    [Fact]
    public void The_last_step_of_a_ladder_holds_beyond_it()
    {
        var store = Table<StoreGoodsConfig>(("StoreRefreshConsume", "store_id|times|consume / 1|1|10 / 1|2|20 / 1|3|30"));
        Assert.Equal([20u, 30u, 30u], new uint[] { 2, 7, 0 }.Select(times => store.GetConsume(1, times)!.consume));
        var vip = Table<VipPrivilegeConfig>(("VipPrivilege", "level|consume|unlock|unlock / 0|0 / 1|100|3&5&3|6 / 2|500"));
        Assert.Equal([0u, 1u, 1u, 2u, 2u], new uint[] { 99, 100, 499, 500, 100000 }.Select(vip.GetVipLevel));
        Assert.Equal([3u, 5u, 6u], vip.GetVipData(1)!.vipExclusives);
        Assert.Equal(["Error: 特权配置在等级 1 存在重复的专属ID：3"], Complaints);
    }

    [Fact]
    public void A_commented_row_uses_up_its_number_only_in_the_piggy_bank()
    {
        const string text = "switch|id / |7 / #|8 /  / |7";
        Assert.Equal([1u, 3u], Table<PiggyBankConfig>(("PiggyBankScript", text)).piggyBankScriptDic.Keys);
        Assert.Equal([0u, 1u], Table<DirectPurchaseConfig>(("DirectPurchase", text)).rechargesList.Keys);
    }

    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 3)]
    public void Notifications_are_handed_over_one_a_frame_and_the_delayed_one_only_with_a_time(bool isTimeKnown, int frames)
    {
        var table = new PushConfig();
        if (isTimeKnown)
            table.SetPushInfo(9, 5, 0, 0, 3600, "");
        Read(table, ("Push", "id|type|date|time|content / 1|1|0|19:00 / 2|5|0|0|Box / 3|1|0|20:00"));
        List<string> accepted = [];
        SDKTools.Instance.PushAccepted += accepted.Add;
        var routine = table.SetConfigForPhoneSys();
        Assert.Equal(frames, Enumerable.Range(0, 10).Count(_ => routine.MoveNext()));
        Assert.True(table.ProcessOver());
        Assert.Equal(isTimeKnown, accepted.Exists(push => push.EndsWith("@alertBody@Box@userInfoKey@2")));
    }

    [Fact]
    public void Scripts_get_rows_as_arrays_of_tables_in_which_absent_texts_are_nil()
    {
        var scripts = new LuaScriptMgr();
        scripts.Start();
        LoadShipped();
        object? Ask(string expression) => scripts.DoString($"import 'GameSystem' local game = GameSystem.Instance return {expression}")[0];

        Assert.Equal("2", Ask("game.trialsTaskConfig:GetTrialsTaskPointAwardConfig()[1].previewGoodsId"));
        Assert.Equal(true, Ask("game.trialsTaskConfig:GetTrialsTaskPointAwardConfig()[2].previewGoodsId == nil"));
        Assert.Equal("2203 1", Ask("game.FashionMakerConfig:GetStuffByID(2204)[2].key .. ' ' .. game.FashionMakerConfig:GetStuffByID(2204)[2].value"));
        Assert.Equal("false You've played all 0 games.",
            Ask("(function(pair) return tostring(pair.Item1) .. ' ' .. pair.Item2 end)(game.energyChallengeConfig:GetEnergyChallengeData():GetActivityCloseReason(0))"));
    }
}
