namespace Courtlark.Match;

/// <summary>The ball: who hears what happens to it.</summary>
public partial class UBasketball
{
    public interface IListener
    {
        void OnOwnerChanged(Player? prevOwner, Player? curOwner, bool bCatchBall) { }
        void OnShootSolutionAssigned() { }
        void OnPositioned() { }
        void OnTipoff() { }
        void OnShoot(Player shooter) { }
        void OnDunk() { }
        void OnRebound() { }
        void OnBlock(Player blocker) { }
        void OnPass() { }
        void OnCatch() { }
        void OnGrab() { }
        void OnDrop() { }
        void OnHitGround(int bounceCount) { }
        void OnLoseBall() { }
        void OnLoseBallStop() { }
        void OnRimCollision(Vector3 vecDelta) { }
        void OnRimCircle(Vector3 vecDelta, ShootSolution.CurveType circleType) { }
        void OnBackboardCollision(Vector3 vecDelta) { }
        void OnReset() { }
        void OnMissCatch() { }
        void OnInterception() { }
        void OnReboundingBall() { }
        void OnStrongerSanctionsBall(Player loser, Player winner) { }
    }

    readonly ListenerList<IListener> _listeners = new();

    public void AddListener(IListener? listener, int priority = 0) => _listeners.Add(listener, priority);

    public void RemoveListener(IListener listener) => _listeners.Remove(listener);

    public void NotifyOnShoot(Player shooter) => _listeners.Tell(shooter, static (listener, shooter) => listener.OnShoot(shooter));

    public void NotifyOnBlock(Player blocker) => _listeners.Tell(blocker, static (listener, blocker) => listener.OnBlock(blocker));

    public void NotifyOnLoseBall() => _listeners.Tell(static listener => listener.OnLoseBall());

    public void NotifyOnStrongerSanctionsBall(Player loser, Player winner) =>
        _listeners.Tell(loser, winner, static (listener, loser, winner) => listener.OnStrongerSanctionsBall(loser, winner));

    void RaiseRimCollision(Vector3 vecDelta)
    {
        onRimCollision?.Invoke(this);
        _listeners.Tell(vecDelta, static (listener, vecDelta) => listener.OnRimCollision(vecDelta));
    }
}
