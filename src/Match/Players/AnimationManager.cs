using System.Collections.Concurrent;

namespace Courtlark.Match;

/// <summary>
/// Plays a player's sampled clips inside the match: their root moves the player, their events act at exact times. A base
/// clip may run with an overlay clip for the upper body, which is named like a clip with the mixing tag. The views mirror
/// all of it; nothing here is drawn.
/// </summary>
public sealed partial class AnimationManager
{
    public enum WrapMode { Default = 0, Once = 1, Clamp = 1, Loop = 2, PingPong = 4, ClampForever = 8 }

    /// <summary>A view that plays along.</summary>
    public interface IView
    {
        void Play(string clip);
        void CrossFade(string lastClip, string newClip, Number length);
        void Stop();
        void SetTime(string clip, Number time);
        void SetSpeed(string clip, Number speed);
    }

    const int CLIPS_IN_MATCH = 80;

    /// <summary>The names that clips have as overlays, for all matches.</summary>
    static readonly ConcurrentDictionary<string, string> overlays = [];

    /// <summary>The names of clips without the tag of an overlay, for all matches.</summary>
    static readonly ConcurrentDictionary<string, string> originals = [];

    readonly ListenerList<IView> _listeners = new();
    readonly Player _player;
    readonly PlayerActionEventHandler _eventHandler;

    /// <summary>With room for the clips of a whole match.</summary>
    readonly Dictionary<string, PlayInfo> _infos = new(2 * CLIPS_IN_MATCH);
    readonly Spares<PlayInfo> spareInfos;

    /// <summary>Base clips that fade out, the oldest first.</summary>
    readonly List<PlayInfo> _prevInfos = new(8);

    readonly List<AnimEventData> evts = new(8);
    readonly IReadOnlyDictionary<string, string>? positionActions;
    readonly IReadOnlyDictionary<string, string>? roleActions;
    readonly Dictionary<string, string>? positionActionOriginNames;
    readonly Dictionary<string, string>? roleActionOriginNames;
    PlayInfo? _curInfo;
    PlayInfo? _mixedInfo;

    /// <summary>A clip that was started since the last step stays at its beginning in the next.</summary>
    bool _ignoreCurrent;

    public AnimationManager(Player player)
    {
        _player = player;
        _eventHandler = player.eventHandler;
        spareInfos = new(CLIPS_IN_MATCH, () => new(player));
        var specialActions = ConfigManager.Instance.GetConfig<SpecialActionConfig>();
        positionActions = specialActions.GetPositionActions(player.m_position);
        roleActions = specialActions.GetRoleActions(player.m_roleInfo.id);
        positionActionOriginNames = Reverse(positionActions);
        roleActionOriginNames = Reverse(roleActions);
    }

    public static AnimationBlendConfig BlendConfig => ConfigManager.Instance.GetConfig<AnimationBlendConfig>();

    /// <summary>The overlay clip while one plays, else the base clip.</summary>
    public PlayInfo? curPlayInfo => _mixedInfo ?? _curInfo;

    MatchTracer Tracer => _player.match.tracer;

    public void AddListener(IView? listener, int priority = 0) => _listeners.Add(listener, priority);

    public void RemoveListener(IView? listener) => _listeners.Remove(listener);

    public void NotifyPlay(string clip) => _listeners.Tell(clip, static (view, clip) => view.Play(clip));

    public void NotifyCrossFade(string lastClip, string newClip, Number length) =>
        _listeners.Tell(lastClip, newClip, length, static (view, lastClip, newClip, length) => view.CrossFade(lastClip, newClip, length));

    public void NotifyStop() => _listeners.Tell(static view => view.Stop());

    public void NotifySetTime(string clip, Number time) => _listeners.Tell(clip, time, static (view, clip, time) => view.SetTime(clip, time));

    public void NotifySetSpeed(string clip, Number speed) => _listeners.Tell(clip, speed, static (view, clip, speed) => view.SetSpeed(clip, speed));

    /// <summary>Starts a clip at once. The base clip that plays already goes on; an overlay always starts anew.</summary>
    public PlayInfo Play(string clip, bool enableRootMotion)
    {
        var info = IsOverlay(clip) ? PlayOverlay(clip) : PlayBase(clip);
        SetPlaying(info, enableRootMotion);
        NotifyPlay(clip);
        Tracer.Log(TraceType.Play, _player.index, clip);
        _ignoreCurrent = true;
        return info;
    }

    /// <summary>Blends from the base clip to another. An overlay starts anew in place of the last one.</summary>
    public PlayInfo CrossFade(string clip, bool enableRootMotion)
    {
        var lastClip = "";
        Number length;
        PlayInfo info;
        if (IsOverlay(clip))
        {
            lastClip = _mixedInfo?.clipName ?? "";
            length = Number.zero;
            info = _mixedInfo = Restart(clip);
            SetPlaying(info, enableRootMotion);
        }
        else
        {
            info = FadeToBase(clip);
            SetPlaying(info, enableRootMotion);
            length = CoreConst.CROSS_FADE_LENGTH;
            if (LastFading is { } last)
            {
                lastClip = last.clipName;
                length = last.blendWeight = BlendConfig.GetLength(lastClip, clip);
            }
        }

        info.blendWeight = Number.zero;
        NotifyCrossFade(lastClip, clip, length);
        Tracer.Log(TraceType.CrossFade, _player.index, clip, length);
        _ignoreCurrent = true;
        return info;
    }

    /// <summary>Blends to the clip for the upper body only.</summary>
    public PlayInfo CrossFadeOverlay(string clip, bool enableRootMotion) =>
        CrossFade(overlays.GetOrAdd(clip, name => name + CoreConst.MIXING_TAG), enableRootMotion);

    public PlayInfo CrossFade(string clip, Number speed, bool enableRootMotion)
    {
        var info = CrossFade(clip, enableRootMotion);
        SetSpeed(speed);
        return info;
    }

    /// <summary>Ends all clips. A base clip under an overlay is dropped as it is and still counts as playing.</summary>
    public void Stop()
    {
        ResetFading();
        curPlayInfo?.Reset();
        _curInfo = null;
        _mixedInfo = null;
        NotifyStop();
    }

    /// <summary>The record of a clip, made when the clip is first named.</summary>
    public PlayInfo GetPlayInfo(string clip)
    {
        if (_infos.TryGetValue(clip, out var info))
            return info;

        var name = originals.GetOrAdd(clip, RemoveMixingTag);
        if (!_infos.TryGetValue(name, out info))
        {
            info = spareInfos.Take();
            info.Take(name, FindData(name));
            _infos.Add(name, info);
            Tracer.Log(TraceType.BuildPlayInfo, _player.index, name, info.animData != null ? Number.one : Number.zero);
        }
        _infos[clip] = info;
        return info;
    }

    public RootMotion GetRootMotion(string clip) => GetPlayInfo(clip).rootMotion;

    public void SetSpeed(string clip, Number speed) => SetSpeed(GetPlayInfo(clip), speed);

    /// <summary>Sets the speed of the overlay clip while one plays, else of the base clip.</summary>
    public void SetSpeed(Number speed)
    {
        if (curPlayInfo is { } info)
            SetSpeed(info, speed);
    }

    public bool IsPlaying(string clip) => GetPlayInfo(clip).isPlaying;

    public Number GetSpeed(string clip) => GetPlayInfo(clip).speed;

    /// <summary>Frames per second; 0 for a clip without samples.</summary>
    public Number GetFrameRate(string clip) => FindData(clip)?.frameRate ?? Number.zero;

    /// <summary>Seconds; 0 for a clip without samples.</summary>
    public Number GetDuration(string clip) => FindData(clip)?.duration ?? Number.zero;

    /// <summary>The clip that the player's role, or else its position, plays in place of the named one.</summary>
    public string GetSpecialAction(string name) => Substitute(name, roleActions, positionActions);

    /// <summary>The clip that a special clip stands for.</summary>
    public string GetOriginAction(string name) => Substitute(name, roleActionOriginNames, positionActionOriginNames);

    public bool GetWorldNodePos(SampleNode node, Number time, out Vector3 position)
    {
        position = Vector3.zero;
        return curPlayInfo is { } info && GetWorldNodePos(node, info, time, out position);
    }

    /// <summary>The court position of a node at a time of a clip that is playing.</summary>
    public bool GetWorldNodePos(SampleNode node, PlayInfo playInfo, Number time, out Vector3 position)
    {
        position = Vector3.zero;
        if (playInfo.animData is not { } data
            || !data.GetNode(SampleNode.Root, time, out var root)
            || !data.GetNode(SampleNode.Root, playInfo.time, out var now))
            return false;

        if (node == SampleNode.Root)
        {
            position = _player._position + _player._rotation * (root.position - now.position);
            return true;
        }
        if (!data.GetNode(node, time, out var pose))
            return false;

        var turn = Quaternion.Euler(Number.zero, root.horiAngle, Number.zero) * Player.PRESET_ROOT_ROT;
        position = _player._position + _player._rotation * (root.position + turn * pose.position * _player._scale);
        return true;
    }

    /// <summary>Where a node is in the clip's own space.</summary>
    public static bool GetNodePosition(BodyType bodyType, SampleNode node, string clip, Number time, out Vector3 position)
    {
        position = Vector3.zero;
        if (AnimationSampleManager.Instance.GetAnimData(bodyType, clip) is not { } data || !data.GetNode(node, time, out var pose))
            return false;
        position = pose.position;
        return true;
    }

    internal static string RemoveMixingTag(string clip)
    {
        var tag = clip.IndexOf(CoreConst.MIXING_TAG, StringComparison.Ordinal);
        return tag < 0 ? clip : clip.Remove(tag, CoreConst.MIXING_TAG.Length);
    }

    static bool IsOverlay(string clip) => clip.Contains(CoreConst.MIXING_TAG);

    static Dictionary<string, string>? Reverse(IReadOnlyDictionary<string, string>? actions)
    {
        if (actions == null)
            return null;
        var origins = new Dictionary<string, string>();
        foreach (var (name, special) in actions)
            origins[special] = name;
        return origins;
    }

    static string Substitute(string name, IReadOnlyDictionary<string, string>? first, IReadOnlyDictionary<string, string>? second)
    {
        if ((first != null && first.TryGetValue(name, out var other)) || (second != null && second.TryGetValue(name, out other)))
            return string.IsNullOrEmpty(other) ? name : other;
        return name;
    }

    AnimData? FindData(string clip) => AnimationSampleManager.Instance.GetAnimData(_player.m_bodyType, GetSpecialAction(clip));

    PlayInfo? LastFading => _prevInfos.Count > 0 ? _prevInfos[^1] : null;

    PlayInfo PlayBase(string clip)
    {
        ResetFading();
        if (_curInfo?.clipName != clip)
        {
            _curInfo?.Reset();
            _curInfo = Restart(clip);
        }
        if (_mixedInfo != _curInfo)
            _mixedInfo?.Reset();
        _mixedInfo = null;
        return _curInfo;
    }

    PlayInfo PlayOverlay(string clip)
    {
        _mixedInfo?.Reset();
        return _mixedInfo = Restart(clip);
    }

    PlayInfo FadeToBase(string clip)
    {
        if (_curInfo?.clipName == clip)
            return _curInfo;
        if (_curInfo != null)
            _prevInfos.Add(_curInfo);
        _curInfo = Restart(clip);
        _prevInfos.Remove(_curInfo);
        return _curInfo;
    }

    PlayInfo Restart(string clip)
    {
        var info = GetPlayInfo(clip);
        info.Reset();
        return info;
    }

    void ResetFading()
    {
        foreach (var info in _prevInfos)
            info.Reset();
        _prevInfos.Clear();
    }

    void SetPlaying(PlayInfo info, bool enableRootMotion)
    {
        info.isPlaying = true;
        info.enableRootMotion = enableRootMotion;
        NotifySetSpeed(info.clipName, info.speed);
        Tracer.Log(TraceType.AnimSetSpeed, _player.index, info.clipName, info.speed);
    }

    void SetSpeed(PlayInfo info, Number speed)
    {
        info.speed = speed;
        NotifySetSpeed(info.clipName, speed);
    }
}
