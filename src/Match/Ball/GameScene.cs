/*
 * Builds the ground and the basket once, then creates and destroys balls. CreateBall wires a
 * ball's events to the basket and the match before the listeners hear of it; DestroyBall moves it
 * from the live list to removeBalls. Ids pass between the two through recycledBallID, so an id is
 * free again as soon as its ball is destroyed, even before the sweep.
 */
namespace Courtlark.Match;

/// <summary>What stands on the court: the ground, the basket and the balls.</summary>
public class GameScene
{
    public interface IListener
    {
        void OnBallCreated(UBasketball ball) { }
        void OnBallDestroyed(UBasketball ball) { }
    }

    readonly ListenerList<IListener> _listeners = new();

    public GameMatch match;
    public PlayGround mGround;
    public UBasket mBasket;

    /// <summary>The live balls, oldest first.</summary>
    public List<UBasketball> balls = [];

    /// <summary>Destroyed balls, swept by the match's late update.</summary>
    public List<UBasketball> removeBalls = [];

    public uint m_ballIdCounter;
    public Queue<uint> recycledBallID = new();

    public GameScene(GameMatch match)
    {
        this.match = match;
        mGround = new PlayGround { mScene = this };
        // The sizes must be loaded before Build, which derives an angle from them. The basket
        // comes last because it is placed at the ground's mBasketPos.
        ConfigManager.Instance.GetConfig<GameMatchConfig>().LoadPlayGround(mGround);
        mGround.Build();
        mBasket = new UBasket();
        mBasket.Build(mGround.mBasketPos);
    }

    public UBasketball? mBall => balls.Count > 0 ? balls[0] : null;

    public UBasketball? CreateBall(bool isSpecial)
    {
        if (mBasket == null)
        {
            Debug.LogError("create basket before creating balls.");
            return null;
        }
        // Freed ids go first, in the order they were freed. New ones count up from 0: with a limit
        // of 2 they are 0 and 1, and a further call returns null.
        if (!recycledBallID.TryDequeue(out var id))
        {
            id = m_ballIdCounter++;
            if (match.m_maxBallCount < m_ballIdCounter)
                return null;
        }

        var ball = new UBasketball(match);
        ball.onShootGoal += mBasket.OnGoal;
        ball.onRebound += mBasket.OnNoGoal;
        ball.onRebound += match.OnRebound;
        ball.onRimCollision += mBasket.OnRimCollision;
        ball.onDunk += mBasket.OnDunk;
        ball.position = -Vector3.up;
        ball.m_loseBallSimulator = new LoseBallSimulator();
        balls.Add(ball);
        ball.m_id = id;
        ball.m_special = isSpecial;
        _listeners.Tell(ball, static (listener, ball) => listener.OnBallCreated(ball));
        return ball;
    }

    /// <summary>A ball that is already gone is left alone, so that its id is never handed out twice.</summary>
    public void DestroyBall(UBasketball ball)
    {
        if (!balls.Contains(ball))
            return;
        // The owner has to let go first, or it would still hold a ball that is no longer live.
        ball.m_owner?.DropBall(Vector3.zero);
        balls.Remove(ball);
        removeBalls.Add(ball);
        recycledBallID.Enqueue(ball.m_id);
        _listeners.Tell(ball, static (listener, ball) => listener.OnBallDestroyed(ball));
    }

    public void AddListener(IListener? listener, int priority = 0) => _listeners.Add(listener, priority);

    public void RemoveListener(IListener listener) => _listeners.Remove(listener);
}
