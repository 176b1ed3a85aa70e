/*
 * Stores a number of the account that a message has changed, and logs the change. Take looks the
 * type up in takers, and the delegate found there does the whole job: it reads the old number,
 * writes the new one to MainPlayer and passes both to a report method. Money goes to the goods log
 * and, when it grows, to the statistics; the other reports go to the player log. Privileges and
 * the top event medal are taken without a report. Hp, Exp and Level have methods of their own,
 * because a timer, the scripts or the red dots depend on them too.
 */
namespace Courtlark.Client;

/// <summary>For the messages that change a number of the account: where each number goes, and how its change is reported to the publisher.</summary>
static class AccountValues
{
    /// <summary>The tab of the skill screen for each of the action types 1 to 7.</summary>
    static readonly int[] skillTabs = [1, 1, 2, 5, 4, 3, 6];

    /// <summary>
    /// Looked up at each use, so the delegates in the static takers write to the player of the
    /// moment and not to the one that existed when the table was built.
    /// </summary>
    static MainPlayer Account => MainPlayer.Instance;

    /// <summary>The keys are the publisher's: it has none of its own for contributions, and no "new_coin_6".</summary>
    static readonly Dictionary<DataType, Action<uint>> takers = new()
    {
        [DataType.DIAMOND_FREE] = now => ReportMoney(new("1", "DiamondFree", "Diamond", StatisticsType.DiamondFree), Account.DiamondFree, Account.DiamondFree = now),
        [DataType.GOLD] = now => ReportMoney(new("2", "Gold", "Gold", StatisticsType.GetGold), Account.Gold, Account.Gold = now),
        [DataType.COUPONS] = now => ReportMoney(new("1", "DiamondBuy", "Diamond Buy", StatisticsType.DiamondBuy), Account.DiamondBuy, Account.DiamondBuy = now),
        [DataType.HP] = TakeHp,
        [DataType.EXP] = TakeExp,
        [DataType.LEVEL] = TakeLevel,
        [DataType.PIM_VIP] = now => PlatformPrivilegeManager.FreshPrivilege(PlatformPrivilegeManager.PIM_VIP_PRIVILEGE, now == 0),
        [DataType.PIM_SVIP] = now => PlatformPrivilegeManager.FreshPrivilege(PlatformPrivilegeManager.PIM_SUPER_PRIVILEGE, now == 0),
        [DataType.TOP_EVENT_MEDAL] = now => Account.TopCoin.Value = now,
        [DataType.EVENT_GOLD] = now => Report("GoldCoin", Account.GoldCoin, Account.GoldCoin = now),
        [DataType.EVENT_SILVER] = now => Report("SilverCoin", Account.SilverCoin, Account.SilverCoin = now),
        [DataType.STREETBALL] = now => Report("Prestige", Account.Prestige, Account.Prestige = now),
        [DataType.REPUTATION] = now => Report("Reputation", Account.Reputation, Account.Reputation = now),
        [DataType.CONTRIBUTION] = now => Report("Prestige", Account.Contribution, Account.Contribution = now),
        [DataType.MEDAL] = now => Report("StreetMedal", Account.medal, Account.medal = now),
        [DataType.DRILL_POINT] = now => Report("DrillPoint", Account.DrillPoint, Account.DrillPoint = now),
        [DataType.VIOLET_GOLD] = now => Report("violet_gold", Account.violet_gold, Account.violet_gold = now),
        [DataType.EVENT_COIN] = now => Report("event_coin", Account.event_coin, Account.event_coin = now),
        [DataType.GREAT_MEDAL] = now => Report("great_medal", Account.MasterCoin, Account.MasterCoin = now),
        [DataType.INTIMACY_SCORE] = now => Report("intimacy_score", Account.IntimacyScore, Account.IntimacyScore = now),
        [DataType.BATTLE_PASS_SCORE] = now => Report("battle_pass_score", Account.ChampionScore, Account.ChampionScore = now),
        [DataType.COINS1] = now => Report("new_coin_1", Account.NewCoin1, Account.NewCoin1 = now),
        [DataType.COINS2] = now => Report("new_coin_2", Account.NewCoin2, Account.NewCoin2 = now),
        [DataType.COINS3] = now => Report("new_coin_3", Account.NewCoin3, Account.NewCoin3 = now),
        [DataType.COINS4] = now => Report("new_coin_4", Account.NewCoin4, Account.NewCoin4 = now),
        [DataType.COINS5] = now => Report("new_coin_5", Account.NewCoin5, Account.NewCoin5 = now),
        [DataType.COINS6] = now => Report("new_coin_7", Account.NewCoin6, Account.NewCoin6 = now),
        [DataType.COINS7] = now => Report("new_coin_8", Account.NewCoin7, Account.NewCoin7 = now),
        [DataType.COINS8] = now => Report("new_coin_9", Account.NewCoin8, Account.NewCoin8 = now),
        [DataType.COINS9] = now => Report("new_coin_10", Account.NewCoin9, Account.NewCoin9 = now),
        [DataType.COINS10] = now => Report("new_coin_11", Account.NewCoin10, Account.NewCoin10 = now),
        [DataType.COINS11] = now => Report("new_coin_12", Account.NewCoin11, Account.NewCoin11 = now),
    };

    /// <summary>Money is reported as goods, under its goods id.</summary>
    sealed record Currency(string Id, string Key, string Note, StatisticsType Gains);

    /// <summary>Types that have messages of their own are passed over.</summary>
    public static void Take(DataType type, uint value) => takers.GetValueOrDefault(type)?.Invoke(value);

    /// <summary>
    /// Relies on the order of the arguments at the call: C# evaluates them from left to right, so
    /// the old number is read as before, and then the assignment stores the new one and passes it
    /// as now. Swapped, the two would be equal and the change 0. The difference is signed through
    /// long: 10 to 4 is sent as -6.
    /// </summary>
    static void Report(string key, uint before, uint now) => Account.SendPlayerLog(key, $"{now}", $"{(long)now - before}");

    /// <summary>
    /// Unlike in Report, the difference stays a uint: 100 to 130 sends 30, while a drop wraps round
    /// without an exception, so 5 to 3 sends 4294967294.
    /// </summary>
    static void ReportGrowth(string key, uint before, uint now) => Account.SendPlayerLog(key, $"{now}", $"{unchecked(now - before)}");

    /// <summary>
    /// The goods log takes a direction and an amount without a sign. Gold from 100 to 70 is sent as
    /// "0" with 30 and "Reduce Gold", from 70 to 100 as "1" with 30 and "Add Gold".
    /// </summary>
    static void ReportMoney(Currency currency, uint before, uint now)
    {
        // An unchanged amount lands here too and is logged as a reduction by 0. The test also
        // keeps both unsigned subtractions from wrapping.
        if (now <= before)
        {
            Account.SendGoodsLog("0", currency.Id, currency.Key, (int)(before - now), $"Reduce {currency.Note}");
            return;
        }
        Account.SendGoodsLog("1", currency.Id, currency.Key, (int)(now - before), $"Add {currency.Note}");
        ThirdPartManager.SetStatistics(currency.Gains, $"{now - before}");
    }

    static void TakeHp(uint now)
    {
        Report("Hp", Account.Hp, Account.Hp = now);
        // Counted from the arrival of the message, so an Hp number equal to the old one restarts
        // the wait as well.
        Account.HpRestoreTime = DateTime.Now.AddSeconds(GameSystem.Instance.CommonConfig.GetUInt("gHpRestoreTime"));
    }

    static void TakeExp(uint now)
    {
        // Has to come before the report, whose last argument overwrites Account.Exp: with 100 held
        // and 130 arriving, scripts find 100 in PreExp.
        LuaScriptMgr.Instance?.SetGlobal("PreExp", Account.Exp);
        ReportGrowth("Exp", Account.Exp, Account.Exp = now);
    }

    static void TakeLevel(uint now)
    {
        // Stores the level as well, which UpdateSkillTipByLevel below compares with the offers.
        ReportGrowth("Level", Account.Level, Account.Level = now);
        UIManager.Instance?.showTeamUpgrade = true;
        UpdateSkillTipByLevel();
    }

    /// <summary>A red dot for every skill that the store sells from this level on.</summary>
    static void UpdateSkillTipByLevel()
    {
        // The test for equality gives offers of lower levels no second dot. The range in the
        // pattern keeps the index inside the seven entries of skillTabs and drops a skill that is
        // null: action type 4 reads index 3, which is tab 5.
        foreach (var offer in GameSystem.Instance.StoreGoodsConfigData.GetStoreGoodsDataList(MainPlayer.SKILL_STORE) ?? [])
            if (offer.apply_min_level == Account.Level
                && GameSystem.Instance.SkillConfig.GetSkill((uint)offer.store_good_id) is { action_type: >= 1 and <= 7 } skill)
                PlatMsgHandler.TellRedDots("UpdateRedDotHandler.OperateSkillTip", "Add", skillTabs[skill.action_type - 1]);
    }
}
