/*
 * Serves as the hub between the publisher's services and the client. Each Handle method takes one
 * kind of report and raises the matching event through Raise, so a subscriber's exception does not
 * reach the reporter. The two crash methods go through Ask instead, because they need an answer
 * back from the subscribers. Subscribers attach to the shared instance; SDKUpdateManager, for one,
 * takes its five update events from here.
 */
namespace Tovik;

public delegate void LoginDelegate(LoginRet ret);
public delegate void WakeupDelegate(WakeupRet ret);
public delegate void ShareDelegate(ShareRet ret);
/// <summary>
/// RelationDelegate and NearbyDelegate carry the same result type but are distinct types, so a
/// delegate object of one cannot be assigned to the other; a method such as onNearbyEvent fits
/// both.
/// </summary>
public delegate void RelationDelegate(RelationRet ret);
public delegate void NearbyDelegate(RelationRet ret);
public delegate void LocateDelegate(LocationRet ret);
public delegate void FeedbackDelegate(int flag, string desc);
/// <summary>
/// This delegate and the next return a value. With several subscribers, C# keeps only what the last
/// one returned.
/// </summary>
public delegate string CrashReportMessageDelegate();
public delegate byte[]? CrashReportDataDelegate();
public delegate void ShowADDelegate(ADRet ret);
public delegate void QueryGroupDelegate(GroupRet ret);
public delegate void CreateToloGroupDelegate(GroupRet ret);
public delegate void JoinToloGroupDelegate(GroupRet ret);
public delegate void RealNameAuthDelegate(RealNameAuthRet ret);
/// <summary>
/// One type serves three events, for ordinary, monthly and goods payments. The event that is raised
/// is what tells the kinds apart, as the handler gets only the result string.
/// </summary>
public delegate void PayResult(string result);
public delegate void AddToloCardDelegate(CardRet ret);
public delegate void ADBackPressedDelegate(ADRet ret);
public delegate void BindGroupDelegate(GroupRet ret);
public delegate void UnbindGroupDelegate(GroupRet ret);
public delegate void QueryPimGroupKeyDelegate(GroupRet ret);
/// <summary>
/// Has the same parameters as SDKUpdateManager.OnCheckUpdateDelegate but is another type, which is
/// why that class relays the call by a method of its own.
/// </summary>
public delegate void CheckUpdateDelegate(long newApkSize, string newFeature, long patchSize, int status, string updateDownloadUrl, int updateMethod);
public delegate void DownloadAppProgressDelegate(long receiveDataLen, long totalDataLen);
public delegate void DownloadAppStateDelegate(int state, int errorCode, string errorMsg);
public delegate void DownloadStoreProgressDelegate(string url, long receiveDataLen, long totalDataLen);
public delegate void DownloadStoreStateDelegate(string url, int state, int errorCode, string errorMsg);

/// <summary>Passes what the publisher's services report on to whoever has subscribed. A subscriber's failure is logged and goes no further.</summary>
public sealed class TovikEvent : Singleton<TovikEvent>
{
    /// <summary>
    /// Other classes can only add or remove handlers; raising is left to the Handle methods. The
    /// hub keeps a reference to each subscriber's target, so an object that should go away must
    /// remove its handler first.
    /// </summary>
    public event LoginDelegate? LoginEvent;
    public event WakeupDelegate? WakeupEvent;
    public event ShareDelegate? ShareEvent;
    public event RelationDelegate? RelationEvent;
    public event NearbyDelegate? NearbyEvent;
    public event LocateDelegate? LocateEvent;
    public event FeedbackDelegate? FeedbackEvent;
    public event CrashReportMessageDelegate? CrashReportMessageEvent;
    public event CrashReportDataDelegate? CrashReportDataEvent;
    public event ShowADDelegate? ShowADEvent;
    public event QueryGroupDelegate? QueryGroupEvent;
    public event CreateToloGroupDelegate? CreateToloGroupEvent;
    public event JoinToloGroupDelegate? JoinToloGroupEvent;
    public event RealNameAuthDelegate? RealNameAuthEvent;
    public event PayResult? PayResultEvent;
    public event PayResult? PayMonthResultEvent;
    public event PayResult? PayGoodsResultEvent;
    public event AddToloCardDelegate? AddToloCardEvent;
    public event ADBackPressedDelegate? ADBackPressedEvent;
    public event BindGroupDelegate? BindGroupEvent;
    public event UnbindGroupDelegate? UnbindGroupEvent;
    public event QueryPimGroupKeyDelegate? QueryPimGroupKeyEvent;
    public event CheckUpdateDelegate? CheckUpdateEvent;
    public event DownloadAppProgressDelegate? DownloadAppProgressEvent;
    public event DownloadAppStateDelegate? DownloadAppStateEvent;
    public event DownloadStoreProgressDelegate? DownloadStoreProgressEvent;
    public event DownloadStoreStateDelegate? DownloadStoreStateEvent;

    /// <summary>
    /// The event is read inside the lambda, at the moment of raising, and with no subscriber the
    /// report is dropped without a log entry.
    /// </summary>
    public void HandleLoginNotify(LoginRet ret) => Raise(() => LoginEvent?.Invoke(ret));
    public void HandleWakeupNofify(WakeupRet ret) => Raise(() => WakeupEvent?.Invoke(ret));
    public void HandleShareNofify(ShareRet ret) => Raise(() => ShareEvent?.Invoke(ret));
    public void HandleRelationNofify(RelationRet ret) => Raise(() => RelationEvent?.Invoke(ret));
    /// <summary>
    /// Despite its name this reports persons nearby and raises NearbyEvent. The player's own
    /// position comes through HandleLocationGotNotify.
    /// </summary>
    public void HandleLocationNotify(RelationRet ret) => Raise(() => NearbyEvent?.Invoke(ret));
    public void HandleLocationGotNotify(LocationRet ret) => Raise(() => LocateEvent?.Invoke(ret));
    public void HandleFeedbackNotify(int flag, string desc) => Raise(() => FeedbackEvent?.Invoke(flag, desc));
    public void HandleShowADNotify(ADRet ret) => Raise(() => ShowADEvent?.Invoke(ret));
    public void HandleQueryGroupInfoNotify(GroupRet ret) => Raise(() => QueryGroupEvent?.Invoke(ret));
    public void HandleCreateToloGroupNotify(GroupRet ret) => Raise(() => CreateToloGroupEvent?.Invoke(ret));
    public void HandleJoinToloGroupNotify(GroupRet ret) => Raise(() => JoinToloGroupEvent?.Invoke(ret));
    public void HandleRealNameAuthNotify(RealNameAuthRet ret) => Raise(() => RealNameAuthEvent?.Invoke(ret));
    public void HandlePayNotify(string result) => Raise(() => PayResultEvent?.Invoke(result));
    public void HandlePayMonthNotify(string result) => Raise(() => PayMonthResultEvent?.Invoke(result));
    public void HandlePayGoodsNotify(string result) => Raise(() => PayGoodsResultEvent?.Invoke(result));
    public void HandleAddToloCardNotify(CardRet ret) => Raise(() => AddToloCardEvent?.Invoke(ret));
    public void HandleADBackPressedNotify(ADRet ret) => Raise(() => ADBackPressedEvent?.Invoke(ret));
    public void HandleBindGroupNotify(GroupRet ret) => Raise(() => BindGroupEvent?.Invoke(ret));
    public void HandleUnbindGroupNotify(GroupRet ret) => Raise(() => UnbindGroupEvent?.Invoke(ret));
    public void HandleQueryGroupKeyNotify(GroupRet ret) => Raise(() => QueryPimGroupKeyEvent?.Invoke(ret));

    /// <summary>
    /// The start of the update path: from here to CheckUpdateEvent, then to SDKUpdateManager, which
    /// ends the wait and calls the screen's delegate.
    /// </summary>
    public void HandleCheckNeedUpdateInfo(long newApkSize, string newFeature, long patchSize, int status, string updateDownloadUrl, int updateMethod) =>
        Raise(() => CheckUpdateEvent?.Invoke(newApkSize, newFeature, patchSize, status, updateDownloadUrl, updateMethod));

    /// <summary>
    /// Received comes before total here and in each relay after it. Both are long, so a swap would
    /// compile unnoticed.
    /// </summary>
    public void HandleDownloadAppProgressChanged(long receiveDataLen, long totalDataLen) =>
        Raise(() => DownloadAppProgressEvent?.Invoke(receiveDataLen, totalDataLen));

    /// <summary>
    /// State comes before the error code; both are int, so the compiler would not catch a swap here
    /// either.
    /// </summary>
    public void HandleDownloadAppStateChanged(int state, int errorCode, string errorMsg) =>
        Raise(() => DownloadAppStateEvent?.Invoke(state, errorCode, errorMsg));

    public void HandleDownloadStoreProgressChanged(string url, long receiveDataLen, long totalDataLen) =>
        Raise(() => DownloadStoreProgressEvent?.Invoke(url, receiveDataLen, totalDataLen));

    public void HandleDownloadStoreStateChanged(string url, int state, int errorCode, string errorMsg) =>
        Raise(() => DownloadStoreStateEvent?.Invoke(url, state, errorCode, errorMsg));

    /// <summary>
    /// The reporter gets an empty string, not null, when nobody answers or a subscriber fails.
    /// </summary>
    public string HandleCrashMessageNotify() => Ask(() => CrashReportMessageEvent?.Invoke()) ?? "";
    /// <summary>
    /// Here null is passed on as it is, so the reporter must accept it.
    /// </summary>
    public byte[]? HandleCrashDataNotify() => Ask(() => CrashReportDataEvent?.Invoke());

    /// <summary>
    /// Carries a return value out of Raise, which takes only an Action, by letting the lambda write
    /// to a captured local. If a subscriber throws, the assignment is never reached and the answer
    /// stays null, even if an earlier subscriber had returned something. T must be a class so that
    /// null can stand for no answer.
    /// </summary>
    static T? Ask<T>(Func<T?> subscribers) where T : class
    {
        T? answer = null;
        Raise(() => answer = subscribers());
        return answer;
    }

    /// <summary>
    /// The whole subscriber list runs as one guarded action. An exception therefore also skips the
    /// subscribers that come after the one that threw.
    /// </summary>
    static void Raise(Action subscribers) => Guarded.Run(subscribers);
}
