/*
 * Extends Rect with edges, tests and unions, and gathers the bounds of widgets over a tree of
 * objects. X and Y are the lower left corner, with y growing upwards. OfContent and Of invert the
 * matrix of the target space once, then Add walks down the tree and widens one shared result with
 * each widget it finds.
 */
using System.Numerics;

namespace Courtlark.Engine;

/// <summary>Arithmetic with the rectangles of widgets.</summary>
static class Areas
{
    extension(Rect area)
    {
        public float Right => area.X + area.Width;
        public float Top => area.Y + area.Height;
        public Vector2 Middle => new(area.X + area.Width / 2, area.Y + area.Height / 2);

        // Points on the edge count as inside, whereas for Meets areas that only touch don't
        // overlap.
        public bool Holds(Vector2 point) =>
            point.X >= area.X && point.X <= area.Right && point.Y >= area.Y && point.Y <= area.Top;

        public bool Meets(Rect other) =>
            area.X < other.Right && other.X < area.Right && area.Y < other.Top && other.Y < area.Top;

        public Rect With(Rect other) => Areas.Between(
            MathF.Min(area.X, other.X), MathF.Min(area.Y, other.Y), MathF.Max(area.Right, other.Right), MathF.Max(area.Top, other.Top));

        /// <summary>The bounds of its corners after a matrix was applied to them.</summary>
        public Rect Through(in Matrix4x4 place)
        {
            // Takes one corner and the two sides as vectors, and adds up their negative and
            // positive parts. An area 4 wide and 2 high after a quarter turn has across (0,4) and
            // up (-2,0), so low is (-2,0), high is (0,4), and the bounds are 2 wide and 4 high.
            var corner = Vector2.Transform(new Vector2(area.X, area.Y), place);
            var across = new Vector2(place.M11, place.M12) * area.Width;
            var up = new Vector2(place.M21, place.M22) * area.Height;
            var (low, high) = (Vector2.Min(Vector2.Zero, across) + Vector2.Min(Vector2.Zero, up), Vector2.Max(Vector2.Zero, across) + Vector2.Max(Vector2.Zero, up));
            return new(corner.X + low.X, corner.Y + low.Y, high.X - low.X, high.Y - low.Y);
        }
    }

    public static Rect Between(float left, float bottom, float right, float top) => new(left, bottom, right - left, top - bottom);

    /// <summary>What a scroll view holds: the active widgets below it, in its own space.</summary>
    public static Rect? OfContent(SceneObject view)
    {
        Rect? whole = null;
        // A matrix without an inverse, as with a scale of 0, leaves the result null, just as if
        // there were no widgets. Widgets on the view itself are not counted.
        if (Matrix4x4.Invert(view.ToWorld, out var toView))
            foreach (var child in view.Children)
                if (child.Active)
                    Add(child, toView, ref whole);
        return whole;
    }

    /// <summary>All active widgets of an object and below it, in the space of another; null when there are none.</summary>
    public static Rect? Of(SceneObject top, SceneObject space)
    {
        Rect? whole = null;
        // Unlike OfContent this counts the widgets of top itself, and doesn't ask whether top is
        // active.
        if (Matrix4x4.Invert(space.ToWorld, out var toSpace))
            Add(top, toSpace, ref whole);
        return whole;
    }

    static void Add(SceneObject at, in Matrix4x4 toSpace, ref Rect? whole)
    {
        foreach (var component in at.Components)
            if (component is Widget { Enabled: true } widget)
            {
                // Has to come before BoundsIn, so that the bounds are measured after the widget
                // has followed.
                widget.Follower?.FollowIfNew();
                var area = widget.BoundsIn(toSpace);
                // The first area is taken as it is; starting from an empty Rect would pull the
                // point 0,0 into the bounds.
                whole = whole?.With(area) ?? area;
            }
        // An inactive child is left out with all below it, a disabled widget only by itself.
        foreach (var child in at.Children)
            if (child.Active)
                Add(child, toSpace, ref whole);
    }
}
