namespace Courtlark.Match;

public partial class Player
{
    /// <summary>What a player tells: the views, its talents and some match modes listen.</summary>
    public interface IListener
    {
        void OnPositioned() { }
        void OnRotated() { }
        void OnScaled() { }
        void OnStatisticsUpdated(PlayerStatistics.StatType type, PlayerStatistics playerStatistics) { }
        void OnInsufficientStamina() { }
        void OnGrabBall(UBasketball ball, bool bCatch) { }
        void OnDropBall(UBasketball ball) { }
        void OnBuffStateChanged(SkillBuff buff) { }
        void OnEvent(EventType type, Player player) { }
        void OnPartnerPosition() { }
        void OnShowPartnerAnimator(int condition, Player player) { }
        void OnPlayerFashionDeformation(FashionDeformationCondition condition, uint value) { }
        void OnPlayerTalentShow(uint curTalentID, Player player) { }
        void OnPlayerUpdateMVPScore(Number curScore, Player sender) { }
        void OnActiveTalent(Player sender, Player? target, uint curTalentID) { }
    }

    /// <summary>What events carry that only tell success or failure.</summary>
    static readonly object succeeded = true, failed = false;

    readonly ListenerList<IListener> _listeners = new();

    public void AddListener(IListener? listener, int priority = 0) => _listeners.Add(listener, priority);

    public void RemoveListener(IListener? listener) => _listeners.Remove(listener);

    public void SetPlayerEvent(EventType type) => NotifyOnEvent(type, this);

    public void NotifyOnPositioned() => _listeners.Tell(static listener => listener.OnPositioned());

    public void NotifyOnRotated() => _listeners.Tell(static listener => listener.OnRotated());

    public void NotifyOnScaled() => _listeners.Tell(static listener => listener.OnScaled());

    public void NotifyOnStatisticsUpdated(PlayerStatistics.StatType type, PlayerStatistics playerStatistics) =>
        _listeners.Tell(type, playerStatistics, static (listener, type, playerStatistics) => listener.OnStatisticsUpdated(type, playerStatistics));

    public void NotifyOnInsufficientStamina() => _listeners.Tell(static listener => listener.OnInsufficientStamina());

    public void NotifyOnGrabBall(UBasketball ball, bool bCatch) =>
        _listeners.Tell(ball, bCatch, static (listener, ball, bCatch) => listener.OnGrabBall(ball, bCatch));

    public void NotifyOnDropBall(UBasketball ball) => _listeners.Tell(ball, static (listener, ball) => listener.OnDropBall(ball));

    public void NotifyOnBuffStateChanged(SkillBuff buff) => _listeners.Tell(buff, static (listener, buff) => listener.OnBuffStateChanged(buff));

    public void NotifyOnEvent(EventType type, Player player) =>
        _listeners.Tell(type, player, static (listener, type, player) => listener.OnEvent(type, player));

    public void NotifyOnPartnerPosition() => _listeners.Tell(static listener => listener.OnPartnerPosition());

    public void NotifyOnShowPartnerAniamtor(PartnerActionCondition condition, Player player) =>
        _listeners.Tell((int)condition, player, static (listener, condition, player) => listener.OnShowPartnerAnimator(condition, player));

    public void NotifyOnPlayerFashionDeformation(FashionDeformationCondition condition, uint value) =>
        _listeners.Tell(condition, value, static (listener, condition, value) => listener.OnPlayerFashionDeformation(condition, value));

    public void NotifyOnTalentShow(uint talentId, Player player) =>
        _listeners.Tell(talentId, player, static (listener, talentId, player) => listener.OnPlayerTalentShow(talentId, player));

    public void NotifyOnPlayerUpdateMVPScore(Number curScore, Player sender) =>
        _listeners.Tell(curScore, sender, static (listener, curScore, sender) => listener.OnPlayerUpdateMVPScore(curScore, sender));

    public void NotifyActiveTalent(Player sender, Player? target, uint talentId) =>
        _listeners.Tell(sender, target, talentId, static (listener, sender, target, talentId) => listener.OnActiveTalent(sender, target, talentId));

    /// <summary>Tells what the player does.</summary>
    public void Raise(PlayerActionEventHandler.AnimEvent animEvent, object? context = null) =>
        eventHandler.NotifyOnEvent(animEvent, this, context);

    public void Raise(PlayerActionEventHandler.AnimEvent animEvent, bool success) => Raise(animEvent, success ? succeeded : failed);
}
