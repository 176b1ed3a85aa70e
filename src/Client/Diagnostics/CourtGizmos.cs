namespace Courtlark.Client;

/// <summary>Debug lines on the court: the sectors by which computer players take their places, and the special zone.</summary>
static class CourtGizmos
{
    const int STRAIGHT_SECTORS = 2;

    static readonly Color blue = new(0, 0, 1);

    public static void Show(GameScene scene, RoadPathManager grid)
    {
        if (scene.mBasket is { } basket)
        {
            var rim = IM.Utils.Convert(basket.m_vShootTarget) with { Y = 0 };
            GameUtils.DrawSectors(rim, Floats(grid.m_AngleList), Floats(grid.m_DistanceList), STRAIGHT_SECTORS, blue);
            foreach (var index in grid.m_takenSectors)
                _DrawSector(rim, grid.m_Sectors[index], (float)grid.m_angle, GameUtils.red);
            foreach (var sector in grid.m_drawSectors.Values)
                _DrawSector(rim, sector, (float)grid.m_angle, Color.White);
        }
        var zone = IM.Utils.Convert(scene.mGround.mSpecialHalfSize);
        var edge = (float)(scene.mGround.mCenter.z + scene.mGround.mHalfSize.y);
        var inner = edge - 2 * zone.Y;
        DrawOutline(Color.White, new(-zone.Z, 0, edge), new(zone.Z, 0, edge), new(zone.X, 0, inner), new(-zone.X, 0, inner));
    }

    static List<float> Floats(List<Number> numbers) => numbers.ConvertAll(number => (float)number);

    static void _DrawSector(Vector3 rim, RoadPathManager.Sector sector, float span, Color color)
    {
        var (from, to) = (GameUtils.GroundDirection((float)sector.range.x), GameUtils.GroundDirection((float)sector.range.y));
        var (near, far) = ((float)sector.distance.x, (float)sector.distance.y);
        if (sector.nonArc)
        {
            DrawOutline(color, rim + from * near, rim + from * far, rim + to * (float)sector.distance1.y, rim + to * (float)sector.distance1.x);
            return;
        }
        GameUtils.DrawWireArc(rim, Vector3.UnitY, from, span, near, color);
        GameUtils.DrawWireArc(rim, Vector3.UnitY, from, span, far, color);
        Draw.Line(rim + from * near, rim + from * far, color);
        Draw.Line(rim + to * near, rim + to * far, color);
    }

    static void DrawOutline(Color color, params ReadOnlySpan<Vector3> corners)
    {
        for (var i = 0; i < corners.Length; i++)
            Draw.Line(corners[i], corners[(i + 1) % corners.Length], color);
    }
}
