using System.Numerics;

namespace Courtlark.Engine;

/// <summary>
/// The pictures of a folder on one texture, found by their names without extension, in upper or lower case. Of a template, each object
/// right below its root is a picture.
/// </summary>
public sealed class Atlas : Asset
{
    const int SMALLEST_SIZE = 256, LARGEST_SIZE = 4096;

    /// <summary>Around each picture its edge is repeated, so that no neighbour shines in when it is drawn smaller.</summary>
    const int GAP = 4;

    readonly Dictionary<string, AtlasImage> images = new(StringComparer.OrdinalIgnoreCase);

    /// <param name="drawn">How many of them, at the end, were drawn from templates: those have more than one pixel for a unit.</param>
    internal Atlas(IReadOnlyList<Texture> pictures, int drawn = 0)
    {
        List<Rect> places = [];
        Texture = Texture.Pack([.. pictures.Select(Widen)], SMALLEST_SIZE, LARGEST_SIZE, places);
        for (var i = 0; i < pictures.Count; i++)
        {
            var size = new Vector2(pictures[i].Width, pictures[i].Height);
            var gap = new Vector2(GAP) / (size + new Vector2(GAP * 2)) * new Vector2(places[i].Width, places[i].Height);
            images[pictures[i].Name] = new(
                new(places[i].X + gap.X, places[i].Y + gap.Y, places[i].X + places[i].Width - gap.X, places[i].Y + places[i].Height - gap.Y),
                i < pictures.Count - drawn ? size : size / DrawnPictures.DENSITY);
        }
        // Uploading takes long, so it happens now, while something is being loaded anyway.
        if (Gpu.IsOpen)
            _ = Texture.GpuId;
    }

    internal Texture Texture { get; }

    internal static Atlas Read(ContentFile folder)
    {
        List<Texture> pictures = [];
        List<SceneObject> templates = [];
        foreach (var file in folder.Index.Below(Path.ChangeExtension(folder.Path, null)))
        {
            if (file.Extension == ".template" && Assets.Load(typeof(SceneObject), Path.ChangeExtension(file.Path, null), file.Index) is SceneObject template)
                templates.AddRange(template.Children);
            if (file.Extension is not (".png" or ".jpg"))
                continue;
            if (Texture.Read(file.Read()) is not { } picture)
            {
                Log.Error($"{file.Path} is no picture");
                continue;
            }
            picture.Name = file.Name;
            pictures.Add(picture);
        }
        pictures.AddRange(DrawnPictures.Draw(templates));
        return new(pictures, templates.Count);
    }

    internal AtlasImage? Find(string name) => images.TryGetValue(name, out var image) ? image : null;

    static Texture Widen(Texture picture)
    {
        var wide = new Texture(picture.Width + GAP * 2, picture.Height + GAP * 2);
        if (picture.IsEmpty)
            return wide;
        for (var y = 0; y < wide.Height; y++)
            for (var x = 0; x < wide.Width; x++)
            {
                var from = (Math.Clamp(y - GAP, 0, picture.Height - 1) * picture.Width + Math.Clamp(x - GAP, 0, picture.Width - 1)) * 4;
                picture.Pixels.AsSpan(from, 4).CopyTo(wide.Pixels.AsSpan((y * wide.Width + x) * 4));
            }
        return wide;
    }
}

/// <summary>One picture of an <see cref="Atlas"/>: left, bottom, right and top on the texture, and the size in pixels.</summary>
readonly record struct AtlasImage(Vector4 Inner, Vector2 Size);
