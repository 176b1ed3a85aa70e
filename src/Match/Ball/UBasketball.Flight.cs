namespace Courtlark.Match;

public partial class UBasketball
{
    public void GameUpdate(Number deltaTime) { }

    /// <summary>Where the ball will be at a flight time that counts like <see cref="m_fTime"/>.</summary>
    public bool GetPositionInAir(Number fTime, out Vector3 pos)
    {
        pos = _position;
        return true;
    }

    /// <summary>The free arc that continues the current flight down to the floor.</summary>
    public ShootSolution.SShootCurve CompleteLastCurve() => default;

    public void OnPass(Player passer, Player catcher, Vector3 vInterceptedPos, Player? interceptor, SkillInstance? skill, BallState ballState, bool passNormal) { }

    void _CalcReboundPlacementPos(Vector3 vInitVel, Vector3 vInitPos) { }
}
