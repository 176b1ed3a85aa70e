namespace Courtlark.Match;

/// <summary>The table of the court: its measures, in metres.</summary>
public sealed class GroundData
{
    public Vector2 mHalfSize;
    public Number m3PointRadius;
    public Number m3PointBaseLine;
    public Vector3 mSpecialAreaHalfSize;
    public Number m2PointRadius;
    public Number mFreeThrowLane;
    public Vector3 mCenter;
    public Vector3 mBasketPos;
    public Vector2 mCornerPos1;
    public Vector2 mCornerPos2;
}
