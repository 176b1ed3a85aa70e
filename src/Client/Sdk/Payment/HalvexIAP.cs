using System.Globalization;
using Address = HalvexSDK.HalvexHttpInterfaceAddress;

namespace HalvexSDK;

/// <summary>Carries an order through the app store, and reports the store's receipt or its failure to the account service.</summary>
public sealed class HalvexIAP : MonoSingleton<HalvexIAP>
{
    /// <summary>By store product id.</summary>
    readonly Dictionary<string, bool> _purchaseInProgressDic = [];
    List<IAPProduct> _products = [];

    /// <summary>One for all running purchases.</summary>
    SceneObject? _waitTip;

    public static event OnHalvexSDKRetEventHandler<HalvexIAPRet>? HalvexIAPRetEvent;

    public bool IsInitialized => Store.IsInitialized;
    public IReadOnlyList<IAPProduct> Products => _products;

    static IOSIAPManager Store => IOSIAPManager.Instance;

    /// <summary>Asks the service for its store products. It hides the singleton's hook, so that creating the object sends nothing.</summary>
    public new void Init()
    {
        var account = HalvexLogin.SignedIn;
        HalvexSDKHelper.Post(new IAPInitParam { token = account.token, uid = account.uid }, Address.InitProducts, OnHalvexIAPInit);
        HalvexLog.Log("IAP Init");
    }

    public void InitProducts(List<IAPProduct> products)
    {
        if (!IsInitialized)
            _products = products;
    }

    public void OnHalvexIAPInit(DownloadHandler? reply, bool succeeded)
    {
        if (!HalvexSDKHelper.TryRead(nameof(OnHalvexIAPInit), reply, succeeded, out IAPInitRet? ret) || ret.code != 0)
            return;
        InitProducts(ret.data.ConvertAll(entry => new IAPProduct(entry.platform_produce_id, int.Parse(entry.platform_produce_type, CultureInfo.InvariantCulture))));
    }

    public void BuyProductByProductId(string productId, string orderSn)
    {
        HalvexLog.Log($"BuyProductByProductId productId: {productId}, orderSn: {orderSn}");
        if (!IsInitialized)
        {
            HalvexLog.Log("BuyProductID: Fail. Not initialized.");
            return;
        }
        if (_purchaseInProgressDic.GetValueOrDefault(productId))
            return;
        Store.BuyProduct(productId, orderSn);
        _purchaseInProgressDic[productId] = true;
        if (_waitTip == null)
            _waitTip = UIUtils.LoadWaitTip();
    }

    /// <param name="report">Product id, transaction id, receipt, order number, and whether the receipt has the form of iOS 15; separated by commas.</param>
    public void IosIAPProcessPurchase(string report)
    {
        if (report.Split(',') is not [var productId, var transactionId, var receipt, var orderSn, var isIos15, ..])
        {
            HalvexLog.LogError("IosIAPProcessPurchase: the store's report has fewer than five fields");
            return;
        }
        _purchaseInProgressDic[productId] = true;
        HalvexLog.Log($"IosIAPProcessPurchase productId: {productId}, transactionId: {transactionId}, receipt: {receipt}, orderSn: {orderSn}, iOS 15: {isIos15}");
        var account = HalvexLogin.SignedIn;
        var purchase = new ReceiptParam
        {
            token = account.token,
            uid = account.uid,
            appleReceipt = receipt,
            transactionId = transactionId,
            productId = productId,
            orderSn = orderSn,
        };
        var paid = new HalvexIAPRet { productId = productId, receipt = receipt, transactionId = transactionId, orderSn = orderSn, succeed = true };
        var path = bool.TryParse(isIos15, out var isNew) && isNew ? Address.VerifyReceiptV3 : Address.VerifyReceiptV2;
        HalvexSDKHelper.Post(purchase, path, (reply, succeeded) => OnVerifyReceipt(reply, succeeded, paid));
    }

    /// <param name="report">Product id, reason and order number; separated by commas.</param>
    public void IosIAPPurchaseFailed(string report)
    {
        if (report.Split(',') is not [var productId, var reason, var orderSn, ..])
        {
            HalvexLog.LogError("IosIAPPurchaseFailed: the store's report has fewer than three fields");
            return;
        }
        HalvexLog.Log($"IosIAPPurchaseFailed 失败原因: {reason}, productId: {productId}, orderSn: {orderSn}");
        var account = HalvexLogin.SignedIn;
        HalvexSDKHelper.Post(new IAPErrorParam { token = account.token, uid = account.uid, orderSn = orderSn, extra = reason },
            Address.SupplementIosOrder, OnPurchaseFailed);
        var wasAwaited = _waitTip != null;
        EndPurchase(productId);
        if (wasAwaited)
            HalvexIAPRetEvent?.Invoke(new() { productId = productId, orderSn = orderSn, failedType = reason });
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Object.SurvivesScenes = true;
        (Store.PurchaseSucceedCallback, Store.PurchaseFailedCallback) = (IosIAPProcessPurchase, IosIAPPurchaseFailed);
    }

    /// <summary>A transaction that is not verified stays open at the store, which can report it again.</summary>
    void OnVerifyReceipt(DownloadHandler? reply, bool succeeded, HalvexIAPRet paid)
    {
        var isVerified = HalvexSDKHelper.TryReadAndLog(nameof(OnVerifyReceipt), reply, succeeded, out ReceiptRet? ret) && ret.code == 0;
        HalvexLog.Log($"OnVerifyReceipt wait tip shown: {_waitTip != null}");
        EndPurchase(paid.productId);
        if (!isVerified)
            return;
        Store.FinishTransaction(paid.transactionId);
        HalvexIAPRetEvent?.Invoke(paid);
    }

    static void OnPurchaseFailed(DownloadHandler? reply, bool succeeded) => HalvexLog.Log($"OnPurchaseFailed :  content: {reply?.text}  succeed: {succeeded}");

    void EndPurchase(string productId)
    {
        _purchaseInProgressDic[productId] = false;
        _waitTip?.DestroyNow();
        _waitTip = null;
    }
}
