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
    static readonly object Succeeded = true, Failed = false;

    readonly ListenerList<IListener> _listeners = new();

    public void AddListener(IListener? listener, int priority = 0) => _listeners.Add(listener, priority);

    public void RemoveListener(IListener? listener) => _listeners.Remove(listener);

    public void SetPlayerEvent(EventType type) => NotifyOnEvent(type, this);

    public void NotifyOnPositioned()
    {
        foreach (var listener in _listeners)
            listener.OnPositioned();
    }

    public void NotifyOnRotated()
    {
        foreach (var listener in _listeners)
            listener.OnRotated();
    }

    public void NotifyOnScaled()
    {
        foreach (var listener in _listeners)
            listener.OnScaled();
    }

    public void NotifyOnStatisticsUpdated(PlayerStatistics.StatType type, PlayerStatistics playerStatistics)
    {
        foreach (var listener in _listeners)
            listener.OnStatisticsUpdated(type, playerStatistics);
    }

    public void NotifyOnInsufficientStamina()
    {
        foreach (var listener in _listeners)
            listener.OnInsufficientStamina();
    }

    public void NotifyOnGrabBall(UBasketball ball, bool bCatch)
    {
        foreach (var listener in _listeners)
            listener.OnGrabBall(ball, bCatch);
    }

    public void NotifyOnDropBall(UBasketball ball)
    {
        foreach (var listener in _listeners)
            listener.OnDropBall(ball);
    }

    public void NotifyOnBuffStateChanged(SkillBuff buff)
    {
        foreach (var listener in _listeners)
            listener.OnBuffStateChanged(buff);
    }

    public void NotifyOnEvent(EventType type, Player player)
    {
        foreach (var listener in _listeners)
            listener.OnEvent(type, player);
    }

    public void NotifyOnPartnerPosition()
    {
        foreach (var listener in _listeners)
            listener.OnPartnerPosition();
    }

    public void NotifyOnShowPartnerAniamtor(PartnerActionCondition condition, Player player)
    {
        foreach (var listener in _listeners)
            listener.OnShowPartnerAnimator((int)condition, player);
    }

    public void NotifyOnPlayerFashionDeformation(FashionDeformationCondition condition, uint value)
    {
        foreach (var listener in _listeners)
            listener.OnPlayerFashionDeformation(condition, value);
    }

    public void NotifyOnTalentShow(uint talentId, Player player)
    {
        foreach (var listener in _listeners)
            listener.OnPlayerTalentShow(talentId, player);
    }

    public void NotifyOnPlayerUpdateMVPScore(Number curScore, Player sender)
    {
        foreach (var listener in _listeners)
            listener.OnPlayerUpdateMVPScore(curScore, sender);
    }

    public void NotifyActiveTalent(Player sender, Player? target, uint talentId)
    {
        foreach (var listener in _listeners)
            listener.OnActiveTalent(sender, target, talentId);
    }

    /// <summary>Tells what the player does.</summary>
    public void Raise(PlayerActionEventHandler.AnimEvent animEvent, object? context = null) =>
        eventHandler.NotifyOnEvent(animEvent, this, context);

    public void Raise(PlayerActionEventHandler.AnimEvent animEvent, bool success) => Raise(animEvent, success ? Succeeded : Failed);
}
