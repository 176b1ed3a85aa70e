using System.IO.Compression;
using System.Text;

namespace Courtlark.Engine.Tests;

/// <summary>A triangle on a body's arm that swings, as other programs write it: corners with small numbers between them, uneven keys.</summary>
public sealed class ModelReaderTests : EngineTest
{
    const string JSON = """
        {
          "scenes": [{ "nodes": [0] }],
          "nodes": [{ "name": "Body", "children": [1] }, { "name": "Arm", "mesh": 0, "translation": [1, 2, 3] }],
          "meshes": [{ "name": "Shape", "primitives": [{ "attributes": { "POSITION": 0, "COLOR_0": 1 }, "indices": 2 }] }],
          "animations": [{
            "channels": [{ "sampler": 0, "target": { "node": 1, "path": "translation" } }],
            "samplers": [{ "input": 3, "output": 4 }]
          }],
          "accessors": [
            { "bufferView": 0, "componentType": 5126, "type": "VEC3", "count": 3 },
            { "bufferView": 0, "byteOffset": 12, "componentType": 5121, "normalized": true, "type": "VEC3", "count": 3 },
            { "bufferView": 1, "componentType": 5123, "type": "SCALAR", "count": 3 },
            { "bufferView": 2, "componentType": 5126, "type": "SCALAR", "count": 3 },
            { "bufferView": 3, "componentType": 5126, "type": "VEC3", "count": 3 }
          ],
          "bufferViews": [
            { "byteOffset": 0, "byteLength": 48, "byteStride": 16 }, { "byteOffset": 48, "byteLength": 6 },
            { "byteOffset": 56, "byteLength": 12 }, { "byteOffset": 68, "byteLength": 36 }
          ]
        }
        """;

    [Fact]
    public void Models_of_other_programs_are_read()
    {
        var bundle = Bundle.Open(Zip(("Model.glb", Glb(JSON))))!;
        var model = bundle.Load<SceneObject>("Model")!.Copy();
        var arm = model.Need("Body/Arm");
        Assert.Equal(new(-1, 2, 3), arm.LocalPosition);
        var mesh = arm.Need<MeshRenderer>().Mesh!;
        Assert.Equal([new(0, 0, 0), new(-1, 0, 0), new(0, 1, 0)], mesh.Points);
        Assert.Equal([new(1, 0, 0, 1), new(0, 1, 0, 1), new(0, 0, 1, 1)], mesh.Colors);
        Assert.Equal([0, 2, 1], mesh.Triangles);

        var clip = bundle.Load<Clip>("Model")!;
        Assert.Equal(2, clip.Length);
        clip.Pose(model, 1);
        Assert.Equal(-2, arm.LocalPosition.X, 1e-4f);
    }

    [Fact]
    public void A_model_that_was_read_ahead_has_all_that_others_have()
    {
        const string PARTS = "\"indices\": 2 }] }", FAR = """, { "name": "Shape far", "primitives": [{ "attributes": { "POSITION": 0 } }] }""";
        var model = new ModelReader(Glb(JSON.Replace(PARTS, PARTS + FAR)), "Model.glb").Prepared();
        var mesh = model.ReadScene().Need("Body/Arm").Need<MeshRenderer>().Mesh!;
        Assert.Same(mesh, model.ReadMesh());
        Assert.Equal((3, 3), (mesh.Points.Count, mesh.Far!.Points.Count));
        Assert.Equal(2, model.ReadClip().Length);

        var unshown = new ModelReader(Glb(JSON.Replace("\"mesh\": 0, ", "")), "Shape.glb").Prepared();
        Assert.Equal(3, unshown.ReadMesh().Points.Count);
    }

    [Fact]
    public void Damaged_and_hostile_models_are_refused_with_a_line_each()
    {
        var whole = Glb(JSON);
        (string Name, byte[] File)[] files =
        [
            ("Empty", []),
            ("Picture", [.. "PNG"u8, .. whole]),
            ("Cut in its numbers", whole[..^80]),
            ("Cut in its text", whole[..200]),
            ("Its own grandfather", Glb(JSON.Replace("\"name\": \"Arm\"", "\"name\": \"Arm\", \"children\": [0]"))),
            ("Larger than memory", Glb(JSON.Replace("\"VEC3\", \"count\": 3", "\"VEC3\", \"count\": 700000000"))),
            ("Before its start", Glb(JSON.Replace("\"byteOffset\": 0", "\"byteOffset\": -64"))),
            ("Without its mesh", Glb(JSON.Replace("\"mesh\": 0", "\"mesh\": 7"))),
        ];
        var bundle = Bundle.Open(Zip([.. files.Select(file => (file.Name + ".glb", file.File))]))!;
        Assert.All(files, file => Assert.Null(bundle.Load<SceneObject>(file.Name)));
        Assert.Equal(files.Select(file => $"Error: {file.Name}.glb is no SceneObject"), Lines.Select(line => line[..line.IndexOf(": ", 8)]));
    }

    static byte[] Glb(string json)
    {
        var text = Encoding.UTF8.GetBytes(json);
        var stream = new MemoryStream();
        using var file = new BinaryWriter(stream);
        file.Write([.. "glTF"u8, 2, 0, 0, 0, 0, 0, 0, 0]);
        file.Write(text.Length);
        file.Write([.. "JSON"u8, .. text]);
        file.Write(104);
        file.Write("BIN\0"u8);
        (Vector3 Place, byte[] Color)[] corners = [(default, [255, 0, 0, 0]), (Vector3.UnitX, [0, 255, 0, 0]), (Vector3.UnitY, [0, 0, 255, 0])];
        foreach (var (place, color) in corners)
        {
            Write(place.X, place.Y, place.Z);
            file.Write(color);
        }
        file.Write([0, 0, 1, 0, 2, 0, 0, 0]);
        // Keys and places: slowly at first, and then fast.
        Write(0, 0.5f, 2);
        Write(0, 0, 0, 1, 0, 0, 4, 0, 0);
        return stream.ToArray();

        void Write(params ReadOnlySpan<float> numbers)
        {
            foreach (var number in numbers)
                file.Write(number);
        }
    }

    static byte[] Zip(params (string Path, byte[] File)[] files)
    {
        var stream = new MemoryStream();
        using (var zip = new ZipArchive(stream, ZipArchiveMode.Create))
            foreach (var (path, file) in files)
            {
                using var entry = zip.CreateEntry(path).Open();
                entry.Write(file);
            }
        return stream.ToArray();
    }
}
