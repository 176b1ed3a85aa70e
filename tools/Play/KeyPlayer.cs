using System.Numerics;
using Courtlark.Client;
using Courtlark.Engine;
using Courtlark.Match;
using Keys = Courtlark.Engine.Key;

namespace Courtlark.Play;

/// <summary>Somebody at the keyboard: looks at the court, and presses the keys that a person would press.</summary>
sealed class KeyPlayer
{
    /// <summary>Metres from the basket from where it is hard to miss, and from where three points count.</summary>
    const float NEAR = 3, FAR = 7.2f;

    static readonly Keys[] all = [Keys.W, Keys.A, Keys.S, Keys.D, Keys.J, Keys.K, Keys.L, Keys.U, Keys.I];

    readonly HashSet<Keys> wanted = [], held = [];
    float rested, hadBall;

    /// <summary>Attacks end in different ways, one after the other.</summary>
    int attacks;

    /// <summary>Before each frame of a match.</summary>
    public void Press(GameMatch match, float seconds)
    {
        wanted.Clear();
        rested += seconds;
        if (match.IsInState(MatchState.State.ePlaying) && match.GetMainRole(MainPlayer.Instance.AccountID) is { } own && match.mCurScene.mBall is { } ball)
            Play(match, own, ball, seconds);
        foreach (var key in all)
            if (wanted.Contains(key) ? held.Add(key) : held.Remove(key))
                Input.Send(key, held.Contains(key));
    }

    void Play(GameMatch match, Player own, UBasketball ball, float seconds)
    {
        var basket = Place(match.mCurScene.mBasket.m_rim.center);
        if (own.m_bWithBall)
        {
            attacks += hadBall == 0 ? 1 : 0;
            hadBall += seconds;
            Attack(match, own, basket);
            return;
        }
        hadBall = 0;
        if (ball.m_ballState is BallState.eRebound or BallState.eLoseBall or BallState.eNone or BallState.eOnBasket)
            GoForBall(own, ball);
        else if (own.m_team.m_role == GameMatch.MatchRole.eDefense)
            Defend(own, ball, basket);
        else if (ball.m_ballState == BallState.eUseBall_Shoot)
            Run(own, basket, 1.5f);
        else
            Help(own, ball, basket);
    }

    void Attack(GameMatch match, Player own, Vector2 basket)
    {
        var away = Vector2.Distance(Place(own.position), basket);
        var guard = own.m_defenseTarget is { } rival ? Vector2.Distance(Place(own.position), Place(rival.position)) : 9;
        if (own.m_StateMachine.m_curState?.m_eState is PlayerState.State.ePrepareToShoot or PlayerState.State.eShoot)
            Shoot(own);
        else if (match.m_ruler.toCheckBallTeam == own.m_team)
            Run(own, Place(own.position) * 2 - basket);
        else if (attacks % 4 == 3 && hadBall > 0.6f)
            Tap(Keys.K);
        else if (attacks % 4 == 1 && away is > FAR and < FAR + 1 && guard > 1.8f)
            Shoot(own);
        else
        {
            Run(own, basket);
            if (away < NEAR || hadBall > 6)
                Shoot(own);
            else if (guard < 1.6f)
                Tap(Keys.L);
        }
    }

    /// <summary>Runs to the side of the basket and calls for the ball there.</summary>
    void Help(Player own, UBasketball ball, Vector2 basket)
    {
        var side = Place(own.position).X < basket.X ? -1 : 1;
        Run(own, basket + new Vector2(side * 3.5f, -3), 0.5f);
        if (ball.m_ballState == BallState.eUseBall && Vector2.Distance(Place(own.position), basket) < 6)
            Tap(Keys.K, 2);
    }

    void Defend(Player own, UBasketball ball, Vector2 basket)
    {
        var rival = ball.m_actor ?? ball.m_owner;
        var near = rival != null && Vector2.Distance(Place(own.position), Place(rival.position)) < 2.2f;
        var jumps = rival?.m_StateMachine.m_curState?.m_eState
            is PlayerState.State.eShoot or PlayerState.State.eLayup or PlayerState.State.eDunk or PlayerState.State.ePrepareToShoot;
        if (jumps && near)
            Tap(Keys.J, 1);
        else if (near && ball.m_ballState == BallState.eUseBall)
            Tap(Keys.K, 1.2f);
        if ((rival ?? own.m_defenseTarget) is { } marked)
            Run(own, Vector2.Lerp(Place(marked.position), basket, 0.15f), 0.3f);
    }

    void GoForBall(Player own, UBasketball ball)
    {
        Run(own, Place(ball.position), 0.3f);
        if (ReboundHelper.InReboundRange(own, null, PlayerState.State.eRebound))
            Tap(Keys.J, 1);
        else if (ball.m_ballState == BallState.eLoseBall)
            Tap(Keys.L, 1);
    }

    void Run(Player own, Vector2 to, float closeEnough = 0)
    {
        var way = to - Place(own.position);
        if (way.Length() <= closeEnough)
            return;
        way = Vector2.Normalize(way);
        Hold(Keys.D, way.X > 0.38f);
        Hold(Keys.A, way.X < -0.38f);
        Hold(Keys.W, way.Y > 0.38f);
        Hold(Keys.S, way.Y < -0.38f);
    }

    void Hold(Keys key, bool holds)
    {
        if (holds)
            wanted.Add(key);
    }

    /// <param name="pause">Seconds between two presses.</param>
    /// <param name="length">Of the press, in seconds.</param>
    void Tap(Keys key, float pause = 0.5f, float length = 0.1f)
    {
        if (rested > pause)
            rested = 0;
        if (rested < length)
            wanted.Add(key);
    }

    /// <summary>Holds the key until the meter is green; letting go at once would be a feint.</summary>
    void Shoot(Player own)
    {
        if (own.shootStrength is { running: true } meter)
            Hold(Keys.J, meter.GetShootOpportunity(own) != ShootStrength.Opportunity.Perfect);
        else
            Tap(Keys.J, 1, 0.6f);
    }

    static Vector2 Place(IM.Vector3 point) => new((float)point.x, (float)point.z);
}
