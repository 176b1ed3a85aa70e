using System.Numerics;
using Courtlark.Content.Bodies;

namespace Courtlark.Content.Tests;

public class CoarserTests
{
    /// <summary>One that did would be seen from behind: as a dark patch on the shirt.</summary>
    [Fact]
    public void No_triangle_of_a_coarser_shirt_faces_inwards()
    {
        var cloth = new Upper(new(Physique.Lean), .19f, false);
        var shirt = new Part();
        shirt.Add(Surface.Of(cloth.Solid, (-.45f, .45f, .018f), (.88f, 1.62f, .018f), (-.20f, .19f, .018f), .028f), new(Stuff.Cloth, Rigging.Trunk) { Cut = cloth.Cut }, cloth.Solid);
        foreach (var coarser in Coarser.Of(shirt, .25f, .10f, .04f))
            Assert.All(coarser.Triangles.Chunk(3), corners =>
            {
                var (a, b, c) = (coarser.Vertices[corners[0]], coarser.Vertices[corners[1]], coarser.Vertices[corners[2]]);
                Assert.True(Vector3.Dot(Vector3.Cross(b.Point - a.Point, c.Point - a.Point), a.Normal + b.Normal + c.Normal) > -1e-7f);
            });
    }

    /// <summary>A figure whose hair keeps too much is drawn in its next form, in which thighs come through the shorts.</summary>
    [Fact]
    public void Thin_locks_of_hair_shrink_as_well()
    {
        const float SHARE = .022f;
        var locks = Hair.Style("locs");
        var hair = new Part();
        hair.Add(Surface.Of(locks, (-.2f, .2f, .00936f), (1.56f, 2.08f, .00936f), (-.30f, .17f, .00936f)), new(Stuff.Hair, Rigging.Head) { IsHidden = p => Anatomy.Head(p) < -.012f }, locks);
        Assert.InRange(Coarser.Of(hair, .16f, .06f, SHARE).Last().Triangles.Count, 1, 1.5f * SHARE * hair.Triangles.Count);
    }
}
