using System.Collections;

namespace Courtlark.Match;

/// <summary>A mode in which a computer player shoots one ball after another.</summary>
public abstract class GameMatch_Storm(GameMatch.Config config) : GameMatch_Party(config, 7)
{
    readonly Queue<UBasketball> ballQ = new();

    /// <summary>The ball handed out last.</summary>
    public UBasketball? currBall { get; private set; }

    /// <summary>Who shoots.</summary>
    protected abstract Player? Attacker { get; }

    protected abstract UBasketball? CreateBall();

    public override void OnReady()
    {
        base.OnReady();
        StartCoroutine(FetchFirstBall());
    }

    IEnumerator FetchFirstBall()
    {
        while (!IsInState(MatchState.State.ePlaying))
            yield return null;
        FetchBall();
    }

    protected void FillQueue()
    {
        while (mCurScene.balls.Count < m_maxBallCount && CreateBall() is { } ball)
            ballQ.Enqueue(ball);
    }

    protected virtual void FetchBall()
    {
        if (!ballQ.TryDequeue(out var ball))
            return;
        currBall = ball;
        Attacker?.GrabBall(ball, false);
    }

    /// <summary>Sends the attacker to another of his places, by lot; the last one is never drawn.</summary>
    protected void MoveAttacker(List<Transform> places) =>
        Place(Attacker, GetPlace(places, m_random.Range(0, places.Count - 1)).position, Vector3.forward);
}
