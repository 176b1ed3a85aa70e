namespace Courtlark.Match;

/// <summary>Something that an entry of the trace holds, as one to four integers. A text is only turned into its hash when it is written.</summary>
public readonly struct TraceValue
{
    readonly string? text;
    readonly int count, a, b, c, d;

    TraceValue(int count, int a, int b = 0, int c = 0, int d = 0) => (this.count, this.a, this.b, this.c, this.d) = (count, a, b, c, d);
    TraceValue(string text) => this.text = text;

    public static implicit operator TraceValue(int value) => new(1, value);
    public static implicit operator TraceValue(Number value) => new(1, value.raw);
    public static implicit operator TraceValue(PrecNumber value) => new(1, value.raw);
    public static implicit operator TraceValue(Vector3 value) => new(3, value.x.raw, value.y.raw, value.z.raw);
    public static implicit operator TraceValue(Quaternion value) => new(4, value.x.raw, value.y.raw, value.z.raw, value.w.raw);
    public static implicit operator TraceValue(string text) => new(text);

    /// <summary>Only bits 32 to 47 and 0 to 15 are kept.</summary>
    public static implicit operator TraceValue(long value) => new(2, (ushort)(value >> 32), (ushort)value);

    public void WriteTo(List<int> values) =>
        values.AddRange(text != null ? [Hash(text)] : ((ReadOnlySpan<int>)[a, b, c, d])[..count]);

    /// <summary>The same on every machine and in every run, unlike the runtime's own.</summary>
    static int Hash(string text)
    {
        int even = 5381, odd = 5381;
        for (var i = 0; i < text.Length && text[i] != 0; i++)
        {
            if (i % 2 == 0)
                even = even * 33 ^ text[i];
            else
                odd = odd * 33 ^ text[i];
        }
        return even + odd * 1566083941;
    }
}
