namespace Courtlark.Match;

/// <summary>What became of the last ball that was thrown at a basket. The basket keeps it for a second.</summary>
public enum BasketState
{
    eNone = 0,
    eShootGoal = 1,
    eShootNoGoal = 2,
    eDunkGoal = 3,
    eDunkNoGoal = 4,
}

public delegate void BasketEventDelegate(UBasket basket, UBasketball ball);

/// <summary>The basket: it notices goals and misses, and tells its listeners.</summary>
public class UBasket
{
    public interface IListener
    {
        void OnGoal(UBasket basket, UBasketball ball) { }
        void OnNoGoal(UBasket basket, UBasketball ball) { }
        void OnRimCollision(UBasket basket, UBasketball ball) { }
    }

    public class Backboard
    {
        public Vector3 center;
        public Number width;
        public Number height;
    }

    public class Rim
    {
        public Vector3 center;
        public Number radius;
    }

    readonly ListenerList<IListener> _listeners = new();

    public Backboard m_backboard = new();
    public Rim m_rim = new();
    public BasketState m_state;
    public BasketEventDelegate? onGoal;
    public BasketEventDelegate? onNoGoal;
    public BasketEventDelegate? onRimCollision;
    MatchUtils.Timer m_stateResetTimer = null!;

    public BasketState state => m_state;

    /// <summary>The rim centre: where players aim and measure distances to.</summary>
    public Vector3 m_vShootTarget => m_rim.center;

    public void Build(Vector3 basketPos)
    {
        m_backboard.width = new Number(1, 900);
        m_backboard.height = new Number(1, 170);
        m_backboard.center = basketPos + new Vector3(Number.zero, new Number(3, 535), new Number(0, 300));
        m_rim.radius = new Number(0, 472) * Number.half;
        m_rim.center = basketPos + new Vector3(Number.zero, new Number(3, 100), Number.zero);
        m_state = BasketState.eNone;
        m_stateResetTimer = new MatchUtils.Timer(Number.one, () => m_state = BasketState.eNone, 1);
    }

    public void GameUpdate(Number deltaTime) => m_stateResetTimer.Update(deltaTime);

    public void OnGoal(UBasketball ball)
    {
        Show(BasketState.eShootGoal);
        RaiseGoal(ball);
    }

    /// <summary>A missed dunk reports itself through <see cref="OnDunk"/>.</summary>
    public void OnNoGoal(UBasketball ball)
    {
        if (ball.m_isDunk)
            return;
        Show(BasketState.eShootNoGoal);
        RaiseNoGoal(ball);
    }

    public void OnRimCollision(UBasketball ball)
    {
        onRimCollision?.Invoke(this, ball);
        _listeners.Tell(this, ball, static (listener, basket, ball) => listener.OnRimCollision(basket, ball));
    }

    public void OnDunk(UBasketball ball, bool bGoal)
    {
        m_state = bGoal ? BasketState.eDunkGoal : BasketState.eDunkNoGoal;
        if (bGoal)
            RaiseGoal(ball);
        else
            RaiseNoGoal(ball);
        RestartTimer();
    }

    public void AddListener(IListener? listener, int priority = 0) => _listeners.Add(listener, priority);

    public void RemoveListener(IListener listener) => _listeners.Remove(listener);

    void Show(BasketState result)
    {
        m_state = result;
        RestartTimer();
    }

    void RestartTimer()
    {
        m_stateResetTimer.Reset();
        m_stateResetTimer.stop = false;
    }

    void RaiseGoal(UBasketball ball)
    {
        onGoal?.Invoke(this, ball);
        _listeners.Tell(this, ball, static (listener, basket, ball) => listener.OnGoal(basket, ball));
    }

    void RaiseNoGoal(UBasketball ball)
    {
        onNoGoal?.Invoke(this, ball);
        _listeners.Tell(this, ball, static (listener, basket, ball) => listener.OnNoGoal(basket, ball));
    }
}
