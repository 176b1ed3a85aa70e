/*
 * Carries store traffic in two directions: requests leave through methods that write a log line,
 * and results arrive through the "On" methods. Relay logs a result and passes its payload
 * unchanged to the matching callback property. A callback must be set before its message arrives,
 * because a null one is skipped and the payload is not kept for later.
 */
using HalvexSDK;

namespace Courtlark.Client;

/// <summary>The bridge to the app store. This build has no store, so the requests only log; the "On" methods are the messages that a store sends.</summary>
public sealed class IOSIAPManager : MonoSingleton<IOSIAPManager>
{
    /// <summary>The store has loaded its product list.</summary>
    public bool IsInitialized { get; private set; }

    public Action<string>? PurchaseSucceedCallback { get; set; }
    public Action<string>? PurchaseFailedCallback { get; set; }
    public Action<string>? UnfinishedOrderCallback { get; set; }
    public Action<string>? FinishTransactionCallback { get; set; }

    public void InitProducts(string[] productIds)
    {
        // A new product request voids an earlier success until the store answers again.
        IsInitialized = false;
        HalvexLog.Log("IAP InitProducts");
    }

    public void BuyProduct(string productId, string customOrderId) => HalvexLog.Log("IAP BuyProduct");
    public void RestorePurchases() => HalvexLog.Log("IAP RestorePurchases");
    public void CheckUnfinishedOrders() => HalvexLog.Log("IAP CheckUnfinishedOrders");
    public void FinishTransaction(string transactionId) => HalvexLog.Log("IAP FinishTransaction");

    public void OnInitProductsResult(string message)
    {
        // Only the exact text "success" sets the flag. Because of |=, a different message
        // afterwards leaves it set; only InitProducts clears it.
        IsInitialized |= message == "success";
        HalvexLog.Log($"IAP Init Result: {message}");
    }

    public void OnPurchaseSucceed(string payload) => Relay("IAP Purchase Success:", payload, PurchaseSucceedCallback);
    public void OnPurchaseFailed(string payload) => Relay("IAP Purchase Failed: ", payload, PurchaseFailedCallback);
    /// <summary>
    /// A restore has no callback, so its payload ends in the log.
    /// </summary>
    public void OnRestoreCompleted(string payload) => Relay("IAP Restore: ", payload, null);
    public void OnUnfinishedOrder(string payload) => Relay("IAP Unfinished Order: ", payload, UnfinishedOrderCallback);
    public void OnFinishTransaction(string payload) => Relay("IAP OnFinishTransaction Order: ", payload, FinishTransactionCallback);

    protected override void OnCreated()
    {
        base.OnCreated();
        // Keeps the object, with its flag and callbacks, through a change of scene.
        Object.SurvivesScenes = true;
    }

    static void Relay(string heading, string payload, Action<string>? callback)
    {
        HalvexLog.Log(heading + payload);
        callback?.Invoke(payload);
    }
}
