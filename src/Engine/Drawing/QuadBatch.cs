using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Courtlark.Engine;

/// <summary>Gathers quads in their order and draws them together, as long as their textures fit beside each other.</summary>
static unsafe class QuadBatch
{
    const int MOST_SLOTS = 8, MOST_CLIPS = 32, CLIP_ROWS = 4, BUFFERS = 3;

    // Each pixel reads all slots, which is slow with a software renderer.
    const int FEW_SLOTS = 2;

    // The first two belong to the shadow map and the places of meshes.
    const int FIRST_UNIT = 2;

    static readonly Texture?[] slots = new Texture?[MOST_SLOTS];
    static readonly Vector4[] clips = new Vector4[MOST_CLIPS * CLIP_ROWS];
    static readonly QuadProgram?[] programs = new QuadProgram?[4];
    static readonly GpuHandle?[] buffers = new GpuHandle?[BUFFERS], views = new GpuHandle?[BUFFERS];
    static GpuHandle? array, indices;
    static Quad[] quads = new Quad[1024];
    static int count, slotCount, clipCount, buffer, indexed;
    static object? clipOwner;
    static Matrix4x4 toClip;
    static Vector2 size;

    /// <summary>Since the start, for tests and measurements.</summary>
    public static int Draws { get; private set; }
    public static int Drawn { get; private set; }

    /// <summary>The matrix takes the world to the picture, whose size is in pixels.</summary>
    public static void Begin(in Matrix4x4 toClip, int width, int height)
    {
        QuadBatch.toClip = toClip;
        size = new(width, height);
    }

    /// <summary>Adds quads, and takes them from their own space to the world. A clipper also applies the clips of the panels around it.</summary>
    public static void Add(ReadOnlySpan<Quad> added, Texture? texture, in Matrix4x4 place, float alpha, IClipper? clipper)
    {
        if (added.IsEmpty)
            return;
        var clip = clipper is null ? 0 : FindClip(clipper);
        var slot = texture is null ? 0 : FindSlot(texture);
        if (clip < 0 || slot < 0)
        {
            Flush();
            clip = clipper is null ? 0 : FindClip(clipper);
            slot = texture is null ? 0 : FindSlot(texture);
        }
        if (quads.Length < count + added.Length)
            Array.Resize(ref quads, Math.Max(quads.Length * 2, count + added.Length));
        var marks = (QuadMarks)((uint)clip << 16 | (uint)slot << 8);
        foreach (ref readonly var from in added)
        {
            ref var quad = ref quads[count++];
            quad = from;
            quad.Corner = Vector3.Transform(from.Corner, place);
            quad.Across = Vector3.TransformNormal(from.Across, place);
            quad.Up = Vector3.TransformNormal(from.Up, place);
            quad.Marks |= marks;
            if (alpha >= 1)
                continue;
            quad.Color = Quad.Fade(from.Color, alpha);
            quad.ColorTo = Quad.Fade(from.ColorTo, alpha);
            quad.BorderColor = Quad.Fade(from.BorderColor, alpha);
        }
    }

    public static void Flush()
    {
        if (count > 0)
        {
            Draws++;
            Drawn += count;
            if (Gpu.IsOpen)
                Draw();
        }
        Array.Clear(slots, 0, slotCount);
        count = slotCount = clipCount = 0;
        clipOwner = null;
    }

    /// <summary>-1: no room in this draw.</summary>
    static int FindSlot(Texture texture)
    {
        for (var i = 0; i < slotCount; i++)
            if (ReferenceEquals(slots[i], texture))
                return i;
        if (slotCount == (Gpu.IsSoftware ? FEW_SLOTS : MOST_SLOTS))
            return -1;
        slots[slotCount] = texture;
        return slotCount++;
    }

    /// <summary>From 1. The widgets of a panel come one after the other, so the last clip is mostly the right one.</summary>
    static int FindClip(IClipper clipper)
    {
        if (ReferenceEquals(clipOwner, clipper))
            return clipCount;
        if (clipCount == MOST_CLIPS)
            return -1;
        clipOwner = clipper;
        clipper.WriteClip(clips.AsSpan(clipCount * CLIP_ROWS, CLIP_ROWS));
        return ++clipCount;
    }

    static void Draw()
    {
        var gl = Gpu.Gl;
        var variant = slotCount <= 1 ? 0 : slotCount <= 2 ? 1 : slotCount <= 4 ? 2 : 3;
        if (programs[variant] is not { IsValid: true })
            programs[variant] = new(1 << variant, FIRST_UNIT);
        var program = programs[variant]!;
        gl.UseProgram(program.Id);
        fixed (Matrix4x4* matrix = &toClip)
            gl.UniformMatrix4(program.ToClip, 1, false, (float*)matrix);
        gl.Uniform2(program.Pixels, size.X / 2, size.Y / 2);
        if (clipCount > 0)
            gl.Uniform4(program.Clips, MemoryMarshal.Cast<Vector4, float>(clips.AsSpan(0, clipCount * CLIP_ROWS)));
        for (var i = 0; i < slotCount; i++)
        {
            var id = slots[i]!.GpuId;
            gl.ActiveTexture(TextureUnit.Texture0 + FIRST_UNIT + i);
            gl.BindTexture(TextureTarget.Texture2D, id);
        }
        Upload(gl);
        gl.Disable(EnableCap.CullFace);
        gl.Disable(EnableCap.SampleAlphaToCoverage);
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.DepthMask(false);
        gl.Enable(EnableCap.Blend);
        gl.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        gl.DrawElements(PrimitiveType.Triangles, (uint)count * 6, DrawElementsType.UnsignedInt, null);
        Painter.Count(count * 2);
    }

    /// <summary>Several buffers in turn, so that the graphics card may still read the last ones.</summary>
    static void Upload(GL gl)
    {
        buffer = (buffer + 1) % BUFFERS;
        if (buffers[buffer] is not { IsValid: true })
        {
            buffers[buffer] = new(GpuKind.Buffer, gl.GenBuffer());
            views[buffer] = new(GpuKind.Texture, gl.GenTexture());
        }
        gl.BindBuffer(BufferTargetARB.TextureBuffer, buffers[buffer]!.Id);
        gl.BufferData<Quad>(BufferTargetARB.TextureBuffer, quads.AsSpan(0, count), BufferUsageARB.StreamDraw);
        gl.ActiveTexture(TextureUnit.Texture0 + FIRST_UNIT + MOST_SLOTS);
        gl.BindTexture(TextureTarget.TextureBuffer, views[buffer]!.Id);
        gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32ui, buffers[buffer]!.Id);

        if (array is not { IsValid: true })
        {
            array = new(GpuKind.VertexArray, gl.GenVertexArray());
            indices = new(GpuKind.Buffer, gl.GenBuffer());
            indexed = 0;
        }
        gl.BindVertexArray(array.Id);
        if (indexed >= count)
            return;
        indexed = quads.Length;
        var corners = new uint[indexed * 6];
        for (uint i = 0; i < indexed; i++)
            ((ReadOnlySpan<uint>)[i * 4, i * 4 + 1, i * 4 + 2, i * 4 + 2, i * 4 + 1, i * 4 + 3]).CopyTo(corners.AsSpan((int)i * 6));
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices!.Id);
        gl.BufferData<uint>(BufferTargetARB.ElementArrayBuffer, corners, BufferUsageARB.StaticDraw);
    }
}

/// <summary>Says what part of the quads is seen, in the four rows that Quads.glsl reads.</summary>
interface IClipper
{
    void WriteClip(Span<Vector4> rows);
}
