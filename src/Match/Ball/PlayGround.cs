/*
 * Tells where a point lies on the court and pushes positions back into the zones. Points are
 * Vector2 values whose y holds the world's z, and the base line lies at the high end of z. Build
 * has to run once the sizes are set, because GetDistTo3PTLine needs the angle it computes; that
 * distance decides In3PointRange, which GetArea asks first. The free-throw test also needs mScene
 * with its basket in place.
 */
namespace Courtlark.Match;

/// <summary>The half court: its lines, its areas, and the zones that keep players inside. Metres on the ground plane, x across and z along.</summary>
public class PlayGround
{
    public Vector2 mHalfSize;
    public Vector3 mCenter;
    public Vector3 mBasketPos;
    public Vector2 mCornerPos1;
    public Vector2 mCornerPos2;
    public Vector3 mSpecialHalfSize;
    public Number m3PointRadius;
    /// <summary>
    /// How far the straight side lines lie from x = 0; it is not a z coordinate.
    /// </summary>
    public Number m3PointBaseLine;
    public Vector2 v3PtCenter;
    public Number mFreeThrowLane;
    public Number m2PointRadius;
    public Number mLineWidth;
    public Number mDist3PtOutside = new(1, 800);
    public Number m3PointMaxAngle;
    public GameScene? mScene;
    public List<ZoneConstrain> mZoneConstrain = [];

    Number BaseLine => mCenter.z + mHalfSize.y;

    public void Build()
    {
        // This is the arc sine of the ratio, the angle at which the arc meets the side lines. A
        // ratio of 0.5 gives 90 - 60 = 30 degrees.
        m3PointMaxAngle = Math.QTR_CIRCLE - Math.Acos(m3PointBaseLine / m3PointRadius) / Math.PI * Math.HALF_CIRCLE;
        mZoneConstrain.Clear();
        mZoneConstrain.Add(new DefaultZoneConstrain(this));
    }

    public void AddZoneConstrain(ZoneConstrain constrain) => mZoneConstrain.Add(constrain);

    public List<ZoneConstrain>.Enumerator GetZoneConstrainEnumerator() => mZoneConstrain.GetEnumerator();

    public ZoneConstrain? GetZoneConstrain(string name)
    {
        foreach (var constrain in mZoneConstrain)
            if (constrain.name == name)
                return constrain;
        return null;
    }

    public void BoundInZone(ref Vector3 position, bool forceDefault)
    {
        // Forcing picks the default zone even when it is disabled. Otherwise the enabled zones act
        // in list order, each on the position left by the one before.
        foreach (var constrain in mZoneConstrain)
            if (forceDefault ? constrain.name == DefaultZoneConstrain.NAME : constrain.enabled)
                constrain.Constraint(ref position);
    }

    public Area GetArea(Player player)
    {
        var point = player.position.xz;
        if (!In3PointRange(point))
            return Area.eFar;
        if (InSpecialArea(point))
            return Area.eSpecial;
        return InFreeThrowLane(point) ? Area.eNear : Area.eMiddle;
    }

    public bool In3PointRange(Vector2 point) => In3PointRange(point, Number.zero);

    public bool In3PointRange(Vector2 point, Number offset) => GetDistTo3PTLine(point) + offset > Number.zero;

    /// <summary>Positive inside the line.</summary>
    public Number GetDistTo3PTLine(Vector2 point)
    {
        var fromCenter = point - v3PtCenter;
        var distance = fromCenter.magnitude;
        if (distance == Number.zero)
            return m3PointRadius;
        // The angle is measured from -z. Up to m3PointMaxAngle the arc counts, so 5 from the
        // centre with a radius of 7 gives 2; beyond it the side line does.
        var angle = Vector2.Angle(fromCenter / distance, new Vector2(Number.zero, -Number.one));
        return angle <= m3PointMaxAngle ? m3PointRadius - distance : m3PointBaseLine - Math.Abs(point.x);
    }

    /// <summary>A trapezium under the basket: its half width goes from z at the base line to x at its inner edge.</summary>
    public bool InSpecialArea(Vector2 point)
    {
        var depth = Number.two * mSpecialHalfSize.y;
        if (Math.Abs(BaseLine - point.y) > depth)
            return false;
        // The two half widths must differ. With 2 at the base line, 1 at the inner edge and a
        // depth of 4 the slope is 4, and halfway in the limit for x is 1.5.
        var slope = depth / (mSpecialHalfSize.z - mSpecialHalfSize.x);
        var offset = BaseLine - slope * mSpecialHalfSize.z;
        return (Math.Abs(point.y) - offset) / slope >= Math.Abs(point.x);
    }

    public bool InFreeThrowLane(Vector2 point) =>
        mScene != null && (point - mScene.mBasket.m_vShootTarget.xz).magnitude < mFreeThrowLane;

    /// <summary>The corner strip behind the three-point line, two metres deep.</summary>
    public bool InBaseLine3PointArea(Vector2 point) => !In3PointRange(point) && point.y > BaseLine - Number.two;

    /// <summary>In front of the basket or behind it, not beside it.</summary>
    public bool InMiddleAngle(Vector2 point)
    {
        var basket = mBasketPos.xz;
        var slope1 = (mCornerPos1.y - basket.y) / (mCornerPos1.x - basket.x);
        var slope2 = (mCornerPos2.y - basket.y) / (mCornerPos2.x - basket.x);
        var dx = point.x - basket.x;
        var dz = point.y - basket.y;
        // The second pair mirrors the first in x. A point with dx = 0 fails both, since dz would
        // have to be below and above zero at once.
        return dz < slope1 * dx && dz > slope2 * dx || dz < -slope1 * dx && dz > -slope2 * dx;
    }
}
