namespace Courtlark.Match;

public partial class Player
{
    UBasketball? _ball;

    public UBasketball? m_ball
    {
        get => _ball;
        set => _ball = value;
    }

    public bool m_bWithBall => _ball != null;

    public void GrabBall(UBasketball? basketball, bool bCatch)
    {
    }

    public void DropBall(Vector3 pos)
    {
    }

    /// <summary>Lets the ball fly off as the lost-ball context says.</summary>
    public void OnLostBall()
    {
    }

    public void _FilterOutAllExclusiveOper(bool bCanPass, bool bCanRequireBall)
    {
    }

    public void WithBallWatch(Number delta)
    {
    }

    public void PickUpTimes(Number delta)
    {
    }

    public void CheckOn4PointPos()
    {
    }

    public bool CheckIn4Point() => false;

    public Number GetDistToOther(Player other) => distToOthers[other.index];

    public Vector3 GetDirToOther(Player other) => dirToOthers[other.index];

    public Player? GetDefender() => null;

    public Player? GetDefender(Number devAngle, Number devDist) => GetDefender();

    public bool IsDefended() => GetDefender() != null;

    public bool IsDefended(Number devAngle, Number devDist) => IsDefended();

    public Player? GetNearestDefender() => null;

    public bool CanShoot() => false;

    public bool CanLayup() => false;

    public bool CanDunk() => false;
}
