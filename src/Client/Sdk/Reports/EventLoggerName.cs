namespace LogEvent;

public static class EventLoggerName
{
    public const string Active = "active", Login = "login", LoginOut = "login_out", Register = "register", CreateRole = "create_role";
    public const string Order = "order", Pay = "pay", IOS_PAY_FAIL = "ios_pay_fail";
    public const string CLICK_AD = "click_ad", SHOW_AD_SUCCESS = "show_ad_success", SHOW_AD_FAIL = "show_ad_fail", UseAdCoin = "use_ad_coin";
    public const string GuideCompleted = "guide_completed", LevelUp = "level_up";
}
