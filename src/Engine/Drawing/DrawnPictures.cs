using System.Numerics;

namespace Courtlark.Engine;

/// <summary>Draws parts of templates into textures, for pictures that are words and marks in the look of the interface. The widget of each says how large it is.</summary>
static class DrawnPictures
{
    /// <summary>Pixels for each unit, so that they stay sharp on large screens.</summary>
    public const int DENSITY = 2;

    const int LAYER = 31, WIDTH = 2048, HEIGHT = 2048, GAP = 2 * DENSITY;

    /// <summary>In the same order. Without a window they are empty, but have their sizes.</summary>
    public static List<Texture> Draw(IReadOnlyList<SceneObject> templates)
    {
        List<Texture> pictures = [];
        List<Rect> places = [];
        var (x, y, row) = (0, 0, 0);
        foreach (var template in templates)
        {
            var size = template.Get<Widget>() ?? throw new FormatException($"{template.Name} needs a widget of its own, for the picture's size");
            Texture picture = new(size.Width * DENSITY, size.Height * DENSITY) { Name = template.Name };
            if (x + picture.Width > WIDTH)
                (x, y, row) = (0, y + row + GAP, 0);
            if (y + picture.Height > HEIGHT)
            {
                Draw(templates, pictures, places);
                places.Clear();
                (x, y, row) = (0, 0, 0);
            }
            pictures.Add(picture);
            places.Add(new(x, y, picture.Width, picture.Height));
            x += picture.Width + GAP;
            row = Math.Max(row, picture.Height);
        }
        Draw(templates, pictures, places);
        return pictures;
    }

    /// <summary>The last pictures, all at once: each in its place on one large picture, and then taken from there.</summary>
    static void Draw(IReadOnlyList<SceneObject> templates, List<Texture> pictures, List<Rect> places)
    {
        if (!Gpu.IsOpen || places.Count == 0)
            return;
        SceneObject root = new("Pictures") { Layer = LAYER };
        var units = root.Add<InterfaceRoot>();
        units.Height = Math.Max(1, Window.Height / DENSITY);
        root.Add<Panel>();
        var first = pictures.Count - places.Count;
        for (var i = 0; i < places.Count; i++)
        {
            var copy = templates[first + i].Copy(root);
            copy.LocalPosition = new(places[i].X / DENSITY + places[i].Width / DENSITY / 2, places[i].Y / DENSITY + places[i].Height / DENSITY / 2, 0);
            SetLayer(copy);
        }
        Layout.Follow();

        var unit = root.Scale.Y;
        var target = new RenderTarget((int)places.Max(place => place.X + place.Width), (int)places.Max(place => place.Y + place.Height), 0, hasDepth: false);
        var camera = new SceneObject("Eye", root).Add<Camera>();
        var middle = new Vector2(target.Width, target.Height) / (DENSITY * 2) * unit;
        camera.Object.Position = new(middle, -1);
        (camera.Orthographic, camera.Size, camera.Near, camera.Far) = (true, middle.Y, 0.01f, 2);
        (camera.Sees, camera.Background, camera.Target) = (1 << LAYER, default, target);
        var glyphs = Glyphs.Version;
        camera.Draw();
        // The page of glyphs was full and has begun anew, without the letters drawn so far.
        if (glyphs != Glyphs.Version)
            camera.Draw();
        for (var i = 0; i < places.Count; i++)
        {
            target.Read(places[i], pictures[first + i]);
            Unfold(pictures[first + i].Pixels);
        }
        root.DestroyNow();
        target.Destroy();
    }

    static void SetLayer(SceneObject what)
    {
        what.Layer = LAYER;
        foreach (var child in what.Children)
            SetLayer(child);
    }

    /// <summary>Undoes the darkening that transparent colours get from an empty background.</summary>
    static void Unfold(byte[] pixels)
    {
        for (var i = 0; i < pixels.Length; i += 4)
            if (pixels[i + 3] is > 0 and < 255 and var alpha)
                for (var channel = i; channel < i + 3; channel++)
                    pixels[channel] = (byte)Math.Min(255, (pixels[channel] * 255 + alpha / 2) / alpha);
    }
}
