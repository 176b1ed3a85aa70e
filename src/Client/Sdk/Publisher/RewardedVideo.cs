namespace Courtlark.Client;

/// <summary>The native library for rewarded videos. Without a native side no video is ever ready.</summary>
public sealed class RewardedVideo
{
    readonly NativeObject library = NativeSide.Create("RewardedVideo");

    public void Init(string appId, string appKey) => library.Call(nameof(Init), appId, appKey);
    public void SetLogDebug(bool isOn) => library.Call(nameof(SetLogDebug), isOn);

    /// <param name="listener">Called on any thread.</param>
    public void Listen(Action<RewardedVideoEvent> listener) => library.Call(nameof(Listen), listener);

    /// <param name="settings">A JSON object.</param>
    public void Load(string placementId, string settings) => library.Call(nameof(Load), placementId, settings);
    public bool IsReady(string placementId) => library.Call<bool>(nameof(IsReady), placementId);
    public void Show(string placementId) => library.Call(nameof(Show), placementId);
}
