using System.Numerics;
using Silk.NET.OpenGL;

namespace Courtlark.Engine;

/// <summary>A picture of depths as the light sees them: what is farther away lies in shadow.</summary>
sealed class ShadowMap
{
    const float DISTANCE = 40, FAR = 90;

    GpuHandle? texture, framebuffer;
    int size;

    public int Size => size;
    public View View { get; private set; }

    /// <summary>From the world to places on the map, 0 to 1 in all directions.</summary>
    public Matrix4x4 ToMap => View.ToClip * Matrix4x4.CreateScale(0.5f) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0.5f);

    public void Begin(Light light)
    {
        Build(Detail.Now.ShadowMap);
        var turn = light.Object.Rotation;
        View = View.Flat(light.Object.Position - light.Object.Forward * DISTANCE, turn, light.ShadowSize / 2, 1, 1, FAR);
        var gl = Gpu.Gl;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer!.Id);
        gl.Viewport(0, 0, (uint)size, (uint)size);
        gl.DepthMask(true);
        gl.Clear(ClearBufferMask.DepthBufferBit);
    }

    public void Bind()
    {
        Build(size == 0 ? 1 : size);
        Gpu.Gl.ActiveTexture(TextureUnit.Texture0 + Program.SHADOW_UNIT);
        Gpu.Gl.BindTexture(TextureTarget.Texture2D, texture!.Id);
    }

    public void Forget() => size = 0;

    unsafe void Build(int wanted)
    {
        if (size == wanted && texture is { IsValid: true })
            return;
        size = wanted;
        texture?.Dispose();
        framebuffer?.Dispose();
        var gl = Gpu.Gl;
        texture = new(GpuKind.Texture, gl.GenTexture());
        gl.ActiveTexture(TextureUnit.Texture0 + Program.SHADOW_UNIT);
        gl.BindTexture(TextureTarget.Texture2D, texture.Id);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.DepthComponent24, (uint)size, (uint)size, 0, PixelFormat.DepthComponent, PixelType.UnsignedInt, null);
        Set(TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
        Set(TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        Set(TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        Set(TextureParameterName.TextureCompareMode, (int)TextureCompareMode.CompareRefToTexture);
        Set(TextureParameterName.TextureCompareFunc, (int)DepthFunction.Lequal);
        framebuffer = new(GpuKind.Framebuffer, gl.GenFramebuffer());
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer.Id);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, texture.Id, 0);
        gl.DrawBuffer(DrawBufferMode.None);
        gl.ReadBuffer(ReadBufferMode.None);
        gl.Clear(ClearBufferMask.DepthBufferBit);
        Painter.Restore();

        void Set(TextureParameterName name, int value) => gl.TexParameter(TextureTarget.Texture2D, name, value);
    }
}
