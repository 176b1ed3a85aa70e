using System.Collections;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Courtlark.Client.Tests;

/// <summary>
/// Marks one cell at a time in the last row of every shipped table and looks where the mark turns up. It must not be in a
/// field that is named after another column, nor in two plain fields of one row.
/// </summary>
public sealed class TableColumnsTests : TableTest
{
    const string MARK = "31337";
    const BindingFlags FIELDS = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly DateTime markedDate = new(2033, 3, 3);

    /// <summary>"file.column": read into several fields, or into one that sounds like its neighbour, on purpose.</summary>
    static readonly string[] intended = ["AwardPack.award_value2", "GoodsUse.new_id1", "RoleShop.recruit_output", "SkillAttr.sideeffect"];

    /// <summary>Files whose rows are added to those of an earlier file of their table.</summary>
    static readonly string[] dependent = ["SkillLevel"];

    sealed class Edited(string file, string text) : ConfigBase.IConfigLoader
    {
        public (string? Text, string? MD5) LoadText(string filename) =>
            filename == file ? (text, null) : dependent.Contains(file) ? new ClientConfigCustomizer().LoadText(filename) : default;

        public (byte[]? Bytes, string? MD5) LoadBytes(string filename) => default;
        public void Clear() { }
    }

    readonly record struct Find(object Row, string Field, bool IsPlain);

    [Fact]
    public void No_column_lands_in_the_field_of_another()
    {
        LoadShipped();
        var tables = new[] { typeof(GameSystem), typeof(ConfigBase) }.SelectMany(type => type.Assembly.GetTypes())
            .Where(type => type.IsSubclassOf(typeof(ConfigBase)) && !type.IsAbstract);
        var faults = tables.SelectMany(type => Create(type).GetMD5Map().SelectMany(file => Faults(type, file.file!))).ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    static ConfigBase Create(Type type) => (ConfigBase)Activator.CreateInstance(type)!;

    static IEnumerable<string> Faults(Type type, string file)
    {
        var lines = new ClientConfigCustomizer().LoadText(file).Text?.Split("\r\n") ?? [];
        if (lines.Length < 2 || lines[0].TrimStart().StartsWith('<') || !lines[0].Contains('\t') || lines[0].Contains('\0'))
            yield break;
        var titles = lines[0].Split('\t');
        var row = Array.FindLastIndex(lines, line => line != "" && !line.StartsWith('#'));
        // A file without rows gets one that has only a key.
        var cells = row > 0 ? lines[row].Split('\t') : ["1", "1", .. titles.Skip(2).Select(_ => "")];
        var found = 0;
        for (var column = 0; column < Math.Min(cells.Length, titles.Length); column++)
        {
            var marked = string.Join('\t', cells.Select((cell, i) => i == column ? Mark(cell) : cell));
            var table = Create(type);
            // Twice, because some files don't count their second line.
            table.loader = new Edited(file, $"{lines[0]}\r\n{marked}\r\n{marked}");
            table.Load();
            table.Parse();
            var finds = Search(table, []).ToList();
            found += finds.Count;
            finds.RemoveAll(find => find.Row == table);

            var own = Plain(titles[column]);
            var isForeign = finds.Any(find => find.Field != own && titles.Any(title => Plain(title) == find.Field));
            var isTwice = finds.Where(find => find.IsPlain).GroupBy(find => find.Row).Any(fields => fields.Count() > 1);
            if ((isForeign || isTwice) && !intended.Contains($"{file}.{titles[column]}"))
                yield return $"{file}.{titles[column]} is read into {string.Join(", ", finds.Select(find => find.Field).Distinct())}";
        }
        if (row > 0 && found == 0)
            yield return $"{file}: no mark was found; is it a dependent file?";
    }

    /// <summary>The cell keeps its form, so that it still parses.</summary>
    static string Mark(string cell) =>
        Regex.IsMatch(cell, @"^\d{4}-\d\d-\d\d") ? $"{markedDate:yyyy-MM-dd}" : new Regex(@"\d+|$").Replace(cell, MARK, 1);

    static string Plain(string name) => Regex.Replace(name, @"k__BackingField|[\W_]", "").ToLowerInvariant();

    static IEnumerable<Find> Search(object row, HashSet<object> seen)
    {
        for (var type = row.GetType(); type != null && type != typeof(ConfigBase); type = type.BaseType)
            foreach (var field in type.GetFields(FIELDS))
            {
                var value = field.GetValue(row);
                foreach (var item in Items(value))
                    if (IsMarked(item))
                        yield return new(row, Plain(field.Name), ReferenceEquals(item, value));
                    else if (IsRecord(item) && seen.Add(item))
                        foreach (var find in Search(item, seen))
                            yield return find;
            }
    }

    /// <summary>The value itself, or all that a collection holds, however deeply nested.</summary>
    static IEnumerable<object> Items(object? value) => value switch
    {
        null => [],
        string => [value],
        IDictionary map => Items(map.Keys).Concat(Items(map.Values)),
        IEnumerable items => items.Cast<object?>().SelectMany(Items),
        _ => [value],
    };

    static bool IsRecord(object value) =>
        value is not (Enum or Delegate or ConfigBase) && value.GetType().Namespace is { } space && (space.StartsWith("Courtlark") || space.StartsWith("vesk"));

    static bool IsMarked(object value) => value switch
    {
        DateTime date => date == markedDate,
        long or uint when Math.Abs(Convert.ToInt64(value) - (markedDate - DateTime.UnixEpoch).TotalSeconds) < TimeSpan.SecondsPerDay => true,
        _ => value is string or ValueType && !IsRecord(value) && $"{value}".Contains(MARK),
    };
}
