namespace Courtlark.Client;

/// <summary>Keeps the targets and textures of pictures taken, for the next ones of the same size.</summary>
public sealed class RenderCache : Singleton<RenderCache>
{
    readonly Dictionary<(int, int), Queue<RenderTarget>> rtCache = [];
    readonly Dictionary<(int, int), Queue<Texture>> ttCache = [];

    public RenderTarget GetRenderTexture(int width, int height) => Take(rtCache, width, height) ?? new(width, height);
    public void FreeRenderTexture(RenderTarget target) => Free(rtCache, target);
    public Texture GetTexture(int width, int height) => Take(ttCache, width, height) ?? new(width, height) { HasAlpha = false };
    public void FreeTexture(Texture texture) => Free(ttCache, texture);

    static T? Take<T>(Dictionary<(int, int), Queue<T>> cache, int width, int height) where T : Texture
    {
        if (cache.TryGetValue((width, height), out var free))
            while (free.TryDequeue(out var texture))
                if (texture != null)
                    return texture;
        return null;
    }

    static void Free<T>(Dictionary<(int, int), Queue<T>> cache, T texture) where T : Texture
    {
        if (!cache.TryGetValue((texture.Width, texture.Height), out var free))
            cache.Add((texture.Width, texture.Height), free = []);
        free.Enqueue(texture);
    }
}
