namespace Courtlark.Match.Tests;

public class MatchTracerTests
{
    static List<MatchTraceEntry> Entries(MatchTracer tracer)
    {
        tracer.Assemble();
        return tracer.traceData.trace_data;
    }

    [Fact]
    public void Values_are_encoded_as_every_device_does()
    {
        var tracer = new MatchTracer(true);
        tracer.Log(TraceType.Play, 3, "abc");
        tracer.Log(TraceType.Play, 3, "");
        tracer.Log(TraceType.AccIDSeq, 0x7_0001_0002_0003, -1L);
        tracer.Log(TraceType.LogError, "Märkt");
        tracer.Log(TraceType.MatchStateTrans, 1, 2, (PrecNumber)new Number(1, 500));

        var entries = Entries(tracer);
        Assert.Equal([3, 1099313834], entries[0].values);
        Assert.Equal([3, unchecked(5381 + 5381 * 1566083941)], entries[1].values);
        Assert.Equal([1, 3, 0xFFFF, 0xFFFF], entries[2].values);
        Assert.Equal([0x4DC3A472, 0x6B740000], entries[3].values);
        Assert.Equal([1, 2, 1536 << 10], entries[4].values);
        Assert.Equal(-65536 | (int)TraceType.Play, entries[0].frame_and_type);
    }

    [Fact]
    public void Pieces_are_dropped_by_turn_and_assembled_in_order()
    {
        var tracer = new MatchTracer(true);
        foreach (var turn in new[] { 30, 10, 20 })
        {
            tracer.Log(TraceType.OutSync, turn);
            tracer.FinishEntryList(turn);
        }
        tracer.Log(TraceType.OutSync, 31);
        tracer.DiscardEntryList(20);
        tracer.DiscardEntryList(5);
        Assert.Equal([10, 30, 31], Entries(tracer).Select(entry => entry.values[0]));
    }

    [Fact]
    public void Switched_off_it_records_nothing()
    {
        var tracer = new MatchTracer(false);
        tracer.Log(TraceType.RandomSeq, 1);
        tracer.SetVersion("1");
        Assert.Empty(Entries(tracer));
        Assert.Null(tracer.traceData.version);
    }
}
