namespace Courtlark.Client;

/// <summary>A one-shot HTTP request, whose caller may be gone before the reply comes.</summary>
public sealed class WWWHelper(string _link, RequestResult? _callback)
{
    public void Get() => OtherSDK.MonoHelper.Instance.Run(GetAsync());
    public void Post(string postData) => OtherSDK.MonoHelper.Instance.Run(PostAsync(postData));

    public IEnumerator<Wait> GetAsync() => JsonRequest.Send(_link, null, false, _callback, Log.Error);
    public IEnumerator<Wait> PostAsync(string postData) => JsonRequest.Send(_link, postData, OtherSDKConfig.IsDebug, _callback, Log.Error);
}
