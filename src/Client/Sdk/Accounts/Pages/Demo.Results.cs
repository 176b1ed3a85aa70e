namespace HalvexSDK;

public sealed partial class Demo
{
    const int ADULT_AGE = 18;

    Action? unsubscribe;

    void Subscribe()
    {
        Hear<InitRet>(OnInit, h => HalvexSDKInit.HalvexSDKInitRetEvent += h, h => HalvexSDKInit.HalvexSDKInitRetEvent -= h);
        Hear<HalvexVerifyCodeRet>(OnVerifyCode, h => HalvexLogin.HalvexVerifyCodeRetEvent += h, h => HalvexLogin.HalvexVerifyCodeRetEvent -= h);
        Hear<HalvexLoginRet>(OnLogin, h => HalvexLogin.HalvexLoginRetEvent += h, h => HalvexLogin.HalvexLoginRetEvent -= h);
        Hear<HalvexBaseRet>(OnLoginOut, h => HalvexLogin.HalvexUserLoginOutRetEvent += h, h => HalvexLogin.HalvexUserLoginOutRetEvent -= h);
        Hear<HalvexBaseRet>(OnSignOut, h => HalvexLogin.HalvexUserSignOutRetEvent += h, h => HalvexLogin.HalvexUserSignOutRetEvent -= h);
        Hear<HalvexBaseRet>(OnRebind, h => HalvexLogin.HalvexUserRebindRetEvent += h, h => HalvexLogin.HalvexUserRebindRetEvent -= h);
        Hear<int>(OnToloPay, h => HalvexPay.ToloPayCallbackEvent += h, h => HalvexPay.ToloPayCallbackEvent -= h);
        Hear<string>(OnAliPay, h => HalvexPay.AliPayCallbackEvent += h, h => HalvexPay.AliPayCallbackEvent -= h);
        Hear<PayPreOrderRet>(OnPreOrder, h => HalvexPay.HalvexPayPreOrderRetEvent += h, h => HalvexPay.HalvexPayPreOrderRetEvent -= h);
        Hear<PayRet>(OnPay, h => HalvexPay.HalvexPayRetEvent += h, h => HalvexPay.HalvexPayRetEvent -= h);
        Hear<HalvexQueryRealNameRet>(OnQueryRealName,
            h => HalvexRealNameAuth.HalvexQueryRealNameRetEvent += h, h => HalvexRealNameAuth.HalvexQueryRealNameRetEvent -= h);
        Hear<HalvexRealNameLimitStatusRet>(OnLimitStatus,
            h => HalvexRealNameAuth.HalvexRealNameLimitStatusRetEvent += h, h => HalvexRealNameAuth.HalvexRealNameLimitStatusRetEvent -= h);
        Hear<HalvexRealNameAuthRet>(OnRealNameAuth,
            h => HalvexRealNameAuth.HalvexRealNameAuthRetEvent += h, h => HalvexRealNameAuth.HalvexRealNameAuthRetEvent -= h);
        Hear<bool>(OnLimitTipConfirm,
            h => HalvexRealNameAuth.HalvexRealNameLimitTipConfirmEvent += h, h => HalvexRealNameAuth.HalvexRealNameLimitTipConfirmEvent -= h);
        Hear<HalvexBaseRet>(OnRedeemCode, h => HalvexRedeemCode.OnUseRedeemCodeRetEvent += h, h => HalvexRedeemCode.OnUseRedeemCodeRetEvent -= h);
    }

    void Hear<T>(OnHalvexSDKRetEventHandler<T> handler, Action<OnHalvexSDKRetEventHandler<T>> add, Action<OnHalvexSDKRetEventHandler<T>> remove)
    {
        add(handler);
        unsubscribe += () => remove(handler);
    }

    void OnInit(InitRet ret) =>
        Show($"HalvexSDK初始化成功！ Initialized: {HalvexSDKInit.Initialized}, IsDebug:{Config.IsDebug},Config.AppCode: {Config.AppCode},Config.Url: {Config.Url}");

    void OnVerifyCode(HalvexVerifyCodeRet ret) => Show($"获取验证码返回成功！PhoneNum: {ret.data.account}");

    void OnLogin(HalvexLoginRet ret)
    {
        if (ret.code == 0)
            loginRet = ret;
        Show(ret.code == 0 ? $"登录成功！: uid： {ret.data.uid}, phoneNum: {ret.data.account}" : $"登录失败！: errCode: {ret.code}, msg: {ret.msg}");
    }

    void OnLoginOut(HalvexBaseRet ret) => Show("退出登录成功！");
    void OnSignOut(HalvexBaseRet ret) => Show(ret.code == 0 ? "账号注销成功" : ret.msg);
    void OnRebind(HalvexBaseRet ret) => Show(ret.code == 0 ? "重新绑定成功!" : ret.msg);
    static void OnToloPay(int state) => HalvexLog.Log($"Demo: Tolo result {state}");
    static void OnAliPay(string result) => HalvexLog.Log($"Demo: Alipay result {result}");
    void OnLimitTipConfirm(bool confirmed) => Show("关闭防沉迷提示弹窗");
    void OnRedeemCode(HalvexBaseRet ret) => Show($"使用兑换码： code: {ret.code}  msg: {ret.msg}");
    void ShowRefusal(HalvexBaseRet ret) => Show($"retCode: {ret.code}, msg:{ret.msg}");

    void OnPreOrder(PayPreOrderRet ret)
    {
        if (ret is { code: 0, data: var order })
            Show($"OrderSn:{order.order_sn}, Amount :{order.amount},ProductName：{order.product_name}, ProduceCount: {order.product_count}");
    }

    void OnPay(PayRet ret) => Show(ret switch
    {
        { code: not 0 } => $"获取支付参数失败： retCode: {ret.code}, msg: {ret.msg}, payType: {ret.data.payType}",
        { data.payType: "tolo" } => $"payType: tolo, appId: {ret.data.appId}",
        _ => $"payType: {ret.data.payType}",
    });

    void OnQueryRealName(HalvexQueryRealNameRet ret)
    {
        if (ret.code != 0)
            UIUtils.LoadFloatTip(ret.msg);
        else if (ret.data is { switch_status: RealNameSwitch.Open, status: RealNameStatus.PassAuth, age: < ADULT_AGE })
            WhenSignedIn(account => HalvexRealNameAuth.QueryRealNameLoginLimit(account.uid, Config.RealNameAppId, Config.RealNameSecret));
    }

    void OnLimitStatus(HalvexRealNameLimitStatusRet ret)
    {
        if (ret.code != 0)
            ShowRefusal(ret);
        else if (ret.data.status == RealNameLimitStatus.NotPass)
            Show($"限制登录结果查询，status: {(int)ret.data.status},  content:{ret.data.content}");
    }

    void OnRealNameAuth(HalvexRealNameAuthRet ret)
    {
        if (ret.code != 0)
        {
            ShowRefusal(ret);
            return;
        }
        Show($"实名认证成功，status: {(int)ret.data.status}, age :{ret.data.age}");
        RequireRealNameStatus();
    }
}
