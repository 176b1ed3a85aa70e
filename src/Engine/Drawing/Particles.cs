using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Courtlark.Engine;

/// <summary>
/// Sparks, dust, stars. Starts when its object is activated and throws particles along its Forward; they then move freely.
/// Sizes and speeds grow with the object's scale. Without a material they are soft dots of light.
/// </summary>
public sealed class Particles : Renderer, IPainted
{
    static readonly List<Corner> corners = [];
    static GpuHandle? array, buffer;
    static Material? dot;

    readonly List<Particle> particles = [];
    float owed;
    bool isEmitting;

    /// <summary>The first burst waits for the end of the frame, so that an effect can be placed after it is activated.</summary>
    bool isBurstDue;

    /// <summary>True until the last particle is gone.</summary>
    public bool Playing => isEmitting || particles.Count > 0;

    /// <summary>Seconds since the start, or since the last round of a loop.</summary>
    public float Time { get; set; }

    /// <summary>Starts when the object is activated; otherwise it waits for <see cref="Play"/>.</summary>
    [Setting] public bool AutoPlay { get; set; } = true;
    [Setting] public bool Loop { get; set; }

    /// <summary>Seconds for which particles are thrown.</summary>
    [Setting] public float Seconds { get; set; } = 1;

    /// <summary>Particles a second.</summary>
    [Setting] public float Rate { get; set; } = 10;

    /// <summary>Particles at once, at the start of each round.</summary>
    [Setting] public int Burst { get; set; }

    /// <summary>Seconds that a particle lives.</summary>
    [Setting] public float Life { get; set; } = 1;
    [Setting] public float StartSpeed { get; set; } = 1;
    [Setting] public float StartSize { get; set; } = 0.1f;

    /// <summary>Metres from the object at which they begin, all around its Forward.</summary>
    [Setting] public float StartRadius { get; set; }

    /// <summary>Each one is turned by up to this many degrees.</summary>
    [Setting] public float StartTurn { get; set; }

    /// <summary>How far from Forward they may fly, in degrees; 180: everywhere.</summary>
    [Setting] public float Spread { get; set; } = 25;

    /// <summary>Share of the earth's gravity.</summary>
    [Setting] public float Gravity { get; set; }
    [Setting] public Color From { get; set; } = Color.White;
    [Setting] public Color To { get; set; } = new(1, 1, 1, 0);

    /// <summary>Columns and rows of pictures on the texture, which a particle plays through in its life.</summary>
    [Setting] public Vector2 Sheet { get; set; } = Vector2.One;
    [Setting] public Curve? SizeOverLife { get; set; }

    public void Play()
    {
        Time = 0;
        owed = 0;
        isEmitting = isBurstDue = true;
    }

    public void Stop(bool clear = false)
    {
        isEmitting = false;
        if (clear)
            particles.Clear();
    }

    protected override void OnEnabled()
    {
        if (AutoPlay)
            Play();
    }

    protected override void OnDisabled() => Stop(clear: true);

    protected override void OnLateFrame()
    {
        var delta = Clock.Delta;
        Age(delta);
        if (!isEmitting)
            return;
        if (isBurstDue)
            Throw(Burst);
        isBurstDue = false;
        Time += delta;
        owed += delta * Rate;
        Throw((int)owed);
        owed -= (int)owed;
        if (Time < Seconds)
            return;
        if (Loop)
        {
            Time -= MathF.Max(Seconds, delta);
            Throw(Burst);
        }
        else
            isEmitting = false;
    }

    internal override void Collect(DrawList list)
    {
        if (particles.Count > 0)
            list.Add(this, list.Place(Matrix4x4.Identity), SortingOrder, Shown.Queue, 0, Object.Position);
    }

    void IPainted.Paint(int place, bool goesOn)
    {
        corners.Clear();
        var view = Painter.View;
        foreach (ref readonly var particle in CollectionsMarshal.AsSpan(particles))
            AddCorners(particle, view.Right, view.Up);
        Draw(Shown, place);
    }

    Material Shown => SharedMaterial ?? (dot ??= new(Shader.Need("Particles/Dot", "Particles")));

    void Age(float delta)
    {
        var pull = new Vector3(0, -9.81f * Gravity * Scale * delta, 0);
        var kept = 0;
        var all = CollectionsMarshal.AsSpan(particles);
        foreach (ref var particle in all)
        {
            particle.Age += delta;
            if (particle.Age >= Life)
                continue;
            particle.Speed += pull;
            particle.Place += particle.Speed * delta;
            all[kept++] = particle;
        }
        CollectionsMarshal.SetCount(particles, kept);
    }

    float Scale => new Vector3(Object.ToWorld.M11, Object.ToWorld.M12, Object.ToWorld.M13).Length();

    void Throw(int count)
    {
        if (count <= 0)
            return;
        var random = Random.Shared;
        var (place, rotation, scale) = (Object.Position, Object.Rotation, Scale);
        var narrowest = MathF.Cos(Math.Clamp(Spread, 0, 180) * MathF.PI / 180);
        for (var i = 0; i < count; i++)
        {
            // Evenly over the part of a sphere that lies within the spread.
            var ahead = 1 - random.NextSingle() * (1 - narrowest);
            var aside = MathF.Sqrt(1 - ahead * ahead);
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            particles.Add(new()
            {
                Place = place + Vector3.Transform(new(cos, sin, 0), rotation) * StartRadius * scale,
                Speed = Vector3.Transform(new(cos * aside, sin * aside, ahead), rotation) * StartSpeed * scale * (0.75f + random.NextSingle() * 0.5f),
                Size = StartSize * scale * (0.75f + random.NextSingle() * 0.5f),
                Turn = random.NextSingle() * StartTurn * MathF.PI / 180,
            });
        }
    }

    void AddCorners(in Particle particle, Vector3 right, Vector3 up)
    {
        var part = particle.Age / Life;
        var half = particle.Size / 2 * (SizeOverLife?.At(part) ?? 1);
        var (sin, cos) = MathF.SinCos(particle.Turn);
        var x = (right * cos + up * sin) * half;
        var y = (up * cos - right * sin) * half;
        var (r, g, b, a) = From.Towards(To, part).ToBytes();
        var color = (uint)(r | g << 8 | b << 16 | a << 24);

        var picture = (int)(part * Sheet.X * Sheet.Y);
        var size = Vector2.One / Sheet;
        var low = new Vector2(picture % (int)Sheet.X, Sheet.Y - 1 - picture / (int)Sheet.X) * size;
        var high = low + size;
        Corner a0 = new(particle.Place - x - y, low, color), a1 = new(particle.Place - x + y, new(low.X, high.Y), color),
            b0 = new(particle.Place + x - y, new(high.X, low.Y), color), b1 = new(particle.Place + x + y, high, color);
        corners.AddRange((ReadOnlySpan<Corner>)[a0, a1, b1, a0, b1, b0]);
    }

    static unsafe void Draw(Material material, int place)
    {
        var gl = Gpu.Gl;
        if (array is not { IsValid: true })
        {
            array = new(GpuKind.VertexArray, gl.GenVertexArray());
            buffer = new(GpuKind.Buffer, gl.GenBuffer());
            gl.BindVertexArray(array.Id);
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer.Id);
            var stride = (uint)sizeof(Corner);
            gl.EnableVertexAttribArray(0);
            gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, stride, (void*)0);
            gl.EnableVertexAttribArray(3);
            gl.VertexAttribPointer(3, 2, VertexAttribPointerType.Float, false, stride, (void*)12);
            gl.EnableVertexAttribArray(4);
            gl.VertexAttribPointer(4, 4, VertexAttribPointerType.UnsignedByte, true, stride, (void*)20);
        }
        foreach (var pass in material.Shader.Passes)
        {
            var program = pass.Program(material.Shader, Stage.Rigid);
            program.Use(pass, material);
            program.SetFirstPlace(place);
            gl.BindVertexArray(array.Id);
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer!.Id);
            gl.BufferData<Corner>(BufferTargetARB.ArrayBuffer, CollectionsMarshal.AsSpan(corners), BufferUsageARB.StreamDraw);
            gl.DrawArrays(PrimitiveType.Triangles, 0, (uint)corners.Count);
            Painter.Count(corners.Count / 3);
        }
    }

    struct Particle
    {
        public Vector3 Place, Speed;
        public float Age, Size, Turn;
    }

    readonly record struct Corner(Vector3 Point, Vector2 Uv, uint Color);
}
