using CsCheck;
using vesk.proto.msg;
using vesk.proto.msg.redis;

namespace Courtlark.Protocol.Tests;

/// <summary>What comes from outside may be anything. It fails as a whole, with one kind of error, and costs no more than its size allows.</summary>
public class BadBodyTests
{
    [Theory]
    [InlineData("a number is cut off", "08")]
    [InlineData("a number of eleven bytes", "08 FF FF FF FF FF FF FF FF FF FF 01")]
    [InlineData("a text longer than the body", "12 05 61")]
    [InlineData("a text of two gigabytes", "12 FF FF FF FF 07 61")]
    [InlineData("a text of more bytes than there are numbers for", "12 FF FF FF FF FF FF FF FF FF 01 61")]
    [InlineData("a text where a number should be", "0A 01 61")]
    [InlineData("a number where a text should be", "10 01")]
    [InlineData("an unknown field is cut off", "99 06 00 00")]
    [InlineData("field 0", "00 01")]
    [InlineData("a group", "9B 06 9C 06")]
    [InlineData("a field number out of range", "88 80 80 80 80 01 01")]
    public void Wrong_bytes_fail(string what, string hex)
    {
        var body = Convert.FromHexString(hex.Replace(" ", ""));
        Assert.True(Record.Exception(() => Codec.Decode<ServerDataTransfer>(body)) is MessageException, what);
    }

    [Fact]
    public void A_run_of_numbers_ends_inside_itself() =>
        Assert.Throws<MessageException>(() => Codec.Decode<FrameInfo>([0x12, 2, 1, 0x80, 0x18, 1]));

    [Fact]
    public void Nesting_has_a_limit()
    {
        var value = new CustomKeyValue();
        for (var i = 0; i < 100; i++)
            value = new() { arr = { value } };
        var body = Codec.Encode(value);
        Assert.Equal(body, Codec.Encode(Codec.Decode<CustomKeyValue>(body)));

        body = Codec.Encode(new CustomKeyValue { arr = { value } });
        Assert.Throws<MessageException>(() => Codec.Decode<CustomKeyValue>(body));
    }

    static readonly byte[][] bodies =
    [
        Codec.Encode(Samples.Filled<PlayerInfo>(new Random(1), 2)),
        Codec.Encode(Samples.Filled<MatchDetailData>(new Random(2))),
        Codec.Encode(Samples.Filled<ExitGameResp>(new Random(3), 2)),
    ];

    [Fact]
    public void Damaged_bodies_fail_cheaply_or_give_a_message()
    {
        var damage = Gen.Select(Gen.Int[0, int.MaxValue], Gen.Byte, Gen.Int[0, 3]).Array[1, 8];
        Gen.Select(Gen.Int[0, bodies.Length - 1], Gen.Int[0, int.MaxValue], damage).Sample((which, cut, changes) =>
        {
            var body = bodies[which][..(cut % 4 == 0 ? cut % bodies[which].Length : bodies[which].Length)];
            foreach (var (place, value, kind) in changes)
                if (body.Length > 0)
                    body[place % body.Length] = kind switch { 0 => 0xFF, 1 => 0, _ => value };

            var before = GC.GetAllocatedBytesForCurrentThread();
            try
            {
                var message = which switch
                {
                    0 => Codec.Decode<PlayerInfo>(body),
                    1 => Codec.Decode<MatchDetailData>(body),
                    _ => (Message)Codec.Decode<ExitGameResp>(body),
                };
                Codec.Encode(message);
            }
            catch (MessageException)
            {
            }
            return GC.GetAllocatedBytesForCurrentThread() - before < 100_000 + 100 * body.Length;
        });
    }
}
