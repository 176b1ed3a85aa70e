namespace Courtlark.Client;

public enum RewardedVideoStep
{
    Load,
    LoadFail,
    VideoStart,
    VideoEnd,
    PlayFail,
    Click,
    Reward,
    Close,
}

/// <summary>What the advertising library reports about a placement. Only failures have a code and a message.</summary>
public sealed record RewardedVideoEvent(
    RewardedVideoStep Step, string PlacementId, string ErrorCode = "", string ErrorMessage = "", IReadOnlyDictionary<string, string>? CallbackInfo = null);
