using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Client;

public enum PartEnum
{
    epaulet,
    encircle,
    back,
    r_jewelry,
    l_jewelry,
    shoes,
    head,
    jacket,
    pants,
    count,
}

/// <summary>A part of an outfit that moves by itself, and once more when its wearer makes a play that it knows.</summary>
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
    const string EventTrigger = "EventTrigger";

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
        if (_idleAnimClip != null)
            _animator.Instead[IdleStateName] = _idleAnimClip;
        if (_eventAnimClip != null)
            _animator.Instead[EventAnimStateName] = _eventAnimClip;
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
        _animator?.Trigger(EventTrigger);
    }

    public void PlaybackCompleted()
    {
        IsPlaying = false;
        _lastPlayTime = Clock.Now;
    }
}

/// <summary>Lets parts of an outfit move when their wearer makes a notable play.</summary>
public sealed class FashionAnimController(Player player, SceneObject? go) : Player.IListener, PlayerActionEventHandler.IListener, IOnlooker, IGone
{
    readonly SortedList<PartEnum, FashionAnim> _anims = Collect(go);
    readonly Player _player = player;
    readonly SceneObject? _wearer = go;

    bool IGone.IsGone => _wearer is not null && _wearer == null;

    static SortedList<PartEnum, FashionAnim> Collect(SceneObject? go)
    {
        SortedList<PartEnum, FashionAnim> parts = [];
        foreach (var part in go?.AllBelow<FashionAnim>() ?? [])
            parts.TryAdd(part.Part, part);
        return parts;
    }

    public void RegisterListeners()
    {
        _player.AddListener(this);
        _player.eventHandler?.AddListener(this);
    }

    public void UnregisterListeners()
    {
        _player.eventHandler?.RemoveListener(this);
        _player.RemoveListener(this);
    }

    static bool IsAnimReady(FashionAnim anim, FashionAnim.EventType eventType) => !anim.IsPlaying && !anim.IsCoolDown && (anim.Event & eventType) != 0;

    FashionAnim? TryGetAvailableAnim(FashionAnim.EventType eventType)
    {
        foreach (var anim in _anims.Values)
            if (IsAnimReady(anim, eventType))
                return anim;
        return null;
    }

    void Answer(Player sender, FashionAnim.EventType play)
    {
        if (_anims.Count > 0 && sender == _player && play != FashionAnim.EventType.None && !_player.match.IsInState(MatchState.State.eTipOff))
            TryGetAvailableAnim(play)?.PlayEventAnim();
    }

    void PlayerActionEventHandler.IListener.OnEvent(AnimEvent animEvent, Player sender, object? context) => Answer(sender, animEvent switch
    {
        AnimEvent.ePickupBall when sender.m_StateMachine.m_curState?.m_eState == PlayerState.State.eBodyThrowCatch => FashionAnim.EventType.bodyThrowCatch,
        AnimEvent.eRebound => FashionAnim.EventType.rebound,
        AnimEvent.eSteal => FashionAnim.EventType.steal,
        AnimEvent.eBlock when context is true => FashionAnim.EventType.block,
        _ => FashionAnim.EventType.None,
    });

    void Player.IListener.OnShowPartnerAnimator(int condition, Player sender)
    {
        if (condition == (int)PartnerActionCondition.Cross)
            Answer(sender, FashionAnim.EventType.crossOver);
    }
}
