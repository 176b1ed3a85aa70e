using System.Diagnostics;
using Courtlark.Client;
using Courtlark.Match;

namespace Courtlark.Benchmarks;

/// <summary>
/// How the time to read a table grows from 2,000 rows to 20,000: "tables [file ...]". The rows are copies of the file's last
/// one, each with a key of its own.
/// </summary>
static class TableGrowth
{
    const int FEW = 2_000, MANY = 20_000;
    const int RUNS = 9;

    static readonly string folder = Path.Combine(AppContext.BaseDirectory, "content", "Config");
    static readonly string[] largest = ["StoreGoods", "AwardPack", "GoodsCompose", "FashionMaker", "DirectPurchase", "TrialsTask", "RoleShop", "RoleBase", "NPC"];

    sealed class OneFile(string file, string text) : ConfigBase.IConfigLoader
    {
        public (string? Text, string? MD5) LoadText(string filename) => (filename == file ? text : null, null);
        public (byte[]? Bytes, string? MD5) LoadBytes(string filename) => default;
        public void Clear() { }
    }

    public static void Print(string[] files)
    {
        Matches.GameTables.Load();
        var tables = new[] { typeof(GameSystem), typeof(ConfigBase) }.SelectMany(type => type.Assembly.GetTypes())
            .Where(type => type.IsSubclassOf(typeof(ConfigBase)) && !type.IsAbstract).ToList();
        Console.WriteLine($"{"file",-20} {FEW,8} rows {MANY,8} rows  factor");
        foreach (var file in files.Length > 0 ? files : largest)
        {
            var table = tables.First(type => Create(type).GetMD5Map().Exists(read => read.file == file));
            var (many, few) = (Milliseconds(table, file, MANY), Milliseconds(table, file, FEW));
            Console.WriteLine($"{file,-20} {few,10:0.0} ms {many,10:0.0} ms {many / few,7:0.0}");
        }
    }

    static ConfigBase Create(Type type) => (ConfigBase)Activator.CreateInstance(type)!;

    /// <summary>The best of several runs. The collector's pauses are left out: they depend on what else is on the heap.</summary>
    static double Milliseconds(Type type, string file, int rows)
    {
        var loader = new OneFile(file, Text(file, rows));
        var best = double.MaxValue;
        for (var run = 0; run < RUNS; run++)
        {
            var table = Create(type);
            table.loader = loader;
            GC.Collect();
            var (start, paused) = (Stopwatch.GetTimestamp(), GC.GetTotalPauseDuration());
            table.Parse();
            best = Math.Min(best, (Stopwatch.GetElapsedTime(start) - (GC.GetTotalPauseDuration() - paused)).TotalMilliseconds);
        }
        return best;
    }

    static string Text(string file, int rows)
    {
        var lines = File.ReadAllLines(Path.Combine(folder, file + ".txt"));
        var key = lines[0].StartsWith("switch") ? 1 : 0;
        var cells = lines[^1].Split('\t');
        var copies = Enumerable.Range(1, rows).Select(id => string.Join('\t', cells.Select((cell, column) => column == key ? $"{id}" : cell)));
        return string.Join("\r\n", copies.Prepend(lines[0]));
    }
}
