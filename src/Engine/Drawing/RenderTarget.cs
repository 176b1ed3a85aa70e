using Silk.NET.OpenGL;

namespace Courtlark.Engine;

/// <summary>A picture that cameras draw into.</summary>
public sealed class RenderTarget : Texture
{
    readonly int samples;
    readonly bool hasDepth;
    GpuHandle? picture, framebuffer, depth, manyColors, manyFramebuffer;
    bool isResolved = true;

    public RenderTarget(int width, int height, int samples = 0) : this(width, height, samples, true) { }

    internal RenderTarget(int width, int height, int samples, bool hasDepth) : base(width, height)
    {
        this.samples = samples;
        this.hasDepth = hasDepth;
    }

    internal int Samples => samples;

    public void Clear(Color color)
    {
        if (!Gpu.IsOpen)
        {
            for (var i = 0; i < Pixels.Length; i += 4)
                (Pixels[i], Pixels[i + 1], Pixels[i + 2], Pixels[i + 3]) = color.ToBytes();
            return;
        }
        Begin();
        Painter.Clear(color, true);
    }

    /// <summary>Copies a part of the picture, in pixels from the lower left corner, to the lower left corner of a texture.</summary>
    public unsafe void Read(Rect from, Texture into)
    {
        var x = Math.Clamp((int)from.X, 0, Width);
        var y = Math.Clamp((int)from.Y, 0, Height);
        var width = Math.Min((int)from.Width, Math.Min(Width - x, into.Width));
        var height = Math.Min((int)from.Height, Math.Min(Height - y, into.Height));
        if (width <= 0 || height <= 0)
            return;
        if (!Gpu.IsOpen)
        {
            for (var row = 0; row < height; row++)
                Pixels.AsSpan(((y + row) * Width + x) * 4, width * 4).CopyTo(into.Pixels.AsSpan(row * into.Width * 4));
            into.Changed();
            return;
        }
        Resolve();
        var gl = Gpu.Gl;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, framebuffer!.Id);
        gl.PixelStore(PixelStoreParameter.PackRowLength, into.Width);
        fixed (byte* data = into.Pixels)
            gl.ReadPixels(x, y, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, data);
        gl.PixelStore(PixelStoreParameter.PackRowLength, 0);
        into.Changed();
    }

    public override byte[] ToPng()
    {
        var copy = new Texture(Width, Height);
        Read(new(0, 0, Width, Height), copy);
        return copy.ToPng();
    }

    internal override uint GpuId
    {
        get
        {
            Resolve();
            return picture!.Id;
        }
    }

    /// <summary>What is drawn from now on lands here.</summary>
    internal void Begin()
    {
        Build();
        var gl = Gpu.Gl;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, (manyFramebuffer ?? framebuffer)!.Id);
        gl.Viewport(0, 0, (uint)Width, (uint)Height);
        isResolved = manyFramebuffer == null;
    }

    internal override void Release()
    {
        foreach (var handle in (ReadOnlySpan<GpuHandle?>)[picture, framebuffer, depth, manyColors, manyFramebuffer])
            handle?.Dispose();
    }

    void Resolve()
    {
        Build();
        if (isResolved)
            return;
        var gl = Gpu.Gl;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, manyFramebuffer!.Id);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, framebuffer!.Id);
        gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        isResolved = true;
        Painter.Restore();
    }

    unsafe void Build()
    {
        if (framebuffer is { IsValid: true })
            return;
        var gl = Gpu.Gl;
        picture = new(GpuKind.Texture, gl.GenTexture());
        Gpu.Edit(picture.Id);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)Width, (uint)Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        ApplySampling(gl, false);

        framebuffer = new(GpuKind.Framebuffer, gl.GenFramebuffer());
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer.Id);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, picture.Id, 0);
        manyFramebuffer = manyColors = null;
        if (samples > 0)
        {
            manyFramebuffer = new(GpuKind.Framebuffer, gl.GenFramebuffer());
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, manyFramebuffer.Id);
            manyColors = AddBuffer(gl, InternalFormat.Rgba8, FramebufferAttachment.ColorAttachment0);
        }
        if (hasDepth)
            depth = AddBuffer(gl, InternalFormat.Depth24Stencil8, FramebufferAttachment.DepthStencilAttachment);
        gl.ClearColor(0, 0, 0, 0);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit);
        Painter.Restore();
    }

    GpuHandle AddBuffer(GL gl, InternalFormat format, FramebufferAttachment place)
    {
        var buffer = new GpuHandle(GpuKind.Renderbuffer, gl.GenRenderbuffer());
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer.Id);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)samples, format, (uint)Width, (uint)Height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, buffer.Id);
        return buffer;
    }
}
