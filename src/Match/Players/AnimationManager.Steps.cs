/*
 * Update takes the fading clips first, then the base clip, then the overlay; it drops what has
 * stopped, and only then moves the player. Advance runs a clip's time and calls event handlers,
 * which may stop or start clips, so fields are read again after it. A clip ends by Reset, which
 * clears isPlaying and the weight; the clean-up goes by these. Root motion comes from the base and
 * fading clips, not from the overlay.
 */
namespace Courtlark.Match;

/// <summary>A player's clips in a step: times run on, events fire, fading clips leave, and the root moves the player.</summary>
public sealed partial class AnimationManager
{
    public void Update(Number deltaTime)
    {
        UpdateFading(deltaTime);
        if (_curInfo != null && !_ignoreCurrent)
        {
            Advance(_curInfo, deltaTime);
            // The weight grows as the fading clip's shrinks: with a blend of 0.2 s, a step of 0.05
            // s leaves 0.15 against 0.05.
            if (_curInfo is { } cur)
                cur.blendWeight = Math.Min(BlendConfig.GetLength(LastFading?.clipName ?? "", cur.clipName), cur.blendWeight + deltaTime);
        }
        if (_mixedInfo != null && !_ignoreCurrent)
        {
            Advance(_mixedInfo, deltaTime);
            if (_mixedInfo is { } mixed)
                mixed.blendWeight = Number.zero;
        }
        _ignoreCurrent = false;

        DropStopped(ref _curInfo);
        DropStopped(ref _mixedInfo);
        ApplyRootMotion();
    }

    /// <summary>Clips that fade out run on, and still have their events, until their weight is used up.</summary>
    void UpdateFading(Number deltaTime)
    {
        // By index, because a handler called in Advance may change the list, which would break a
        // foreach.
        for (var i = 0; i < _prevInfos.Count; i++)
        {
            var info = _prevInfos[i];
            if (!_ignoreCurrent)
                info.blendWeight -= deltaTime;
            Advance(info, deltaTime);
        }
        for (var i = 0; i < _prevInfos.Count; i++)
        {
            if (_prevInfos[i].blendWeight > Number.zero)
                continue;
            _prevInfos[i].Reset();
            _prevInfos.RemoveAt(i--);
        }
    }

    static void DropStopped(ref PlayInfo? info)
    {
        if (info is not { isPlaying: false })
            return;
        info.Reset();
        info = null;
    }

    void Advance(PlayInfo info, Number deltaTime)
    {
        if (info.animData is not { } data)
        {
            info.Reset();
            return;
        }

        var lastRealTime = info.realTime;
        var lastTime = info.time;
        info.time = lastTime + deltaTime * info.speed;
        FireEvents(info, data, deltaTime);

        // An event may have rewound the clip.
        var end = lastRealTime + (info.time - lastTime);
        // The end is measured without the clamp of realTime: from 0.98 a step of 0.04 reaches 1.02
        // and ends a clip of 1 s. Played backwards, a clip ends at 0.
        if ((end <= Number.zero || end >= data.duration) && data.wrapMode != WrapMode.Loop)
            info.Reset();
        // The root motion later in the step reads these indices.
        info.FindKeyFrames();
    }

    void FireEvents(PlayInfo info, AnimData data, Number deltaTime)
    {
        var now = info.realTime;
        // Just after a loop restarts this is negative, so an event at 0 still fires: 0.02 - 0.04 =
        // -0.02.
        var before = now - deltaTime * info.speed;
        evts.Clear();
        foreach (ref readonly var evt in data.eventDatas.AsSpan())
        {
            if (IsPassed(evt.time, before, now, info.speed))
                evts.Add(evt);
        }

        for (var i = 0; i < evts.Count; i++)
        {
            var evt = evts[i];
            if (_eventHandler.GetEventTrigger(evt.funcName) is not { } trigger)
                continue;

            var sign = System.Math.Sign(info.speed.raw);
            trigger(evt.objParameter ?? (string.IsNullOrEmpty(evt.stringParameter) ? null : evt.stringParameter));
            // A clip halted or reversed by its event goes back to that event's time, and the later
            // events of this step are dropped. At 2.14 in a loop of 1 s, an event at 0.12 sets the
            // time to 2.12.
            if (System.Math.Sign(info.speed.raw) != sign)
            {
                info.time -= info.realTime - evt.time;
                return;
            }
        }
    }

    /// <summary>
    /// The start of the span is left out and its end counts, so that an event on the border of two
    /// steps fires once. Time 0 needs its own case, as no earlier step ends there.
    /// </summary>
    static bool IsPassed(Number time, Number before, Number now, Number speed)
    {
        if (before == Number.zero && time == Number.zero)
            return true;
        if (before < time && time <= now)
            return true;
        if (now >= before)
            return false;
        return speed < Number.zero ? now <= time && time < before : time <= now || time > before;
    }

    void ApplyRootMotion()
    {
        if (_curInfo == null)
            return;
        if (LastFading is not { } last || !IsBlending(last, _curInfo))
        {
            _curInfo.ApplyRootMotion(1);
            return;
        }

        // Dividing by the sum makes the shares add up to 1.
        var total = _curInfo.blendWeight;
        foreach (var info in _prevInfos)
            total += info.blendWeight;
        foreach (var info in _prevInfos)
        {
            if (info.blendWeight > Number.zero)
                info.ApplyRootMotion(info.blendWeight / total);
        }
        _curInfo.ApplyRootMotion(_curInfo.blendWeight / total);
    }

    /// <summary>
    /// Mixes only when the last clip has less time left than the blend takes: at 0.85 of 1 s, 0.15
    /// is left, under a blend of 0.2. Otherwise the new clip moves the player alone.
    /// </summary>
    static bool IsBlending(PlayInfo last, PlayInfo cur) =>
        BlendConfig.GetLength(last.clipName, cur.clipName) > (last.animData?.duration ?? Number.zero) - last.time;
}
