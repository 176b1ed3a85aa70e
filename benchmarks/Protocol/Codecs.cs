using BenchmarkDotNet.Attributes;
using Courtlark.Protocol;
using Courtlark.Protocol.Tests;
using Google.Protobuf;
using vesk.proto.msg;
using Theirs = Vesk.Proto.Msg;

namespace Courtlark.Benchmarks.Protocol;

/// <summary>A whole player record (7 KB) and the inputs of one turn, beside Google.Protobuf with the same schema.</summary>
[ShortRunJob, MemoryDiagnoser]
public class Codecs
{
    readonly PlayerInfo player = Samples.Filled<PlayerInfo>(new Random(5), 2);
    readonly PlayFrame turn = new() { frames = { new() { frame_num = 1000, inputs = { 0x0203, 0, 0x1704, 1, 2, 0x10203 }, client_states = { 0, 0, 1 } } } };

    byte[] playerBody = [], turnBody = [];
    Theirs.PlayerInfo googlePlayer = new();
    Theirs.PlayFrame googleTurn = new();

    [GlobalSetup]
    public void Encode()
    {
        playerBody = Codec.Encode(player);
        turnBody = Codec.Encode(turn);
        googlePlayer = Theirs.PlayerInfo.Parser.ParseFrom(playerBody);
        googleTurn = Theirs.PlayFrame.Parser.ParseFrom(turnBody);
        if (!googlePlayer.ToByteArray().SequenceEqual(playerBody) || !googleTurn.ToByteArray().SequenceEqual(turnBody))
            throw new InvalidOperationException("The two encodings differ.");
    }

    [Benchmark]
    public byte[] EncodePlayer() => Codec.Encode(player);

    [Benchmark]
    public byte[] EncodePlayerGoogle() => googlePlayer.ToByteArray();

    [Benchmark]
    public PlayerInfo DecodePlayer() => Codec.Decode<PlayerInfo>(playerBody);

    [Benchmark]
    public Theirs.PlayerInfo DecodePlayerGoogle() => Theirs.PlayerInfo.Parser.ParseFrom(playerBody);

    [Benchmark]
    public byte[] EncodeTurn() => Codec.Encode(turn);

    [Benchmark]
    public byte[] EncodeTurnGoogle() => googleTurn.ToByteArray();

    [Benchmark]
    public PlayFrame DecodeTurn() => Codec.Decode<PlayFrame>(turnBody);

    [Benchmark]
    public Theirs.PlayFrame DecodeTurnGoogle() => Theirs.PlayFrame.Parser.ParseFrom(turnBody);
}
