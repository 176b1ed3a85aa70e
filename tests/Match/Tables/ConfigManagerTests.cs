using System.Collections;

namespace Courtlark.Match.Tests;

public class ConfigManagerTests
{
    public abstract class Words : ConfigBase
    {
        public readonly List<string> words = [];

        protected void Register(params string[] files)
        {
            foreach (var file in files)
            {
                RegisterFile(file, (string text) =>
                {
                    words.Add(text);
                    if (text == "broken")
                        throw new FormatException("odd word");
                });
            }
        }
    }

    public sealed class Early : Words { public Early() => Register("a"); }
    public sealed class Broken : Words { public Broken() => Register("b", "broken", "c"); }
    public sealed class NoFile : Words;
    public sealed class Missing : Words { public Missing() => Register("missing", "lost", "d"); }
    public sealed class Unknown : Words;

    /// <summary>Registers a table in each group but the last, and runs routines as a frame loop does.</summary>
    sealed class Customizer : ConfigManager.ICustomizer
    {
        readonly Stack<IEnumerator> routines = [];
        public readonly List<string> Calls = [];
        public bool StepsLate;

        public void StartCoroutine(IEnumerator routine)
        {
            Assert.Empty(routines);
            routines.Push(routine);
            if (!StepsLate)
                Step();
        }

        public void Step()
        {
            while (routines.TryPeek(out var routine))
            {
                if (!routine.MoveNext())
                    routines.Pop();
                else if (routine.Current is IEnumerator nested)
                    routines.Push(nested);
                else
                    return;
            }
        }

        public void RegisterConfigs(ConfigManager manager)
        {
            manager.RegisterConfig<Early>(EnumConfigGroup.Pre);
            manager.RegisterConfig<Broken>(EnumConfigGroup.Common);
            manager.RegisterConfig<NoFile>(EnumConfigGroup.Hall);
            manager.RegisterConfig<Missing>(EnumConfigGroup.Match);
        }

        public (string?, string?) LoadText(string filename) => filename switch
        {
            "missing" => (null, null),
            "lost" => throw new IOException("the disk is gone"),
            _ => (filename, filename + "!"),
        };

        public (byte[]?, string?) LoadBytes(string filename) => (null, null);
        public void Clear() => Calls.Add("Clear");
        public void OnComplete() => Calls.Add("OnComplete");
    }

    static readonly EnumConfigGroup[] GROUPS = Enum.GetValues<EnumConfigGroup>()[..^1];

    static string WordsOf(ConfigManager manager) => string.Join(' ',
        new Words[] { manager.GetConfig<Early>(), manager.GetConfig<Broken>(), manager.GetConfig<Missing>() }.SelectMany(table => table.words));

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Groups_end_the_same_at_once_and_file_by_file(bool stepsLate)
    {
        using var log = new LogCapture();
        var atOnce = new ConfigManager();
        atOnce.Initialize(new Customizer());
        atOnce.LoadGroup(EnumConfigGroup.Pre);
        foreach (var group in GROUPS)
            atOnce.ParseGroupSync(group);
        var errors = log.Errors.ToList();
        Assert.Equal("a b broken c d", WordsOf(atOnce));
        Assert.Equal(["broken: odd word", "lost: the disk is gone"], errors);
        Assert.Empty(atOnce.GetMD5Map());
        log.Errors.Clear();

        var perFrame = new ConfigManager();
        var customizer = new Customizer { StepsLate = stepsLate };
        perFrame.Initialize(customizer);
        foreach (var group in GROUPS)
            perFrame.QueueParseGroupAsync(group);
        Assert.Equal(7, perFrame.pendingFileCount);
        for (var frame = 0; frame < 30; frame++)
        {
            var before = perFrame.pendingFileCount;
            customizer.Step();
            Assert.InRange(before - perFrame.pendingFileCount, 0, 1);
            perFrame.Update();
        }
        Assert.Equal("a b broken c d", WordsOf(perFrame));
        Assert.Equal(errors, log.Errors);
        Assert.False(perFrame.IsParsing());
        Assert.Equal(["Clear", "OnComplete"], customizer.Calls);
        Assert.Equal(["a!", "b!", "broken!", "c!", null, null, "d!"], perFrame.GetMD5Map().Select(file => file.md5));
    }

    [Fact]
    public void A_group_is_read_once()
    {
        var manager = new ConfigManager();
        manager.Initialize(new Customizer());
        manager.QueueParseGroupAsync(EnumConfigGroup.Common);
        manager.QueueParseGroupAsync(EnumConfigGroup.Common);
        manager.ParseGroupSync(EnumConfigGroup.Common);
        Assert.Equal(3, manager.pendingFileCount);
        manager.ParseGroupSync(EnumConfigGroup.Pre);
        manager.ParseGroupSync(EnumConfigGroup.Pre);
        Assert.Equal(["a"], manager.GetConfig<Early>().words);
        Assert.Equal(3, manager.pendingFileCount);
    }

    [Fact]
    public void Mistakes_are_logged()
    {
        using var log = new LogCapture();
        var manager = new ConfigManager();
        manager.RegisterConfig<Early>(EnumConfigGroup.Pre);
        manager.QueueParseGroupAsync(EnumConfigGroup.Pre);
        manager.Initialize(new Customizer());
        manager.Initialize(new Customizer());
        manager.RegisterConfig<Early>(EnumConfigGroup.Pre);
        Assert.Null(manager.GetConfig<Unknown>());
        Assert.False(manager.TryGetConfig<Unknown>(out _));
        Assert.Equal(
        [
            "Set customizer before register configs.",
            "Set customizer before async parse.",
            "ConfigManager is initialized.",
            $"Config type {typeof(Early)} repeatedly registered.",
            $"No config module:{typeof(Unknown).FullName}",
        ], log.Errors);
    }
}
