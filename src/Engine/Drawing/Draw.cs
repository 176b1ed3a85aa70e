using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Courtlark.Engine;

/// <summary>Drawing without components, for one frame.</summary>
public static class Draw
{
    static readonly List<(Mesh Mesh, Matrix4x4 Place, Material Material, int Layer)> meshes = [];
    static readonly List<LineEnd> lines = [];
    static readonly Material lineMaterial = new(Shader.BuiltIn("Line"));
    static GpuHandle? lineArray, lineBuffer;

    public static void Mesh(Mesh mesh, Matrix4x4 place, Material material, int layer = 0) => meshes.Add((mesh, place, material, layer));

    /// <summary>Covers a picture, or the window, with what one pass of the material paints.</summary>
    public static void Fill(RenderTarget? to, Material material, int pass = 0)
    {
        if (!Gpu.IsOpen)
            return;
        Painter.Aim(to);
        Painter.Fill(material, pass);
    }

    /// <summary>While debugging.</summary>
    public static void Line(Vector3 from, Vector3 to, Color color)
    {
        var (r, g, b, a) = color.ToBytes();
        var packed = (uint)(r | g << 8 | b << 16 | a << 24);
        lines.Add(new(from, packed));
        lines.Add(new(to, packed));
    }

    internal static void Collect(DrawList list)
    {
        foreach (var (mesh, place, material, layer) in meshes)
            if (list.Sees(layer))
                list.Add(mesh, material, place);
    }

    internal static unsafe void DrawLines()
    {
        if (lines.Count == 0)
            return;
        var gl = Gpu.Gl;
        if (lineArray is not { IsValid: true })
        {
            lineArray = new(GpuKind.VertexArray, gl.GenVertexArray());
            lineBuffer = new(GpuKind.Buffer, gl.GenBuffer());
            var stride = (uint)sizeof(LineEnd);
            gl.BindVertexArray(lineArray.Id);
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, lineBuffer.Id);
            gl.EnableVertexAttribArray(0);
            gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, stride, (void*)0);
            gl.EnableVertexAttribArray(4);
            gl.VertexAttribPointer(4, 4, VertexAttribPointerType.UnsignedByte, true, stride, (void*)12);
        }
        var pass = lineMaterial.Shader.Passes[0];
        pass.Program(lineMaterial.Shader, Stage.Rigid).Use(pass, lineMaterial);
        gl.BindVertexArray(lineArray.Id);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, lineBuffer!.Id);
        gl.BufferData<LineEnd>(BufferTargetARB.ArrayBuffer, CollectionsMarshal.AsSpan(lines), BufferUsageARB.StreamDraw);
        gl.DrawArrays(PrimitiveType.Lines, 0, (uint)lines.Count);
    }

    internal static void EndFrame()
    {
        meshes.Clear();
        lines.Clear();
    }

    /// <summary>Not a tuple: the runtime reorders a tuple's fields, and the vertex attributes rely on this order.</summary>
    [StructLayout(LayoutKind.Sequential)]
    readonly record struct LineEnd(Vector3 Point, uint Color);
}
