using Math = IM.Math;
using Vector3 = IM.Vector3;

namespace Courtlark.Client;

/// <summary>In a course, keeps players just inside the three-point line.</summary>
public sealed class Constrain2PT(GameMatch m_match) : ZoneConstrain
{
    static readonly Number MARGIN = Number.Raw(1);

    public string name => "2PT";
    public bool enabled { get; set; } = true;

    public void Constraint(ref Vector3 position)
    {
        var ground = m_match.mCurScene.mGround;
        var basket = new Vector3(ground.mBasketPos.x, Number.zero, ground.mBasketPos.z);
        var offset = position - basket;
        var distance = offset.magnitude;
        if (distance == Number.zero)
            return;
        var direction = offset / distance;
        if (Vector3.Angle(direction, -Vector3.forward) > ground.m3PointMaxAngle)
        {
            var limit = ground.m3PointBaseLine - MARGIN;
            position.x = Math.Clamp(position.x, -limit, limit);
        }
        else if (distance > ground.m3PointRadius - MARGIN)
            position = basket + direction * (ground.m3PointRadius - MARGIN);
    }
}
