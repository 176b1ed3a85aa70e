using System.Runtime;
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
    const long HEAP_BYTES = 200 << 20;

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
            var runs = Enumerable.Range(0, RUNS).Select(_ => (Few: Milliseconds(table, file, FEW), Many: Milliseconds(table, file, MANY))).ToList();
            var (few, many) = (runs.Min(run => run.Few), runs.Min(run => run.Many));
            Console.WriteLine($"{file,-20} {few,10:0.0} ms {many,10:0.0} ms {many / few,7:0.0}");
        }
    }

    static ConfigBase Create(Type type) => (ConfigBase)Activator.CreateInstance(type)!;

    /// <summary>
    /// The processor time for one table. The small one is read ten times over, so that both sizes run equally long.
    /// The collector is held off: its work depends on what else is on the heap.
    /// </summary>
    static double Milliseconds(Type type, string file, int rows)
    {
        var tables = Enumerable.Range(0, MANY / rows).Select(_ => Create(type)).ToList();
        tables.ForEach(table => table.loader = new OneFile(file, Text(file, rows)));
        GC.TryStartNoGCRegion(HEAP_BYTES);
        var start = Environment.CpuUsage.TotalTime;
        tables.ForEach(table => table.Parse());
        var spent = Environment.CpuUsage.TotalTime - start;
        if (GCSettings.LatencyMode == GCLatencyMode.NoGCRegion)
            GC.EndNoGCRegion();
        return spent.TotalMilliseconds / tables.Count;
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
