namespace HalvexSDK;

/// <summary>One request of the account SDK to its service.</summary>
public sealed class HalvexWWW(string _link, RequestResult? _callback)
{
    public void Get() => MonoHelper.Instance.Run(GetAsync());
    public void Post(string body) => MonoHelper.Instance.Run(PostAsync(body));

    public IEnumerator<Wait> GetAsync() => JsonRequest.Send(_link, null, false, _callback, HalvexLog.LogError);
    public IEnumerator<Wait> PostAsync(string body) => JsonRequest.Send(_link, body, HalvexSDKHelper.Config.IsDebug, _callback, HalvexLog.LogError);
}
