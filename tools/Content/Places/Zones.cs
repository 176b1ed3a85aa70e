/*
 * Works out eleven zones around the rim from the match's own angles and distances and writes them
 * to Model/Zones.glb as flat meshes. All yields them as strips, and Thing turns strips into quads
 * for a border, with or without a filling. The file gets one thing with the borders of all zones,
 * then one for each zone with both.
 */
using System.Numerics;
using Courtlark.Content.Bodies;
using Courtlark.Content.Shots;
using Rules = Courtlark.Match.GameMatch_GrabZone;

namespace Courtlark.Content.Places;

/// <summary>The zones that two fight for, as flat shapes named by their numbers. They lie exactly where the match finds them.</summary>
sealed class Zones(Court court)
{
    const float BASE_LINE = 14, SIDE_LINE = 7.5f, HALF_BORDER = 0.05f;
    const int STEPS = 12;

    static readonly float firstAngle = (float)Rules.ANGLE_SEG_SIDE, sector = (float)Rules.ANGLE_SEG;
    static readonly float[] radii = [(float)Rules.RADIAL_NEAR, (float)Rules.RADIAL_MIDDLE, (float)Rules.RADIAL_FAR];
    static readonly float[] sides = [(float)Rules.HORI_NEAR, (float)Rules.HORI_MIDDLE, SIDE_LINE];

    /// <summary>A strip between two polylines with the same number of points.</summary>
    sealed record Zone(int Number, Vector3[] Back, Vector3[] Front);

    public void Write(string output)
    {
        // All is lazy and its zones are used twice, so they are worked out once and kept.
        List<Zone> zones = [.. All()];
        ModelFile.WriteThings(Path.Combine(output, "Model", "Zones.glb"),
            [Thing("Borders", zones, filled: false), .. zones.Select(zone => Thing($"{zone.Number}", [zone], filled: true))]);
    }

    IEnumerable<Zone> All()
    {
        var inner = Arc(radii[0], firstAngle, 3 * sector);
        yield return new(1, [.. inner.Select(OnBaseLine)], inner);
        for (var ring = 0; ring < 2; ring++)
        {
            // The two rings interleave in the numbers: ring 0 gives 4, 6, 8 and ring 1 gives 5, 7,
            // 9. Section 1 of ring 1 is 4 + 2 + 1 = 7.
            for (var section = 0; section < 3; section++)
            {
                var from = firstAngle + section * sector;
                yield return new(4 + 2 * section + ring, Arc(radii[ring], from, sector), Arc(radii[ring + 1], from, sector));
            }
            foreach (var (number, side) in ((int, float)[])[(2, 1), (10, -1)])
            {
                Vector3[] front = [.. sides[ring..(ring + 2)].Select(x => OnFirstRay(side * x))];
                yield return new(number + ring, [.. front.Select(OnBaseLine)], front);
            }
        }
    }

    static Vector3 OnBaseLine(Vector3 point) => point with { Z = BASE_LINE };

    /// <summary>
    /// The ray on which Arc starts at firstAngle, written by x, so corner zones and arcs meet along
    /// one line. The absolute value mirrors it to negative x.
    /// </summary>
    Vector3 OnFirstRay(float x) => new(x, 0, (float)court.Rim.Z - MathF.Abs(x) * MathF.Tan(float.DegreesToRadians(firstAngle)));

    /// <summary>Degrees run from the right of the basket through the half-way line to its left.</summary>
    Vector3[] Arc(float radius, float from, float width) => [.. Enumerable.Range(0, STEPS + 1).Select(step =>
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(from + width * step / STEPS));
        // Cuts the arc off at the side line: at 30 degrees 7.5 / 0.866 is 8.66, so a radius of 10
        // ends at x = 7.5. Near 90 degrees the quotient is huge and the radius stands.
        var reach = Math.Min(radius, SIDE_LINE / MathF.Abs(cos));
        return new Vector3(cos * reach, 0, (float)court.Rim.Z - sin * reach);
    })];

    /// <summary>The colour shines through, so the border is stronger where it lies on the filling.</summary>
    static (string, Vector3, Part, string) Thing(string name, List<Zone> zones, bool filled)
    {
        var m = new Modeller();
        foreach (var (_, back, front) in zones)
        {
            for (var i = 1; filled && i < back.Length; i++)
                m.Quad(front[i - 1], front[i], back[i], back[i - 1], Vector3.One);
            // Repeating the first point closes the ring: two arcs of 13 points give 26 segments.
            // Neighbouring points must differ, or Normalize below gives NaN.
            Vector3[] outline = [.. back, .. Enumerable.Reverse(front), back[0]];
            foreach (var (from, to) in outline.Zip(outline.Skip(1)))
            {
                var across = Vector3.Normalize(Vector3.Cross(to - from, Vector3.UnitY)) * HALF_BORDER;
                m.Quad(from - across, to - across, to + across, from + across, Vector3.One);
            }
        }
        return (name, default, m.Mesh, "Unlit/Glass");
    }
}
