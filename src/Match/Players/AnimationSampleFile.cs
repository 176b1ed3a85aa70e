using System.Text;

namespace Courtlark.Match;

/// <summary>
/// The file of a body type's sampled clips: little-endian integers, texts in UTF-8 behind their length. The layout stands
/// here once; every line of it reads or writes, whichever the file was opened for.
/// </summary>
public sealed class AnimationSampleFile
{
    readonly Stream stream;
    readonly BinaryReader? reader;
    readonly BinaryWriter? writer;

    AnimationSampleFile(Stream stream, bool write)
    {
        this.stream = stream;
        if (write)
            writer = new(stream, Encoding.UTF8, leaveOpen: true);
        else
            reader = new(stream, Encoding.UTF8, leaveOpen: true);
    }

    public static void Write(Stream stream, IReadOnlyCollection<(string Name, AnimData Clip)> clips)
    {
        var file = new AnimationSampleFile(stream, write: true);
        file.Int(clips.Count);
        foreach (var (name, clip) in clips)
            file.Clip(name, clip);
        file.writer!.Flush();
    }

    /// <summary>Reads clip by clip: those before a damaged one are good.</summary>
    public static IEnumerable<(string Name, AnimData Clip)> Read(byte[] bytes)
    {
        var file = new AnimationSampleFile(new MemoryStream(bytes), write: false);
        for (var left = file.Int(0); left > 0; left--)
            yield return file.Clip("", new());
    }

    (string, AnimData) Clip(string name, AnimData clip)
    {
        name = Text(name);
        clip.wrapMode = (AnimationManager.WrapMode)Short((short)clip.wrapMode);
        clip.frameRate = Fixed(clip.frameRate);
        clip.sampleDatas = List(clip.sampleDatas, Sample);
        if (clip.sampleDatas.Length == 0)
            throw new InvalidDataException($"Clip {name} has no samples.");
        clip.duration = clip.sampleDatas[^1].time;
        clip.eventDatas = List(clip.eventDatas, Event);
        return (name, clip);
    }

    SampleData Sample(SampleData sample)
    {
        sample.time = Fixed(sample.time);
        sample.nodes ??= new SampleNodeData[(int)SampleNode.Count];
        var count = Int(sample.nodes.Length);
        for (var i = 0; i < count; i++)
        {
            var node = Short((short)i);
            if (node is < 0 or >= (short)SampleNode.Count)
                throw new InvalidDataException($"A sample has no node {node}.");
            sample.nodes[node] = Node(sample.nodes[node]);
        }
        return sample;
    }

    SampleNodeData Node(SampleNodeData node)
    {
        var flags = Flags(node.position != Vector3.zero, node.horiAngle != Number.zero);
        return new()
        {
            position = (flags & 1) != 0
                ? new(Fixed(node.position.x), Fixed(node.position.y), Fixed(node.position.z))
                : Vector3.zero,
            horiAngle = (flags & 2) != 0 ? Fixed(node.horiAngle) : Number.zero,
        };
    }

    AnimEventData Event(AnimEventData data)
    {
        data.time = Fixed(data.time);
        data.funcName = Text(data.funcName);
        var flags = Flags(data.intParameter != 0, data.stringParameter != null, data.floatParameter != Number.zero);
        if ((flags & 1) != 0)
            data.intParameter = Int(data.intParameter);
        if ((flags & 2) != 0)
            data.stringParameter = Text(data.stringParameter!);
        if ((flags & 4) != 0)
            data.floatParameter = Fixed(data.floatParameter);
        return data;
    }

    T[] List<T>(T[] items, Func<T, T> item)
    {
        var count = System.Math.Max(0, Int(items.Length));
        if (reader != null)
        {
            if (count > stream.Length - stream.Position)
                throw new InvalidDataException($"The file ends before {count} records.");
            items = new T[count];
        }
        for (var i = 0; i < count; i++)
            items[i] = item(items[i]);
        return items;
    }

    byte Flags(params ReadOnlySpan<bool> present)
    {
        if (reader != null)
            return reader.ReadByte();

        byte flags = 0;
        for (var bit = 0; bit < present.Length; bit++)
        {
            if (present[bit])
                flags |= (byte)(1 << bit);
        }
        writer!.Write(flags);
        return flags;
    }

    int Int(int value)
    {
        if (reader != null)
            return reader.ReadInt32();
        writer!.Write(value);
        return value;
    }

    short Short(short value)
    {
        if (reader != null)
            return reader.ReadInt16();
        writer!.Write(value);
        return value;
    }

    string Text(string value)
    {
        if (reader != null)
            return reader.ReadString();
        writer!.Write(value);
        return value;
    }

    Number Fixed(Number value) => Number.Raw(Int(value.raw));
}
