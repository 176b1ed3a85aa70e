namespace Courtlark.Client;

/// <summary>A part of an outfit with an animation of its own, and another one for certain plays of its wearer.</summary>
public sealed class FashionAnim : Component
{
    [Flags]
    public enum EventType
    {
        None = 0,
        block = 1,
        rebound = 2,
        steal = 4,
        bodyThrowCatch = 8,
        crossOver = 16,
        all = -1,
    }

    const string IdleStateName = "Idle";
    const string EventAnimStateName = "EventAnim";
    const string EVENT_TRIGGER = "EventTrigger";

    [Setting] public PartEnum Part { get; set; }
    [Setting] public EventType Event { get; set; }
    [Setting] public Clip? _idleAnimClip;
    [Setting] public Clip? _eventAnimClip;

    /// <summary>Seconds.</summary>
    [Setting] public float _coolDownTime = 10;
    StateAnimator? _animator;
    float _lastPlayTime = float.MinValue;

    public bool IsPlaying { get; private set; }
    public bool IsCoolDown => Clock.Now - _lastPlayTime < _coolDownTime;

    protected override void OnCreated()
    {
        _animator = Object.Get<StateAnimator>();
        if (_animator == null)
            return;
        foreach (var (state, clip) in (ReadOnlySpan<(string, Clip?)>)[(IdleStateName, _idleAnimClip), (EventAnimStateName, _eventAnimClip)])
        {
            Log.Info($"FashionAnim Awake {state}");
            if (clip != null)
                _animator.Instead[state] = clip;
        }
        _animator.Left += state =>
        {
            if (state == EventAnimStateName)
                PlaybackCompleted();
        };
    }

    public void PlayEventAnim()
    {
        if (IsPlaying || IsCoolDown)
            return;
        IsPlaying = true;
        _animator?.Trigger(EVENT_TRIGGER);
    }

    public void PlaybackCompleted()
    {
        IsPlaying = false;
        _lastPlayTime = Clock.Now;
        Log.Info($"FashionAnim PlaybackCompleted  _lastPlayTime {_lastPlayTime}");
    }
}
