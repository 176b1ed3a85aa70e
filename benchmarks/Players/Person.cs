using System.Numerics;
using Courtlark.Match;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Benchmarks.Players;

/// <summary>Somebody at the keys. He sees the court, acts a little later, and lets go of a shot more or less in time.</summary>
sealed class Person(Kind kind, GameMatch match, string account, int seed)
{
    /// <summary>Where he means to stop the shot's meter: the middle of its green band.</summary>
    const double GREEN = 0.8;

    /// <summary>Steps. The key is held until the shot has begun, and never for ever.</summary>
    const int SHORTEST_HOLD = 6, LONGEST_HOLD = 60;

    public readonly System.Random Luck = new(seed);
    readonly Hands hands = new();
    readonly Queue<Keys> seen = new();
    double? release;
    int held;

    public GameMatch Match => match;
    public Player Own => match.GetMainRole(account)!;
    public UBasketball Ball => match.mCurScene.mBall!;
    public int Step { get; private set; }

    /// <summary>The wing that he likes.</summary>
    public int Side { get; } = seed % 2 == 0 ? 1 : -1;

    public Vector2 Place => On(Own.position);
    public Vector2 Rim => On(match.mCurScene.mBasket.m_vShootTarget);
    public float ToRim => Vector2.Distance(Place, Rim);
    public Vector2 Holder => On(Ball.m_owner?.position ?? Ball.position);
    public bool IsLoose => Ball.m_ballState is BallState.eNone or BallState.eLoseBall or BallState.eRebound or BallState.eUseBall_Shoot or BallState.eOnBasket;
    public bool MustClear => match.m_ruler.toCheckBallTeam == Own.m_team;

    public bool SeesShot => Ball.m_owner?.CurState() is State.ePrepareToShoot or State.eShoot or State.eLayup or State.eDunk;

    /// <summary>He holds the ball after a dribble, and can't dribble again.</summary>
    public bool IsStopped => Own is { m_bMovedWithBall: true } && Own.CurState() == State.eHold;

    /// <summary>For how many steps he has been stuck, how near he goes before the next shot, and how far he strays.</summary>
    public int Stuck { get; set; }
    public float Range { get; set; } = 4;
    public float Curve { get; set; }

    public static Vector2 On(IM.Vector3 place) => new((float)place.x, (float)place.z);

    public Keys RunTo(Vector2 place, Button button = Button.None) => new(place - Place, button);

    public (InputDirection, Command) Act()
    {
        Step++;
        if (!match.IsInState(MatchState.State.ePlaying))
        {
            seen.Clear();
            release = null;
            return (InputDirection.None, Command.None);
        }
        hands.Look(match, Own);
        seen.Enqueue(Think());
        if (seen.Count <= kind.Delay)
            return (InputDirection.None, Command.None);
        var keys = seen.Dequeue();
        if (release != null)
            return (InputDirection.None, HoldShot());
        var command = hands.Press(keys.Button, Own);
        if (command == Command.Shoot)
            (release, held) = (GREEN + Deviate() * kind.Slip, 0);
        return (Hands.Steer(keys.Way), command);
    }

    Keys Think() => IsLoose ? Habits.GoForBall(this)
        : Own.m_team.m_role == GameMatch.MatchRole.eDefense ? kind.Defend(this)
        : !Own.m_bWithBall ? Habits.Support(this)
        : MustClear ? RunTo(Place with { Y = Place.Y - 5 })
        : kind.Attack(this);

    Command HoldShot()
    {
        held++;
        var isOver = Own.CurState() == State.eShoot
            ? Own.shootStrength is { running: true } meter && (double)meter.ratio >= release
            : held > SHORTEST_HOLD && Own.CurState() != State.ePrepareToShoot;
        if (!isOver && held <= LONGEST_HOLD && Own.m_bWithBall)
            return hands.Press(Button.J, Own);
        release = null;
        return Command.None;
    }

    /// <summary>Normally distributed.</summary>
    double Deviate() => Math.Sqrt(-2 * Math.Log(1 - Luck.NextDouble())) * Math.Cos(2 * Math.PI * Luck.NextDouble());
}
