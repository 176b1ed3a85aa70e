namespace SDKManager;

public delegate void PayCallBack();

/// <summary>Starts payments, and asks the platform server to look at what the account has paid. The server then pushes the goods itself.</summary>
public sealed class PaymentManager : Singleton<PaymentManager>
{
    const uint CHECK = 0, RECHARGE = 1, RENEW_MEMBERSHIP = 2, RENEW_SUPER_MEMBERSHIP = 3;

    public bool inited, initPayService;
    public string payToken = "", pf = "", pfKey = "";

    /// <summary>Kept, but no result reaches them.</summary>
    public PayCallBack? OnPayed, OnPayedMonth, OnPayedGoods;
    public uint rechargeActionType;

    /// <summary>There was a payment or a sign-in that the server has not checked yet. Only its answer clears this.</summary>
    public bool payedFlag;

    /// <summary>The area of the chosen server.</summary>
    public uint ZoneId { get; set; }

    public void init() => inited = true;

    public void InitPay()
    {
        if (initPayService)
            return;
        initPayService = true;
        LoginManager.Instance.channel_id = LoginManager.SERVICE_CHANNEL;
    }

    public void SetPayTokens(string token, string pf, string pfkey) => (payToken, this.pf, pfKey) = (token, pf, pfkey);
    public string GetPfkey() => pfKey;
    public void OnLoginSDK() => payedFlag = true;

    public bool Pay(uint id, PayCallBack? callback)
    {
        OnPaySuccess(RECHARGE);
        return true;
    }

    public void PayGoods(uint id, int count, string token, string? sdk_parm, string? notify_url, PayCallBack? callback, string? order_sign)
    {
        OnPayedGoods = callback;
        ZVKSDKManager.Instance.Pay(id, count, token, notify_url);
    }

    /// <summary>Only notes the membership; no payment starts.</summary>
    public void PayMonth(int index, PayCallBack? callback)
    {
        OnPayedMonth = callback;
        LoginManager.Instance.channel_id = LoginManager.SERVICE_CHANNEL;
        rechargeActionType = index <= 0 ? RENEW_MEMBERSHIP : RENEW_SUPER_MEMBERSHIP;
    }

    /// <summary>Runs at every entry to the platform server.</summary>
    public void RegisterPay() => GameSystem.Instance.mNetworkManager?.m_platMsgHandler.RegisterOnce(MsgID.CheckRechargeInfoRspID, HandlerOnPayResult);

    /// <param name="payAction">1 after a payment; 0 checks only what is still open.</param>
    public void OnPaySuccess(uint payAction)
    {
        if (GameSystem.Instance.mNetworkManager?.m_platConn is not { } link)
        {
            payedFlag = true;
            Log.Warning("Network Not Connect Return");
            return;
        }
        payedFlag |= payAction != CHECK;
        if (!payedFlag)
        {
            Log.Warning("PayedFlag Flase Return");
            return;
        }
        Log.Info($"POnPaySuccess payAction : {payAction}");
        link.SendPack(0, RechargeCheck(payAction), MsgID.CheckRechargeInfoReqID);
        rechargeActionType = CHECK;
    }

    public void HandlerOnPayResult(Pack pack)
    {
        var answer = pack.Deserialize<CheckRechargeInfoRsp>();
        payedFlag = false;
        if (answer.result == 0)
            Log.Info("HandlerOnPayResult");
    }

    CheckRechargeInfoReq RechargeCheck(uint payAction) => new()
    {
        acc_id = MainPlayer.Instance.AccountID ?? "",
        openid = LoginManager.Instance.open_id,
        openkey = payToken,
        pay_token = payToken,
        appid = BuildParamGetter.PaymentAppId,
        pf = pf,
        zoneid = $"{ZoneId}",
        pfkey = pfKey,
        action_type = payAction,
        session_token = LoginManager.Instance.accessToken,
        goods_id = MainPlayer.Instance.buy_goods_id,
    };
}
