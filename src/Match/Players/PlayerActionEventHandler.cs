namespace Courtlark.Match;

/// <summary>Turns the events of a player's clips into what they do, and tells others what the player does.</summary>
public sealed class PlayerActionEventHandler
{
    public enum AnimEvent
    {
        eEnterState,
        eGoal,
        eNoGoal,
        ePrepareToShoot,
        eShoot,
        ePickupBall,
        eRebound,
        ePass,
        eCatch,
        eRequireBall,
        eDunk,
        eStolen,
        eSteal,
        eLayup,
        eBlock,
        eCrossOver,
        eCollided,
        eIntercepted,
        eHitGround,
        eLeaveGround,
        eBallGround,
        ePlayerGround,
        eStep,
        eRunSwitchHand,
        eRequireAlleyoop,
        eAlleyoop,
        eStealGetBall,
        eCatchPassBall,
        eFakePrepareShoot,
        ePickAndRoll,
        eRuthlessBlockade,
    }

    public interface IListener
    {
        void OnEvent(AnimEvent animEvent, Player sender, object? context) { }

        /// <summary>Told before the event itself.</summary>
        void PreEvent(AnimEvent animEvent, Player sender, object? context) { }
    }

    public PlayerActionEventHandler(Player owner)
    {
    }

    public Action<object?>? GetEventTrigger(string funcName) => null;

    public void AddListener(IListener? listener, int priority = 0)
    {
    }

    public void RemoveListener(IListener? listener)
    {
    }

    public void NotifyOnEvent(AnimEvent animEvent, Player sender, object? context = null)
    {
    }

    public void NotifyPreEvent(AnimEvent animEvent, Player sender, object? context = null)
    {
    }
}
