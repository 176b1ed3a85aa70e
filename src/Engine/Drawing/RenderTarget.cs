namespace Courtlark.Engine;

public sealed class RenderTarget : Texture
{
    public RenderTarget(int width, int height, int samples = 0) : base(width, height) { }
    public void Clear(Color color) { }
    public void Read(Rect from, Texture into) { }
}
