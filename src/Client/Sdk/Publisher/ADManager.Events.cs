/*
 * Turns the video library's events into game actions. OnVideoEvent logs each event and notes in
 * hadVideoEnd whether the video was watched; the Close event then reads that flag, reports a
 * watched video and ends the match offer. InitADSDK must set the dispatcher before it starts
 * listening, because RunOnKerroThread relies on it.
 */
using HalvexSDK;
using LogEvent;

namespace Courtlark.Client;

// The library's events. They come on any thread, so most of them only queue what is to be done.
public sealed partial class ADManager
{
    /// <summary>
    /// Guards the start callback, which is set by ShowVideo and taken by the library's thread.
    /// </summary>
    readonly Lock _callbackLock = new();
    MainThreadQueue? dispatcher;

    public Action? showVoideoCallback
    {
        get { lock (_callbackLock) return field; }
        set { lock (_callbackLock) field = value; }
    }

    void OnVideoEvent(RewardedVideoEvent video)
    {
        var failure = video.Step is RewardedVideoStep.LoadFail or RewardedVideoStep.PlayFail ? $"--erg.code:{video.ErrorCode}--msg:{video.ErrorMessage}" : "";
        var details = video.CallbackInfo is { } info ? $" {HalvexJson.Write(info)}" : "";
        Log.Info($"Developer callback onAd{video.Step} :{video.PlacementId}{failure}{details}");
        switch (video.Step)
        {
            case RewardedVideoStep.VideoStart:
                OnVideoStart();
                break;
            case RewardedVideoStep.VideoEnd or RewardedVideoStep.Reward:
                // Either event is enough to count the video as watched, and it has to be noted
                // before the queued close action runs.
                hadVideoEnd = 1;
                break;
            case RewardedVideoStep.PlayFail:
                hadVideoEnd = 0;
                RunOnKerroThread(() => OnPlayFail(video.ErrorMessage));
                break;
            case RewardedVideoStep.Close:
                RunOnKerroThread(OnVideoClosed);
                break;
        }
    }

    void OnVideoStart()
    {
        Action? callback;
        // Reading and clearing under one lock lets each callback run at most once. Lock can be
        // entered again by the same thread, so the property's own lock does not block here.
        lock (_callbackLock)
            (callback, showVoideoCallback) = (showVoideoCallback, null);
        RunOnKerroThread(() =>
        {
            // Fetches the next video as soon as this one starts, so that one is ready for the next
            // request.
            LoadVideo();
            callback?.Invoke();
        });
    }

    void OnPlayFail(string message)
    {
        EndMatchOffer(wasWatched: false);
        EventLogger.RewardedVideoShowFail(scene_id, message);
    }

    void OnVideoClosed()
    {
        Log.Info($"ADManager onAdVideoClosedEvent - hadVideoEnd={hadVideoEnd}, isClickADCurMatch={isClickADCurMatch}, scene_id={scene_id}");
        // Read when the queued action runs, not when the event arrives.
        var wasWatched = hadVideoEnd == 1;
        if (wasWatched)
        {
            SendVideoOver();
            EventLogger.RewardedVideoShowSuccess(scene_id);
        }
        else
        {
            Log.Warning("ADManager: onAdVideoClosedEvent called but hadVideoEnd is 0, this might indicate callback order issue");
        }
        EndMatchOffer(wasWatched);
    }

    /// <summary>After a watched video the offer's script shows the result, when the server has answered the report.</summary>
    void EndMatchOffer(bool wasWatched)
    {
        // Clearing the flag makes the end happen once. If PlayFail is followed by Close, the first
        // shows the result and the second returns here.
        if (!isClickADCurMatch)
            return;
        if (!wasWatched)
            SendMatchResult(0);
        isClickADCurMatch = false;
        DestoryAdView();
    }

    /// <summary>No exception goes back into the library. The dispatcher is held from before the library hears of us.</summary>
    void RunOnKerroThread(Action action)
    {
        // On the dispatcher's own thread the action finishes before this method returns; from
        // another thread it runs later. The road only tells the two apart in the log.
        if (dispatcher!.IsCurrentThread)
            Guard("direct");
        else
            dispatcher.Post(() => Guard("posted"));

        void Guard(string road)
        {
            try
            {
                action();
            }
            catch (Exception error)
            {
                Log.Error($"ADManager action exception ({road}): {error}");
            }
        }
    }
}
