using System.Numerics;

namespace Courtlark.Engine;

/// <summary>
/// Draws windows for developers without widgets or templates, in immediate mode: to be called only inside OnOverlay. Places and sizes
/// are in pixels from the upper left corner. Each element is placed below the one before it, or beside it in a row.
/// </summary>
public static class Overlay
{
    const float GAP = 4, PADDING = 6, BAR_WIDTH = 6, TITLE_HEIGHT = 22;

    static readonly TextStyle plain = new();
    static readonly Color ground = Color.Parse("#17132EE6"), button = Color.Parse("#3A3266F0"), pressed = Color.Parse("#FF6B2CF0"), edge = Color.Parse("#FFFFFF50");
    static readonly List<OverlayBox> boxes = [];
    static readonly List<Vector2> scrolled = [];
    static readonly List<Rect> solid = [];
    static int depth, scrolls, controls, held, typing;
    static Touch touch;
    static Vector2 lastTouch;
    static bool isTouched;

    /// <summary>True in the first run, which finds sizes; the second draws and takes fingers.</summary>
    public static bool Measuring { get; private set; }

    /// <summary>A block of its own; what does not fit is cut off. Unless it is solid, fingers reach what is behind it.</summary>
    public static Block Area(Rect at, Color back, bool solid = true)
    {
        var above = Top;
        var place = new Rect(above.Area.X + at.X, above.Area.Y + at.Y, at.Width, at.Height);
        if (back.A > 0)
            Fill(place, back, 0, solid);
        Open(place, false, Inside(above.Clip, place));
        return new(null);
    }

    /// <summary>Places what follows side by side.</summary>
    public static Block Row()
    {
        var above = Top;
        Open(new(above.Pen.X, above.Pen.Y, above.Area.Right - above.Pen.X, above.Area.Height), true, above.Clip);
        return new(above);
    }

    /// <summary>Scrolls content of any size; a width or height of 0 takes all the room left. A place beyond the end is brought back.</summary>
    public static Block Scroll(ref Vector2 at, float width, float height, float barWidth = BAR_WIDTH)
    {
        var above = Top;
        var number = scrolls++;
        if (scrolled.Count <= number)
            scrolled.Add(default);
        var place = Take(width > 0 ? width : above.Area.Right - above.Pen.X, height > 0 ? height : above.Area.Top - above.Pen.Y);
        if (!Measuring)
        {
            var hidden = Vector2.Max(scrolled[number] - new Vector2(place.Width, place.Height), default);
            if (isTouched && Holds(place, above.Clip) && touch.Phase == TouchPhase.Moved && held == 0)
                at -= Way;
            if (Holds(place, above.Clip, Pointer(Input.Mouse)))
                at.Y -= Input.Wheel * 60;
            at = Vector2.Clamp(at, default, hidden);
            if (hidden.Y > 0)
                Fill(new(place.X + place.Width - barWidth, place.Y + at.Y / scrolled[number].Y * place.Height, barWidth, place.Height * place.Height / scrolled[number].Y), edge, barWidth / 2);
        }
        var box = Open(new(place.X - (Measuring ? 0 : at.X), place.Y - (Measuring ? 0 : at.Y), place.Width - barWidth - GAP, place.Height), false, Inside(above.Clip, place));
        box.Scroll = number;
        return new(null);
    }

    /// <summary>Draws a window and returns where it has been dragged.</summary>
    public static Rect Window(int id, Rect at, string title, Action content, bool draggable = true)
    {
        Fill(at, ground, 8, solid: true);
        var head = title.Length > 0 ? TITLE_HEIGHT : 0;
        if (head > 0)
            Write(title, new(at.X + PADDING, at.Y, at.Width, head), plain, Engine.Align.Left);
        using (Area(new(at.X, at.Y + head, at.Width, at.Height - head), default))
            content();
        if (Measuring || !draggable || !isTouched)
            return at;
        // A finger that nothing in the window has taken drags the window.
        var grip = -1 - id;
        if (touch.Phase == TouchPhase.Began && held == 0 && Holds(at, Top.Clip))
            held = grip;
        var way = held == grip ? Way : default;
        return at with { X = at.X + way.X, Y = at.Y + way.Y };
    }

    public static void Label(string text, TextStyle? style = null)
    {
        style ??= plain;
        var size = SizeOf(text, style, 0);
        Write(text, Take(size.X, size.Y), style, Engine.Align.Left);
    }

    /// <summary>A line in the middle of the block's width.</summary>
    public static void CenteredLabel(string text, TextStyle style) =>
        Write(text, Take(Top.Area.Right - Top.Pen.X, SizeOf(text, style, 0).Y), style, Engine.Align.Center);

    /// <summary>True in the frame in which it was clicked.</summary>
    public static bool Button(string text, TextStyle? style = null)
    {
        style ??= plain;
        var size = SizeOf(text, style, PADDING);
        return Button(Take(size.X, size.Y), text, style);
    }

    /// <summary>A button at a fixed place on the screen.</summary>
    public static bool Button(Rect place, string text, TextStyle style)
    {
        var clicked = IsClicked(place, out var down);
        Fill(place, down ? pressed : button, 5, solid: true);
        Write(text, place, style, Engine.Align.Center);
        return clicked;
    }

    /// <summary>A place on the screen that takes clicks and shows nothing.</summary>
    public static bool InvisibleButton(Rect place) => IsClicked(place, out _);

    /// <summary>Returns the new state.</summary>
    public static bool Toggle(bool on, string text, TextStyle? style = null)
    {
        style ??= plain;
        var size = SizeOf(text, style, PADDING);
        var mark = style.Size + PADDING;
        var place = Take(style.Width > 0 ? size.X : size.X + mark, size.Y);
        var clicked = IsClicked(place, out _);
        Fill(new(place.X, place.Y + (place.Height - style.Size) / 2, style.Size, style.Size), on ? pressed : button, 4, solid: true);
        Write(text, new(place.X + mark, place.Y, place.Width - mark, place.Height), style, Engine.Align.Left);
        return clicked ? !on : on;
    }

    /// <summary>Returns the edited text.</summary>
    public static string TextField(string text, TextStyle? style = null)
    {
        style ??= plain;
        var size = SizeOf(text, style, PADDING);
        var place = Take(style.Width > 0 ? size.X : MathF.Max(size.X, style.Size * 8), size.Y);
        var clicked = IsClicked(place, out _);
        var own = controls;
        if (clicked && typing != own)
        {
            typing = own;
            TextInput.Leave(null);
            Input.StartTyping(new(place.X, Engine.Window.Height - place.Y - place.Height, place.Width, place.Height));
        }
        else if (typing == own && isTouched && touch.Phase == TouchPhase.Began && !Holds(place, Top.Clip))
            StopTyping();
        var isTyping = typing == own && !Measuring;
        if (isTyping)
            foreach (var stroke in Input.Keystrokes)
                text = stroke.Key switch
                {
                    Key.None => text + stroke.Text,
                    Key.Backspace when text.Length > 0 => text[..^(text.Length > 1 && char.IsLowSurrogate(text[^1]) ? 2 : 1)],
                    Key.V when stroke.Control => text + App.Clipboard,
                    _ => text,
                };
        Fill(place, isTyping ? pressed with { A = 0.3f } : button with { A = 0.5f }, 3, solid: true);
        Write(isTyping ? text + Input.Composition + "_" : text, new(place.X + PADDING, place.Y, place.Width, place.Height), style, Engine.Align.Left);
        return text;
    }

    /// <summary>Height of a text that is wrapped at this width.</summary>
    public static float HeightOf(string text, float width, TextStyle? style = null) => OverlayText.SizeOf(text, (style ?? plain).Size, width).Y;

    /// <summary>Whether a finger, in pixels of the window, belongs to what was drawn here last.</summary>
    internal static bool Covers(Vector2 screenPoint)
    {
        foreach (var place in solid)
            if (place.Holds(Pointer(screenPoint)))
                return true;
        return false;
    }

    internal static void Show()
    {
        if (!Component.Overlays.Any)
        {
            solid.Clear();
            return;
        }
        lastTouch = touch.Position;
        isTouched = Input.Touches.Count > 0;
        if (isTouched)
            touch = Input.Touches[0];
        if (touch.Phase == TouchPhase.Began)
            lastTouch = touch.Position;
        Run(true);
        solid.Clear();
        OverlayText.Begin();
        Run(false);
        QuadBatch.Flush();
        if (!isTouched || touch.Phase is TouchPhase.Ended or TouchPhase.Cancelled)
            held = 0;
        if (typing > controls)
            StopTyping();
    }

    internal static void Close(OverlayBox? row)
    {
        var box = Top;
        depth--;
        var used = box.Used - new Vector2(box.Area.X, box.Area.Y);
        if (box.Scroll >= 0)
            scrolled[box.Scroll] = used;
        if (row is not null)
            Take(used.X, used.Y);
    }

    static OverlayBox Top => boxes[depth];

    /// <summary>Movement of the finger since the last frame.</summary>
    static Vector2 Way => Pointer(touch.Position) - Pointer(lastTouch);

    static void Run(bool measuring)
    {
        Measuring = measuring;
        (depth, scrolls, controls) = (-1, 0, 0);
        var screen = new Rect(0, 0, Engine.Window.Width, Engine.Window.Height);
        Open(screen, false, screen);
        Component.Overlays.Run();
        Measuring = false;
    }

    static OverlayBox Open(Rect area, bool isRow, Rect clip)
    {
        if (++depth == boxes.Count)
            boxes.Add(new());
        boxes[depth].Begin(area, isRow, clip);
        return boxes[depth];
    }

    static Rect Take(float width, float height) => Top.Take(width, height, GAP);

    static Vector2 SizeOf(string text, TextStyle style, float padding)
    {
        var room = style.Width > 0 ? style.Width : Top.Area.Right - Top.Pen.X;
        var size = OverlayText.SizeOf(text, style.Size, style.Wrap ? room - padding * 2 : 0);
        return new(style.Width > 0 ? style.Width : size.X + padding * 2, style.Height > 0 ? style.Height : size.Y + padding);
    }

    static bool IsClicked(Rect place, out bool down)
    {
        var own = ++controls;
        down = false;
        if (Measuring || !isTouched)
            return false;
        var isInside = Holds(place, Top.Clip);
        if (touch.Phase == TouchPhase.Began && isInside)
            held = own;
        down = held == own && isInside;
        return down && touch.Phase == TouchPhase.Ended;
    }

    static void StopTyping()
    {
        typing = 0;
        Input.StopTyping();
    }

    static bool Holds(Rect place, Rect clip) => Holds(place, clip, Pointer(touch.Position));
    static bool Holds(Rect place, Rect clip, Vector2 point) => place.Holds(point) && clip.Holds(point);

    /// <summary>Flips y, as fingers count from the lower left corner.</summary>
    static Vector2 Pointer(Vector2 screenPoint) => new(screenPoint.X, Engine.Window.Height - screenPoint.Y);

    static Rect Inside(Rect a, Rect b) => Areas.Between(
        MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y), MathF.Max(MathF.Min(a.Right, b.Right), a.X), MathF.Max(MathF.Min(a.Top, b.Top), a.Y));

    static void Fill(Rect place, Color color, float radius, bool solid = false)
    {
        if (Measuring)
            return;
        if (solid)
            Overlay.solid.Add(Inside(Top.Clip, place));
        OverlayText.Fill(place, color, radius, Top);
    }

    static void Write(string text, Rect place, TextStyle style, Align align)
    {
        if (!Measuring && place.Meets(Top.Clip))
            OverlayText.Write(text, place, style, align, Top);
    }
}

/// <summary>How the overlay draws a text. Unset fields mean: the width of the text, the height of its lines, white.</summary>
public sealed record TextStyle(int Size = 16, Color? Color = null, float Width = 0, float Height = 0, bool Wrap = false);

/// <summary>Closes what was opened: using (Overlay.Row()) { ... }</summary>
public readonly struct Block : IDisposable
{
    readonly OverlayBox? row;

    internal Block(OverlayBox? row) => this.row = row;

    public void Dispose() => Overlay.Close(row);
}
