using System.Text;

namespace Courtlark.Client.Tests;

/// <summary>The scripts' module "sproto.core".</summary>
public sealed class SprotoTests : ClientTest
{
    const int INTEGER = 0, BOOLEAN = 1, STRING = 2, DOUBLE = 3;

    readonly LuaScriptMgr scripts = new();

    public SprotoTests()
    {
        byte[][] types =
        [
            Body("Person", Rows(Body("name", STRING, null, 0), Body("age", INTEGER, null, 1), Body("marital", BOOLEAN, null, 2), Body("children", null, 0, 3, 1))),
            Body("Data", Rows(Body("numbers", INTEGER, null, 0, 1), Body("bools", BOOLEAN, null, 1, 1), Body("number", INTEGER, null, 2), Body("bignumber", INTEGER, null, 3),
                Body("real", DOUBLE, null, 4), Body("reals", DOUBLE, null, 5, 1), Body("height", INTEGER, 2, 6), Body("byName", null, 0, 7, 1, 0), Body("words", STRING, null, 300, 1))),
        ];
        byte[][] protocols = [Body("ask", 1, 0, 1), Body("tell", 2, 0, null, 1)];
        scripts.SetGlobal("schema", Body(Rows(types), Rows(protocols)));
        scripts.DoString("""
            core = require "sproto.core"
            proto = core.newproto(schema)
            person, data = core.querytype(proto, "Person"), core.querytype(proto, "Data")
            """);
    }

    /// <summary>Fields with the tags 0, 1 and so on: a number stands in its slot, a text or bytes behind the slots. Null skips a tag.</summary>
    static byte[] Body(params object?[] fields)
    {
        List<ushort> slots = [];
        List<byte> behind = [];
        var skipped = 0;
        foreach (var field in fields)
        {
            if (field != null && skipped > 0)
                slots.Add((ushort)(2 * skipped - 1));
            skipped = field == null ? skipped + 1 : 0;
            if (field is int number)
                slots.Add((ushort)(2 * number + 2));
            else if (field != null)
            {
                slots.Add(0);
                behind.AddRange(Rows(field as byte[] ?? Encoding.ASCII.GetBytes((string)field)));
            }
        }
        return [.. BitConverter.GetBytes((ushort)slots.Count), .. slots.SelectMany(BitConverter.GetBytes), .. behind];
    }

    static byte[] Rows(params byte[][] rows) => [.. rows.SelectMany(row => (byte[])[.. BitConverter.GetBytes(row.Length), .. row])];

    static byte[] Hex(string bytes) => Convert.FromHexString(bytes.Replace(" ", ""));

    [Theory]
    [InlineData("person", "{ name = 'Alice', age = 13, marital = false }", "0300 0000 1C00 0200 05000000 416C696365")]
    [InlineData("person", "{ name = 'Bob', age = 40, children = { { name = 'Alice', age = 13 }, { name = 'Carol', age = 5 } } }",
        "0400 0000 5200 0100 0000 03000000 426F62 26000000 0F000000 0200 0000 1C00 05000000 416C696365 0F000000 0200 0000 0C00 05000000 4361726F6C")]
    [InlineData("data", "{ numbers = { 1, 2, 3, 4, 5 } }", "0100 0000 15000000 04 01000000 02000000 03000000 04000000 05000000")]
    [InlineData("data", "{ numbers = { 2 ^ 32 + 1, 2 ^ 32 + 2, 2 ^ 32 + 3 } }", "0100 0000 19000000 08 0100000001000000 0200000001000000 0300000001000000")]
    [InlineData("data", "{ numbers = {} }", "0100 0000 00000000")]
    [InlineData("data", "{ bools = { false, true, false } }", "0200 0100 0000 03000000 00 01 00")]
    [InlineData("data", "{ number = 100000, bignumber = -10000000000 }", "0300 0300 0000 0000 04000000 A0860100 08000000 001CF4ABFDFFFFFF")]
    [InlineData("data", "{ number = 32766, bignumber = 32767 }", "0300 0300 FEFF 0000 04000000 FF7F0000")]
    [InlineData("data", "{ real = 1.5, reals = { -2 }, height = 1.85 }", "0400 0700 0000 0000 7401 08000000 000000000000F83F 09000000 08 00000000000000C0")]
    [InlineData("data", "{ byName = { Bob = { name = 'Bob' } }, words = { '', 'a\\0' } }",
        "0400 0D00 0000 4702 0000 0F000000 0B000000 0100 0000 03000000 426F62 0A000000 00000000 02000000 6100")]
    public void Tables_become_these_bytes_and_come_back(string type, string table, string bytes)
    {
        scripts.SetGlobal("bytes", Hex(bytes));
        Assert.Equal([true, true, (double)Hex(bytes).Length], scripts.DoString($"""
            local decoded, length = core.decode({type}, bytes .. "another")
            return core.encode({type}, {table}) == bytes, core.encode({type}, decoded) == bytes, length
            """));
    }

    [Fact]
    public void A_body_may_fill_a_given_table_or_come_with_its_length() => Assert.Equal([true, 13.0, 13.0], scripts.DoString("""
        local body, given = core.encode(person, { age = 13 }), {}
        return core.decode(person, body, given) == given, given.age, core.decode(person, body, #body).age
        """));

    [Theory]
    [InlineData("0800000003000200 19000000AA010000", "51080302 3119AA01")]
    [InlineData("8A8A8A8A8A8A8A8A 8A8A8A8A8A8A8A8A 8A8A8A8A8A8A8A8A 8A8A8A8A8A8A0000", "FF03 8A8A8A8A8A8A8A8A 8A8A8A8A8A8A8A8A 8A8A8A8A8A8A8A8A 8A8A8A8A8A8A0000")]
    [InlineData("0102030405060708 0102030405000000", "FF00 0102030405060708 1F0102030405")]
    public void Packing_leaves_out_zeros(string bytes, string packed)
    {
        scripts.SetGlobal("bytes", Hex(bytes));
        scripts.SetGlobal("packed", Hex(packed));
        Assert.Equal([true, true], scripts.DoString("return core.pack(bytes) == packed, core.unpack(packed) == bytes"));
        Assert.Equal([true], scripts.DoString("local long = ('12345678'):rep(300) return core.unpack(core.pack(long)) == long"));
    }

    [Fact]
    public void Protocols_are_found_by_name_and_by_number()
    {
        Assert.Equal([1.0, true, true], scripts.DoString("local tag, request, response = core.protocol(proto, 'ask') return tag, request == person, response == data"));
        Assert.Equal(["tell", ""], scripts.DoString("local name, request, response = core.protocol(proto, 2) return name, core.encode(response)"));
        Assert.Equal([null, null], scripts.DoString("return core.querytype(proto, 'Nobody'), (core.protocol(proto, 3))"));
        Assert.Equal(["", 0.0, false, 0.0], scripts.DoString("local new = core.default(person) return new.name, new.age, new.marital, #new.children"));
        Assert.Equal([true], scripts.DoString("core.saveproto(proto, 3) return core.loadproto(3) == proto"));
    }

    [Fact]
    public void What_is_damaged_or_endless_is_an_error()
    {
        Assert.Equal([0.0], scripts.DoString("""
            local body = core.encode(person, { name = "Bob", children = { { name = "Alice" } } })
            local accepted = 0
            for i = 0, #body - 1 do
                accepted = accepted + (pcall(core.decode, person, body:sub(1, i)) and 1 or 0)
            end
            for i = 0, #schema - 1 do
                accepted = accepted + (pcall(core.newproto, schema:sub(1, i)) and 1 or 0)
            end
            return accepted
            """));
        scripts.SetGlobal("shallow", Nested(100));
        scripts.SetGlobal("deep", Nested(100000));
        Assert.Equal([true, false, false, false, false, false, false], scripts.DoString("""
            local endless = {}
            endless.children = { endless }
            return (pcall(core.decode, person, shallow)), (pcall(core.decode, person, deep)), (pcall(core.encode, person, endless)),
                (pcall(core.unpack, "\255\0")), (pcall(core.unpack, "\1")), (pcall(core.encode, person, { age = "old" })), (pcall(core.encode, data, { number = 1e300 }))
            """));
    }

    /// <summary>A person who has a child who has a child.</summary>
    static byte[] Nested(int levels)
    {
        const int LEVEL = 14;
        var innermost = Body();
        return [.. Enumerable.Range(1, levels).Select(level => LEVEL * (levels - level) + innermost.Length)
            .SelectMany(rest => (byte[])[2, 0, 5, 0, 0, 0, .. BitConverter.GetBytes(rest + sizeof(int)), .. BitConverter.GetBytes(rest)]), .. innermost];
    }
}
