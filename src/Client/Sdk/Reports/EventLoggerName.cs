namespace LogEvent;

public static class EventLoggerName
{
    public const string Active = "active", Login = "login", LoginOut = "login_out", Register = "register", CreateRole = "create_role";
    public const string Order = "order", Pay = "pay", IosPayFail = "ios_pay_fail";
    public const string ClickAd = "click_ad", ShowAdSuccess = "show_ad_success", ShowAdFail = "show_ad_fail", UseAdCoin = "use_ad_coin";
    public const string GuideCompleted = "guide_completed", LevelUp = "level_up";
}
