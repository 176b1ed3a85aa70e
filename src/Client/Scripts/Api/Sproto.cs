using System.Buffers.Binary;
using System.Runtime.CompilerServices;

namespace Courtlark.Client;

/// <summary>
/// The scripts' module "sproto.core": turns tables into the bodies of messages and back, by a schema that the scripts bring.
/// A body has 16 bits with the number of slots, then a slot of 16 bits for each field, then the data of those that a slot cannot hold.
/// Such a field's slot is 0; any other even slot holds a small number, and an odd one passes over tags without a value.
/// All numbers are little-endian.
/// </summary>
static class Sproto
{
    /// <summary>The largest number that a slot holds by itself.</summary>
    const int MOST_IN_SLOT = 0x7ffe;

    /// <summary>Packing goes by words of eight bytes, and copies up to 256 of them at once.</summary>
    const int WORD = 8, MOST_COPIED = 256;
    const byte COPIED = 0xff;

    enum Kind { Integer, Boolean, String, Double, Struct }

    /// <param name="Digits">Of a decimal number that travels as an integer: how many come after its point.</param>
    /// <param name="Key">The list is a map, by the field of its items that has this tag.</param>
    sealed record Field(string Name, int Tag, Kind Kind, Type? Struct = null, bool IsList = false, int Digits = 0, int? Key = null)
    {
        public string TypeName => (IsList ? "*" : "") + (Struct?.Name ?? Kind.ToString());

        /// <summary>A small value stands in the slot itself.</summary>
        public bool FitsSlot => !IsList && Kind is Kind.Integer or Kind.Boolean;
    }

    sealed record Protocol(string Name, int Tag, Type? Request, Type? Response);

    /// <summary>What scripts hold on to, but cannot look into.</summary>
    abstract class Handle : Lua.ILuaUserData
    {
        public Lua.LuaTable? Metatable { get; set; }
        public Span<Lua.LuaValue> UserValues => default;
    }

    sealed class Type(string name, params Field[] fields) : Handle
    {
        public string Name => name;

        /// <summary>In the order of their tags.</summary>
        public Field[] Fields { get; set; } = fields;
    }

    sealed class Schema(List<Type> types, List<Protocol> protocols) : Handle
    {
        public List<Type> Types => types;
        public List<Protocol> Protocols => protocols;
    }

    /// <summary>A schema arrives as such a body too.</summary>
    static readonly Type group = new("group",
        new("type", 0, Kind.Struct, new("type",
            new("name", 0, Kind.String),
            new("fields", 1, Kind.Struct, new("field",
                new("name", 0, Kind.String),
                new("buildin", 1, Kind.Integer),
                new("type", 2, Kind.Integer),
                new("tag", 3, Kind.Integer),
                new("array", 4, Kind.Boolean),
                new("key", 5, Kind.Integer)), IsList: true)), IsList: true),
        new("protocol", 1, Kind.Struct, new("protocol",
            new("name", 0, Kind.String),
            new("tag", 1, Kind.Integer),
            new("request", 2, Kind.Integer),
            new("response", 3, Kind.Integer),
            new("confirm", 4, Kind.Boolean)), IsList: true));

    /// <summary>The response of a protocol that only confirms: nil, and no body.</summary>
    static readonly Type nothing = new("nil");

    public static Lua.LuaTable Open()
    {
        Lua.LuaTable module = new();
        Dictionary<double, Schema> saved = [];
        Add("newproto", call => call.Return(new Lua.LuaValue(NewSchema(Bytes(call)))));
        // Nothing to do: the runtime's collector frees it.
        Add("deleteproto", call => call.Return());
        Add("saveproto", call =>
        {
            saved[Index(call, 1)] = call.GetArgument<Schema>(0);
            return call.Return();
        });
        Add("loadproto", call => call.Return(saved.TryGetValue(Index(call, 0), out var schema) ? new Lua.LuaValue(schema) : throw new ArgumentException("no schema was saved there")));
        Add("dumpproto", call =>
        {
            foreach (var type in call.GetArgument<Schema>(0).Types)
                Log.Info($"{type.Name}: {string.Join(", ", type.Fields.Select(field => $"{field.Name} {field.Tag} : {field.TypeName}"))}");
            return call.Return();
        });
        Add("querytype", call => call.Return(ToScript(call.GetArgument<Schema>(0).Types.Find(type => type.Name == call.GetArgument<string>(1)))));
        Add("protocol", call =>
        {
            var byTag = call.GetArgument(1).Type == Lua.LuaValueType.Number;
            var found = call.GetArgument<Schema>(0).Protocols.Find(it => byTag ? it.Tag == call.GetArgument<double>(1) : it.Name == call.GetArgument<string>(1));
            if (found == null)
                return call.Return();
            return call.Return(byTag ? found.Name : found.Tag, ToScript(found.Request), ToScript(found.Response));
        });
        Add("default", call =>
        {
            var table = new Lua.LuaTable();
            foreach (var field in call.GetArgument<Type>(0).Fields)
                table[field.Name] = field.IsList ? new Lua.LuaTable() : field.Kind switch { Kind.Struct => new Lua.LuaTable(), Kind.String => "", Kind.Boolean => false, _ => 0 };
            return call.Return(table);
        });
        Add("encode", call => call.Return(call.GetArgument<Type>(0) is var type && type == nothing ? "" : Text(Encode(call.State, type, call.GetArgument<Lua.LuaTable>(1)))));
        Add("decode", call =>
        {
            if (call.GetArgument<Type>(0) is var type && type == nothing)
                return call.Return();
            ReadOnlySpan<byte> body = Bytes(call, 1), rest = body;
            // Some scripts bring a table to fill, and some the body's length.
            var table = Decode(type, ref rest, call.HasArgument(2) && call.GetArgument(2).TryRead(out Lua.LuaTable given) ? given : new());
            // Another body may follow.
            return call.Return(table, body.Length - rest.Length);
        });
        Add("pack", call => call.Return(Text(Pack(Bytes(call)))));
        Add("unpack", call => call.Return(Text(Unpack(Bytes(call)))));
        return module;

        void Add(string name, Func<Lua.LuaFunctionExecutionContext, int> body) => module[name] = ScriptFunction.Guarded(name, body);

        static double Index(Lua.LuaFunctionExecutionContext call, int argument) => call.HasArgument(argument) ? call.GetArgument<double>(argument) : 0;

        static Lua.LuaValue ToScript(Type? type) => type != null ? new(type) : default;
    }

    static byte[] Bytes(Lua.LuaFunctionExecutionContext call, int argument = 0) => Lua.LuaByteString.ToBytes(call.GetArgument<string>(argument));

    static string Text(ReadOnlySpan<byte> bytes) => Lua.LuaByteString.FromBytes(bytes);

    static ArgumentException Damaged() => new("the message is damaged");

    static ArgumentException Unfit(Field field, Lua.LuaValue value) => new($"{field.Name} should have the type {field.TypeName}, not {value.TypeToString()}");

    static Schema NewSchema(ReadOnlySpan<byte> body)
    {
        var schema = Decode(group, ref body, new());
        var rows = Items(schema["type"]);
        // A field may be of a type that comes later, so all types are made before any field.
        var types = rows.ConvertAll(row => new Type(row["name"].Read<string>()));
        foreach (var (type, row) in types.Zip(rows))
            type.Fields = [.. Items(row["fields"]).Select(ReadField).OrderBy(field => field.Tag)];
        return new(types, Items(schema["protocol"]).ConvertAll(ReadProtocol));

        Field ReadField(Lua.LuaTable row)
        {
            var field = new Field(row["name"].Read<string>(), row["tag"].Read<int>(), Kind.Struct, IsList: row["array"].ToBoolean(), Key: Number(row["key"]));
            if (Number(row["buildin"]) is not { } kind)
                return field with { Struct = types[row["type"].Read<int>()] };
            if (kind >= (int)Kind.Struct)
                throw Damaged();
            // Here "type" is the number of digits.
            return field with { Kind = (Kind)kind, Digits = Number(row["type"]) ?? 0 };
        }

        Protocol ReadProtocol(Lua.LuaTable row) => new(
            row["name"].Read<string>(), row["tag"].Read<int>(), TypeAt(row["request"]),
            TypeAt(row["response"]) ?? (row["confirm"].ToBoolean() ? nothing : null));

        Type? TypeAt(Lua.LuaValue place) => Number(place) is { } index ? types[index] : null;

        static int? Number(Lua.LuaValue value) => value.TryRead(out int number) ? number : null;
    }

    static List<Lua.LuaTable> Items(Lua.LuaValue list)
    {
        List<Lua.LuaTable> items = [];
        while (list.TryRead(out Lua.LuaTable table) && table[items.Count + 1].TryRead(out Lua.LuaTable item))
            items.Add(item);
        return items;
    }

    static byte[] Encode(Lua.LuaState lua, Type type, Lua.LuaTable table)
    {
        RuntimeHelpers.EnsureSufficientExecutionStack();
        List<int> slots = [];
        List<byte> data = [];
        var next = 0;
        foreach (var field in type.Fields)
        {
            var value = Lua.LuaStateExtensions.GetTableAsync(lua, table, field.Name).GetAwaiter().GetResult();
            if (value.Type == Lua.LuaValueType.Nil)
                continue;
            if (field.Tag > next)
                slots.Add(2 * (field.Tag - next) - 1);
            next = field.Tag + 1;
            if (field.FitsSlot && ToWhole(field, value) is >= 0 and <= MOST_IN_SLOT and var small)
                slots.Add(2 * ((int)small + 1));
            else
            {
                slots.Add(0);
                data.AddRange(Sized(field.IsList ? EncodeList(lua, field, value) : EncodeValue(lua, field, value)));
            }
        }
        return [.. BitConverter.GetBytes((ushort)slots.Count), .. slots.SelectMany(slot => BitConverter.GetBytes(checked((ushort)slot))), .. data];
    }

    static byte[] Sized(byte[] data) => [.. BitConverter.GetBytes(data.Length), .. data];

    /// <summary>Numbers follow a byte with their size. Texts and tables each have their length before them.</summary>
    static byte[] EncodeList(Lua.LuaState lua, Field field, Lua.LuaValue value)
    {
        var table = value.TryRead(out Lua.LuaTable list) ? list : throw Unfit(field, value);
        List<Lua.LuaValue> items = [];
        if (field.Key != null)
            foreach (var (_, item) in table)
                items.Add(item);
        else
            while (table[items.Count + 1] is { Type: not Lua.LuaValueType.Nil } item)
                items.Add(item);
        if (field.Kind is Kind.String or Kind.Struct)
            return [.. items.SelectMany(item => Sized(EncodeValue(lua, field, item)))];
        if (field.Kind == Kind.Boolean || items is [])
            return [.. items.Select(item => (byte)ToWhole(field, item))];
        var size = SizeOf(field, items);
        return [(byte)size, .. items.SelectMany(item => BitConverter.GetBytes(ToWhole(field, item))[..size])];
    }

    static byte[] EncodeValue(Lua.LuaState lua, Field field, Lua.LuaValue value) => field.Kind switch
    {
        Kind.Struct => Encode(lua, field.Struct!, value.TryRead(out Lua.LuaTable table) ? table : throw Unfit(field, value)),
        Kind.String => Lua.LuaByteString.ToBytes(ScriptFormat.Text(value) ?? throw Unfit(field, value)),
        _ => BitConverter.GetBytes(ToWhole(field, value))[..SizeOf(field, [value])],
    };

    static int SizeOf(Field field, List<Lua.LuaValue> numbers) =>
        field.Kind == Kind.Double || numbers.Exists(number => ToWhole(field, number) is > int.MaxValue or < int.MinValue) ? sizeof(long) : sizeof(int);

    static long ToWhole(Field field, Lua.LuaValue value)
    {
        if (field.Kind == Kind.Boolean)
        {
            if (value.Type != Lua.LuaValueType.Boolean)
                throw Unfit(field, value);
            return value.ToBoolean() ? 1 : 0;
        }
        if (!value.TryRead(out double number))
            throw Unfit(field, value);
        if (field.Kind == Kind.Double)
            return BitConverter.DoubleToInt64Bits(number);
        return checked((long)Math.Round(number * Math.Pow(10, field.Digits)));
    }

    /// <summary>Moves <paramref name="data"/> on to behind the body. Fields that the schema lacks are passed over.</summary>
    static Lua.LuaTable Decode(Type type, ref ReadOnlySpan<byte> data, Lua.LuaTable table)
    {
        RuntimeHelpers.EnsureSufficientExecutionStack();
        var slots = Take(ref data, 2 * BinaryPrimitives.ReadUInt16LittleEndian(Take(ref data, 2)));
        var tag = 0;
        while (!slots.IsEmpty)
        {
            var slot = BinaryPrimitives.ReadUInt16LittleEndian(Take(ref slots, 2));
            if (slot % 2 != 0)
            {
                tag += (slot + 1) / 2;
                continue;
            }
            var value = slot == 0 ? TakeSized(ref data) : BitConverter.GetBytes(slot / 2 - 1);
            if (Array.Find(type.Fields, field => field.Tag == tag) is { } found)
            {
                if (slot != 0 && !found.FitsSlot)
                    throw Damaged();
                table[found.Name] = found.IsList ? DecodeList(found, value) : DecodeValue(found, value);
            }
            tag++;
        }
        return table;
    }

    static Lua.LuaTable DecodeList(Field field, ReadOnlySpan<byte> data)
    {
        var (table, count) = (new Lua.LuaTable(), 0);
        var size = sizeof(bool);
        if (field.Kind is Kind.Integer or Kind.Double && !data.IsEmpty)
            size = Take(ref data, 1)[0];
        var key = Array.Find(field.Struct?.Fields ?? [], inner => inner.Tag == field.Key)?.Name;
        while (!data.IsEmpty)
        {
            var value = DecodeValue(field, field.Kind is Kind.String or Kind.Struct ? TakeSized(ref data) : Take(ref data, size));
            if (key == null)
                table[++count] = value;
            else if (value.Read<Lua.LuaTable>()[key] is { Type: not Lua.LuaValueType.Nil } own)
                table[own] = value;
            else
                throw Damaged();
        }
        return table;
    }

    static Lua.LuaValue DecodeValue(Field field, ReadOnlySpan<byte> data) => field.Kind switch
    {
        Kind.Struct => Decode(field.Struct!, ref data, new()),
        Kind.String => Text(data),
        Kind.Double => BitConverter.Int64BitsToDouble(data.Length == sizeof(double) ? ReadWhole(data) : throw Damaged()),
        Kind.Boolean => ReadWhole(data) != 0,
        _ => ReadWhole(data) / Math.Pow(10, field.Digits),
    };

    static long ReadWhole(ReadOnlySpan<byte> data) => data.Length switch
    {
        sizeof(byte) => data[0],
        sizeof(int) => BinaryPrimitives.ReadInt32LittleEndian(data),
        sizeof(long) => BinaryPrimitives.ReadInt64LittleEndian(data),
        _ => throw Damaged(),
    };

    static ReadOnlySpan<byte> TakeSized(ref ReadOnlySpan<byte> data) => Take(ref data, BinaryPrimitives.ReadInt32LittleEndian(Take(ref data, sizeof(int))));

    static ReadOnlySpan<byte> Take(ref ReadOnlySpan<byte> data, int count)
    {
        var taken = count >= 0 && count <= data.Length ? data[..count] : throw Damaged();
        data = data[count..];
        return taken;
    }

    /// <summary>Before each word comes a byte with a bit for each of its bytes that isn't zero; only those follow. Words with hardly a zero are copied as they are.</summary>
    static byte[] Pack(ReadOnlySpan<byte> data)
    {
        const int HARDLY_ZERO = 6;
        var padded = new byte[(data.Length + WORD - 1) / WORD * WORD];
        data.CopyTo(padded);
        List<byte> packed = [];
        var copies = -1;
        foreach (var word in padded.Chunk(WORD))
        {
            var filled = word.Count(value => value != 0);
            if (filled < (copies >= 0 ? HARDLY_ZERO : WORD))
            {
                packed.Add((byte)word.Select((value, i) => value != 0 ? 1 << i : 0).Sum());
                packed.AddRange(word.Where(value => value != 0));
                copies = -1;
                continue;
            }
            if (copies >= 0 && packed[copies] < MOST_COPIED - 1)
                packed[copies]++;
            else
            {
                packed.AddRange([COPIED, 0]);
                copies = packed.Count - 1;
            }
            packed.AddRange(word);
        }
        return [.. packed];
    }

    static byte[] Unpack(ReadOnlySpan<byte> data)
    {
        List<byte> unpacked = [];
        while (!data.IsEmpty)
        {
            var filled = Take(ref data, 1)[0];
            if (filled == COPIED)
                unpacked.AddRange(Take(ref data, WORD * (Take(ref data, 1)[0] + 1)));
            else
                for (var i = 0; i < WORD; i++)
                    unpacked.Add((filled >> i & 1) != 0 ? Take(ref data, 1)[0] : (byte)0);
        }
        return [.. unpacked];
    }
}
