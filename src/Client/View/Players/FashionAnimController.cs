using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Client;

/// <summary>Lets parts of an outfit move when their wearer makes a notable play.</summary>
public sealed class FashionAnimController(Player player, SceneObject? go) : Player.IListener, PlayerActionEventHandler.IListener, IOnlooker, IGone
{
    readonly SortedList<PartEnum, FashionAnim> _anims = Collect(go);
    readonly Player _player = player;
    readonly SceneObject? wearer = go;

    bool IGone.IsGone => wearer is not null && wearer == null;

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
