using System.Text.RegularExpressions;

namespace Courtlark.Client.Tests;

/// <summary>
/// At each place in the game, each thing that takes clicks is clicked in one life of the game and double-clicked in another,
/// and both have to come to the same, unless quick clicks are meant there. It is run by hand, see ARCHITECTURE.md.
/// </summary>
public sealed class DoubleClicks
{
    /// <summary>What a second click there is for, by the ends of the paths.</summary>
    static readonly Dictionary<string, string> meant = new()
    {
        ["/Widget"] = "Of a list of practice games, the second click starts the one that the first has chosen.",
        ["UIWatchList(Clone)/Body/List/Grid/1"] = "It opens the game that the first has chosen.",
        ["WatchUI(Clone)/ButtomLeft/RoleBtn"] = "Each click goes on to the next player.",
        ["UIPlayPlot(Clone)"] = "Each click turns a page.",
    };

    /// <summary>Frames.</summary>
    const int MOMENT = 10;

    /// <summary>CLICK is a regular expression, for example "^room".</summary>
    static readonly Regex chosen = new(Environment.GetEnvironmentVariable("CLICK") ?? "");

    public static IEnumerable<TheoryDataRow<string>> Places => Clicker.Places.Keys.Where(place => chosen.IsMatch(place)).Select(place => new TheoryDataRow<string>(place));

    [Theory(Explicit = true), MemberData(nameof(Places))]
    public void Do_what_one_click_does(string place)
    {
        Log.Shown = LogKind.Error;
        var targets = TargetsAt(place);
        Assert.NotEmpty(targets);
        var faults = string.Join('\n', targets.SelectMany(target => Faults(place, target)));
        Assert.True(faults == "", faults);
    }

    static List<string> TargetsAt(string place)
    {
        using var player = new Clicker();
        player.Reach(place);
        return player.Targets().FindAll(path => !meant.Keys.Any(path.EndsWith));
    }

    static IEnumerable<string> Faults(string place, string target)
    {
        var once = Click(place, target, 1, answersFirst: true);
        foreach (var answersFirst in (bool[])[false, true])
        {
            var differences = Differences(once, Click(place, target, 2, answersFirst));
            // Some of it may be chance, or a matter of time.
            if (differences.Count > 0)
                differences = [.. differences.Intersect(Differences(Click(place, target, 1, answersFirst), Click(place, target, 2, answersFirst)))];
            if (differences.Count > 0)
                yield return $"{target}, {(answersFirst ? "after" : "before")} the answer\n  {string.Join("\n  ", differences)}";
        }
    }

    static Dictionary<string, int> Click(string place, string target, int clicks, bool answersFirst)
    {
        using var player = new Clicker();
        player.Reach(place);
        return player.Click(target, clicks, answersFirst);
    }

    /// <summary>What is seen for a moment may be missed between two frames.</summary>
    static List<string> Differences(Dictionary<string, int> once, Dictionary<string, int> twice) =>
    [
        .. from line in once where line.Value > MOMENT && !twice.ContainsKey(line.Key) select $"lacks {line.Key}",
        .. from line in twice where line.Value > MOMENT && !once.ContainsKey(line.Key) select $"has {line.Key}",
    ];
}
