namespace SDKManager;

// TODO: payments and the recharge check.
public sealed class PaymentManager : Singleton<PaymentManager>
{
    public bool payedFlag;
    public string pfKey = "";

    public uint ZoneId { get; set; }

    public void init() { }
    public void RegisterPay() { }
    public void OnPaySuccess(uint isNewPayment) { }
    public bool Pay(uint id, Action? callback)
    {
        OnPaySuccess(1);
        return true;
    }
}
