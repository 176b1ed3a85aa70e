using System.Collections.Concurrent;
using System.Numerics;
using System.Security.Cryptography;
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;
using SharpGLTF.Validation;

namespace Courtlark.Engine;

/// <summary>
/// Reads glTF files. They are right-handed: x is mirrored here. What they say beyond the format stands in "extras":
/// a material's "shader", an animation's "loop" and "events"; a mesh "X far" is the coarse form of the mesh "X", and the vertex
/// attribute _EXTRA becomes <see cref="Mesh.Extra"/>.
/// </summary>
sealed class ModelReader(ModelRoot file, string source)
{
    const string PlainShader = "Toon/Advanced Outline";
    const int SamplesPerSecond = 30;

    static readonly ConcurrentDictionary<string, ModelRoot> models = [];
    static readonly ConcurrentDictionary<string, Clip> clips = [];

    readonly Dictionary<Node, SceneObject> objects = [];
    readonly Dictionary<int, Material> materials = [];
    readonly Dictionary<MeshPrimitive, Mesh> meshes = [];

    /// <summary>The model as a sleeping object: what stands topmost in the file is below it.</summary>
    public static SceneObject Read(byte[] glb, string path) => new ModelReader(Open(glb), path).ReadScene();

    public static Mesh ReadMesh(byte[] glb, string path)
    {
        var reader = new ModelReader(Open(glb), path);
        return reader.Parts.Select(part => reader.ReadMesh(part, null)).First();
    }

    /// <summary>The first material of a file, for bodies that change their skin.</summary>
    public static Material? ReadMaterial(byte[] glb, string path)
    {
        var model = Open(glb);
        return new ModelReader(model, path).ReadMaterial(model.LogicalMaterials[0]);
    }

    /// <summary>The first animation of a file.</summary>
    public static Clip ReadClip(byte[] glb)
    {
        var clip = Remembered(clips, glb, ParseClip);
        return clip.Copy(clip.Name);
    }

    IEnumerable<MeshPrimitive> Parts => file.LogicalMeshes.SelectMany(mesh => mesh.Primitives);

    static ModelRoot Open(byte[] glb) => Remembered(models, glb, Parse);

    static ModelRoot Parse(byte[] glb) => ModelRoot.ParseGLB(glb, new ReadSettings { Validation = ValidationMode.Skip });

    static Clip ParseClip(byte[] glb) =>
        Parse(glb).LogicalAnimations.FirstOrDefault() is { } animation ? ReadClip(animation) : throw new FormatException("it holds no animation");

    /// <summary>Without a window the engine is started again and again, by tests: each file is then parsed once in the process.</summary>
    static T Remembered<T>(ConcurrentDictionary<string, T> byHash, byte[] glb, Func<byte[], T> parse) =>
        App.HasWindow ? parse(glb) : byHash.GetOrAdd(Convert.ToHexString(SHA256.HashData(glb)), _ => parse(glb));

    SceneObject ReadScene()
    {
        var top = SceneObject.Asleep(Path.GetFileNameWithoutExtension(source));
        var nodes = file.DefaultScene?.VisualChildren ?? file.LogicalNodes.Where(node => node.VisualParent == null);
        foreach (var node in nodes)
            AddObject(node, top);
        foreach (var (node, at) in objects)
            if (node.Mesh != null)
                AddRenderers(node, at);
        return top;
    }

    void AddObject(Node node, SceneObject parent)
    {
        var (scale, rotation, place) = node.LocalTransform.GetDecomposed() is var t ? (t.Scale, t.Rotation, t.Translation) : default;
        var made = SceneObject.Asleep(node.Name ?? "");
        made.Parent = parent;
        made.LocalPosition = Mirror(place);
        made.LocalRotation = Mirror(rotation);
        made.Scale = scale;
        objects.Add(node, made);
        foreach (var child in node.VisualChildren)
            AddObject(child, made);
    }

    void AddRenderers(Node node, SceneObject at)
    {
        for (var i = 0; i < node.Mesh.Primitives.Count; i++)
        {
            var part = node.Mesh.Primitives[i];
            // One material a renderer: further parts hang below the first.
            var on = i == 0 ? at : new SceneObject($"{node.Name} {i + 1}", at);
            var mesh = ReadMesh(part, node.Skin);
            mesh.Name = node.Mesh.Name ?? node.Name ?? "";
            // "Shirt far" is a coarser form of "Shirt", "Shirt far far" one of that.
            var (name, form) = (node.Mesh.Name + " far", mesh);
            while (file.LogicalMeshes.FirstOrDefault(mesh => mesh.Name == name) is { } far && i < far.Primitives.Count)
            {
                form = form.Far = ReadMesh(far.Primitives[i], node.Skin);
                name += " far";
            }
            if (node.Skin == null)
            {
                var renderer = on.Add<MeshRenderer>();
                renderer.Mesh = mesh;
                renderer.SharedMaterial = ReadMaterial(part.Material);
                continue;
            }
            var skinned = on.Add<SkinRenderer>();
            skinned.Mesh = mesh;
            skinned.SharedMaterial = ReadMaterial(part.Material);
            for (var joint = 0; joint < node.Skin.JointsCount; joint++)
                skinned.Bones.Add(objects[node.Skin.GetJoint(joint).Joint]);
        }
    }

    Mesh ReadMesh(MeshPrimitive part, Skin? skin)
    {
        if (meshes.TryGetValue(part, out var mesh))
            return mesh;
        meshes[part] = mesh = new Mesh { Points = Read3("POSITION"), Normals = Read3("NORMAL") };
        if (part.GetVertexAccessor("TEXCOORD_0") is { } uv)
            mesh.Uv = [.. uv.AsVector2Array().Select(at => new Vector2(at.X, 1 - at.Y))];
        if (part.GetVertexAccessor("COLOR_0") is { } colors)
            mesh.Colors = [.. colors.AsColorArray().Select(c => new Color(c.X, c.Y, c.Z, c.W))];
        if (part.GetVertexAccessor("_EXTRA") is { } extra)
            mesh.Extra = [.. extra.AsVector4Array()];
        foreach (var (a, b, c) in part.GetTriangleIndices())
            mesh.Triangles.AddRange([a, c, b]);
        if (skin == null)
            return mesh;

        if (part.GetVertexAccessor("JOINTS_0") is { } joints && part.GetVertexAccessor("WEIGHTS_0") is { } weights)
        {
            mesh.Joints = [.. joints.AsVector4Array().Select(j => ((ushort)j.X, (ushort)j.Y, (ushort)j.Z, (ushort)j.W))];
            mesh.Weights = [.. weights.AsVector4Array()];
        }
        for (var joint = 0; joint < skin.JointsCount; joint++)
            mesh.Binds.Add(Mirror(skin.GetJoint(joint).InverseBindMatrix));
        return mesh;

        List<Vector3> Read3(string name) => part.GetVertexAccessor(name) is { } found ? [.. found.AsVector3Array().Select(Mirror)] : [];
    }

    Material? ReadMaterial(SharpGLTF.Schema2.Material? written)
    {
        var index = written?.LogicalIndex ?? -1;
        if (materials.TryGetValue(index, out var material))
            return material;
        var shader = written?.Extras is JsonObject extras && extras["shader"] is { } name ? name.GetValue<string>() : PlainShader;
        materials[index] = material = new Material(Shader.Need(shader, source)) { Name = written?.Name ?? "" };
        if (written?.FindChannel("BaseColor") is { } color)
        {
            // Plain white means: as the shader has it.
            if (color.Color is var c && c != Vector4.One)
                material.Color = new(Shown(c.X), Shown(c.Y), Shown(c.Z), c.W);
            if (color.Texture?.PrimaryImage?.Content is { IsEmpty: false } image)
                material.MainTexture = Texture.Read(image.Content.ToArray());
        }
        return material;
    }

    static Clip ReadClip(Animation animation)
    {
        var length = animation.Duration;
        var steps = Math.Max(1, (int)MathF.Round(length * SamplesPerSecond));
        var tracks = new List<Track>();
        foreach (var channel in animation.Channels)
        {
            var path = PathOf(channel.TargetNode);
            if (channel.GetRotationSampler() is { } rotation)
            {
                var values = Sample(rotation, q => Mirror(q).AsVector4());
                // Neighbours on the same side, so that the way between them is the short one.
                for (var i = 1; i < values.Length; i++)
                    if (Vector4.Dot(values[i - 1], values[i]) < 0)
                        values[i] = -values[i];
                tracks.Add(new(path, Channel.Rotation, values));
            }
            else if (channel.GetTranslationSampler() is { } place)
                tracks.Add(new(path, Channel.At, Sample(place, v => new(Mirror(v), 0))));
            else if (channel.GetScaleSampler() is { } scale)
                tracks.Add(new(path, Channel.Scale, Sample(scale, v => new(v, 0))));
        }
        var clip = new Clip(new(length, steps, tracks)) { Name = animation.Name ?? "" };
        if (animation.Extras is not JsonObject extras)
            return clip;
        if (extras["loop"]?.GetValue<bool>() == true)
            clip.Wrap = Wrap.Loop;
        foreach (var happening in extras["events"]?.AsArray() ?? [])
            clip.Events.Add(new(happening!["time"]!.GetValue<float>(), happening["call"]!.GetValue<string>(), happening["text"]?.GetValue<string>()));
        return clip;

        Vector4[] Sample<T>(IAnimationSampler<T> keys, Func<T, Vector4> read)
        {
            // Files of our own have a key for each sample.
            if (keys.InterpolationMode == AnimationInterpolationMode.LINEAR && keys.GetLinearKeys().Select(key => read(key.Value)).ToArray() is { } same && same.Length == steps + 1)
                return same;
            var curve = keys.CreateCurveSampler();
            return [.. Enumerable.Range(0, steps + 1).Select(i => read(curve.GetPoint(length * i / steps)))];
        }
    }

    static string PathOf(Node node) => node.VisualParent == null ? node.Name : $"{PathOf(node.VisualParent)}/{node.Name}";

    /// <summary>Colours of the file are linear.</summary>
    static float Shown(float linear) => linear <= 0.0031308f ? linear * 12.92f : 1.055f * MathF.Pow(linear, 1 / 2.4f) - 0.055f;

    static Vector3 Mirror(Vector3 v) => new(-v.X, v.Y, v.Z);
    static Quaternion Mirror(Quaternion q) => new(q.X, -q.Y, -q.Z, q.W);
    static Matrix4x4 Mirror(Matrix4x4 m) => Matrix4x4.CreateScale(-1, 1, 1) * m * Matrix4x4.CreateScale(-1, 1, 1);
}
