using Silk.NET.OpenGL;

namespace Courtlark.Engine;

/// <summary>Quads.glsl for a certain number of textures; a software renderer pays for each of them.</summary>
sealed class QuadProgram
{
    readonly GpuHandle handle;

    public QuadProgram(int slots, int firstUnit)
    {
        var gl = Gpu.Gl;
        handle = new(GpuKind.Program, gl.CreateProgram());
        var text = Shader.BuiltInText("Quads");
        Compile(gl, ShaderType.VertexShader, $"#version 330 core\n#define VERTEX\n{text}");
        Compile(gl, ShaderType.FragmentShader, $"#version 330 core\n#define SLOTS {slots}\n{text}");
        gl.LinkProgram(Id);
        if (gl.GetProgram(Id, ProgramPropertyARB.LinkStatus) == 0)
            throw new InvalidOperationException($"The graphics card refuses Quads.glsl: {gl.GetProgramInfoLog(Id)}");
        ToClip = gl.GetUniformLocation(Id, "toClip");
        Pixels = gl.GetUniformLocation(Id, "pixels");
        Clips = gl.GetUniformLocation(Id, "clips");
        gl.UseProgram(Id);
        for (var i = 0; i < slots; i++)
            gl.Uniform1(gl.GetUniformLocation(Id, $"slots[{i}]"), firstUnit + i);
        gl.Uniform1(gl.GetUniformLocation(Id, "quads"), firstUnit + 8);
    }

    public uint Id => handle.Id;
    public bool IsValid => handle.IsValid;
    public int ToClip { get; }
    public int Pixels { get; }
    public int Clips { get; }

    void Compile(GL gl, ShaderType type, string text)
    {
        var part = gl.CreateShader(type);
        gl.ShaderSource(part, text);
        gl.CompileShader(part);
        if (gl.GetShader(part, ShaderParameterName.CompileStatus) == 0)
            throw new InvalidOperationException($"The graphics card refuses Quads.glsl: {gl.GetShaderInfoLog(part)}");
        gl.AttachShader(Id, part);
        gl.DeleteShader(part);
    }
}
