using System.Numerics;
using System.Runtime.InteropServices;

namespace Courtlark.Engine;

/// <summary>
/// A rectangle on a panel, or in the world; its object stands at the pivot. By itself it is an empty box, to anchor to.
/// Its quads are kept until something about it changes.
/// </summary>
public class Widget : Component
{
    readonly List<Quad> quads = [];
    bool isStale = true;
    int width = 100, height = 100, sizeVersion;

    [Setting]
    public int Width
    {
        get
        {
            Measure();
            return Aspect > 0 && FollowsHeight ? (int)MathF.Round(height * Aspect) : width;
        }
        set => ChangeSize(ref width, value);
    }

    [Setting]
    public int Height
    {
        get
        {
            Measure();
            return Aspect > 0 && !FollowsHeight ? (int)MathF.Round(width / Aspect) : height;
        }
        set => ChangeSize(ref height, value);
    }

    /// <summary>Higher ones lie over lower ones of the same panel; of equals, the later one in the tree.</summary>
    [Setting]
    public int Depth
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Sheet?.IsSorted = false;
        }
    }

    [Setting] public Color Color { get; set => Change(ref field, value); } = Color.White;

    /// <summary>Counts for all widgets below as well, unlike the alpha of the colour.</summary>
    [Setting] public float Alpha { get; set; } = 1;

    /// <summary>Fixed ratio of width to height; 0: free.</summary>
    [Setting] public float Aspect { get; set => Change(ref field, value, true); }
    [Setting] public Pivot Pivot { get; set => Change(ref field, value, true); }
    [Setting] public Edge Left { get; set => Anchor(ref field, value); }
    [Setting] public Edge Right { get; set => Anchor(ref field, value); }
    [Setting] public Edge Bottom { get; set => Anchor(ref field, value); }
    [Setting] public Edge Top { get; set => Anchor(ref field, value); }

    public Panel? Panel => Object.GetAbove<Panel>();

    /// <summary>Its order among all that fingers can hit: the panel's depth counts a thousand times.</summary>
    public int HitDepth => (Panel?.Depth ?? 0) * 1000 + Depth;

    /// <summary>Inside the clip and not transparent.</summary>
    public bool Visible
    {
        get
        {
            if (!Running)
                return false;
            var alpha = Color.A;
            for (var at = Object; at is not null; at = at.Parent)
                alpha *= (at.Get<Widget>()?.Alpha ?? 1) * (at.Get<Panel>()?.Alpha ?? 1);
            return alpha > 0.001f && (Panel?.Shows(this) ?? true);
        }
    }

    /// <summary>The rectangle in its own space.</summary>
    internal Rect Area
    {
        get
        {
            var part = Pivot.Part();
            var (width, height) = (Width, Height);
            return new(-width * part.X, -height * part.Y, width, height);
        }
    }

    internal Sheet? Sheet { get; set; }
    internal int TreeIndex { get; set; }

    /// <summary>The widget or panel above, whose alpha counts here too.</summary>
    internal Component? Above { get; set; }

    /// <summary>Its alpha in this frame, with that of all above it.</summary>
    internal float Shine { get; set; }
    internal bool IsListed { get; set; }

    /// <summary>Grows when the widget gets another size.</summary>
    internal int SizeVersion
    {
        get
        {
            Measure();
            return sizeVersion;
        }
    }

    internal EdgeFollower? Follower { get; private set; }

    internal virtual Texture? Source => null;

    /// <summary>In its own space; built again after a change.</summary>
    internal Span<Quad> Quads
    {
        get
        {
            Measure();
            if (isStale)
            {
                isStale = false;
                quads.Clear();
                Build(quads);
                if (Tint != Color.White)
                    foreach (ref var quad in CollectionsMarshal.AsSpan(quads))
                        quad.Tint(Tint);
                Builds++;
            }
            return CollectionsMarshal.AsSpan(quads);
        }
    }

    /// <summary>Tints all its colours; set by the button that it belongs to.</summary>
    internal Color Tint { get; set => Change(ref field, value); } = Color.White;

    /// <summary>How often any widget was built, for tests and measurements.</summary>
    internal static int Builds { get; private set; }

    /// <summary>Moves it to the edges that it is anchored to now, not only at the end of the frame.</summary>
    public void FollowEdges() => Follower?.Follow(true);

    public Rect BoundsIn(SceneObject space) => Matrix4x4.Invert(space.ToWorld, out var toSpace) ? BoundsIn(toSpace) : default;

    internal Rect BoundsIn(in Matrix4x4 toSpace) => Area.Through(Object.ToWorld * toSpace);

    internal void Stale() => isStale = true;

    internal override void JoinArea() => Layout.Join(this);
    internal override void LeaveArea() => Layout.IsStale = true;

    private protected virtual void Build(List<Quad> quads) { }

    /// <summary>For widgets whose size follows from what they show.</summary>
    private protected virtual void Measure() { }

    private protected void Change<T>(ref T field, T value, bool size = false)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        isStale = true;
        if (size)
            sizeVersion++;
    }

    /// <summary>The size that the content asks for.</summary>
    private protected void Take(int newWidth, int newHeight)
    {
        ChangeSize(ref width, newWidth);
        ChangeSize(ref height, newHeight);
    }

    private protected int OwnWidth => width;
    private protected int OwnHeight => height;

    private protected virtual void ChangeSize(ref int side, int value) => Change(ref side, value, true);

    private protected bool IsWidthAnchored => Left.To is not null && Right.To is not null;
    private protected bool IsHeightAnchored => Bottom.To is not null && Top.To is not null;

    bool FollowsHeight => IsHeightAnchored && !IsWidthAnchored;

    void Anchor(ref Edge edge, Edge value)
    {
        if (edge == value)
            return;
        edge = value;
        Follower = Left.To is null && Right.To is null && Bottom.To is null && Top.To is null ? null : new(this);
    }
}
