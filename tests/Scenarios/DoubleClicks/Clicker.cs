using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Courtlark.Services;
using Courtlark.Services.Tests;

namespace Courtlark.Client.Tests;

/// <summary>
/// The player who goes to the places, clicks there, and tells what he sees. Each area of the game has a file with its places and the steps that only they need.
/// A step that leads somewhere waits until he is there.
/// </summary>
sealed partial class Clicker : RoomTest
{
    /// <summary>Frames after which a click is not the second one of a double click.</summary>
    const int BETWEEN_CLICKS = 20;

    /// <summary>How many rows stand for all in <see cref="lists"/>.</summary>
    const int ROWS = 3;

    const string NOTICE = "PopupMessage", QUESTION = "PopupMessage1";

    static readonly string[] lists = ["RolePicker(Clone)/Window/Grid", $"{ROOM}/Body/Roles/Grid", $"{WATCH}/Body/List/Grid"];

    /// <summary>What differs from life to life: names of guests, times, hints, and whatever a match writes.</summary>
    static readonly Regex chance = new(@"No\. \d+|\d+:\d\d|(?<=/Num: )\d+%|(?<=/Tip1?: ).*|(?<=^UI(Match|Controller).*: ).*|^UIMatch.*/DynamicPanel/.*|^UIBeginCounter.*");

    /// <summary>A part of the screen that another place goes through.</summary>
    string? known;

    bool isNew, hasLostHost;
    Stand? others;

    public static Dictionary<string, Action<Clicker>> Places { get; } =
        new([.. BeforeTheHall(), .. Hall(), .. Account(), .. Rooms(), .. Matches(), .. Practice(), .. Watching()]);

    /// <summary>Scripted people on the same services.</summary>
    Stand Others => others ??= new(Services, () => Step(seconds: 0.0005f));

    protected override ServiceOptions Configure(ServiceOptions options) =>
        base.Configure(options) with { GameProtocol = EndpointProtocol.ENDPOINT_PROTOCOL_TCP, LinkTime = new HandClock(), SkipsTutorial = !isNew };

    public Clicker Reach(string place)
    {
        Places[place](this);
        Step(BETWEEN_CLICKS);
        return this;
    }

    /// <summary>Into the hall, unless the game runs already.</summary>
    Clicker Enter()
    {
        if (UIManager.Instance == null)
            EnterHall();
        return this;
    }

    Clicker Open(string button, string screen)
    {
        Enter();
        Tap(button);
        return Face(screen);
    }

    Clicker Press(Key key, string screen)
    {
        Press(key);
        return Face(screen);
    }

    /// <summary>Waits for a screen that takes keys.</summary>
    Clicker Face(string screen)
    {
        Await(screen);
        Step(BETWEEN_CLICKS);
        return this;
    }

    /// <summary>Waits for anything else.</summary>
    Clicker Until(Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "")
    {
        StepUntil(done, what);
        Step(BETWEEN_CLICKS);
        return this;
    }

    Clicker See(string path) => Until(() => Scenes.Find(path) != null, path);

    /// <summary>The paths of all that he can click here.</summary>
    public List<string> Targets() =>
    [
        .. Monkey.Targets().Where(target => !IsFurtherRow(target)).Select(Monkey.PathOf).Where(path => known == null || !path.Contains(known)).Distinct(),
    ];

    static bool IsFurtherRow(SceneObject target) => target.Index >= ROWS && lists.Contains(Monkey.PathOf(target.Parent));

    /// <param name="answersFirst">The servers answer between the two clicks.</param>
    /// <returns>What the player sees on the way and in the end, and for how many frames.</returns>
    public Dictionary<string, int> Click(string path, int clicks, bool answersFirst)
    {
        var point = PointOf(Monkey.Targets().Find(target => Monkey.PathOf(target) == path) ?? throw new InvalidOperationException($"{path} takes no clicks."));
        Dictionary<string, int> seen = [];
        // Both lives last equally long, so that whatever moves or counts gets equally far.
        for (var click = 1; click <= 2; click++)
        {
            Touch(TouchPhase.Began, click);
            Look(2, answersFirst);
            Touch(TouchPhase.Ended, click);
            Look(answersFirst ? 7 : 3, answersFirst);
        }
        // In the end the answer is there, short messages have gone, and a match has loaded.
        if (!hasLostHost)
            AwaitAnswers();
        Look(200, withAnswers: true);
        StepUntil(() => Scenes.First<UIMatchLoading>() == null);
        Look(BETWEEN_CLICKS, withAnswers: true);
        foreach (var line in Read())
            seen[$"in the end {line}"] = int.MaxValue;
        return seen;

        void Touch(TouchPhase phase, int click)
        {
            if (click <= clicks)
                Input.Send(new Touch(0, point, phase));
        }

        void Look(int frames, bool withAnswers)
        {
            for (var i = 0; i < frames; i++)
            {
                if (withAnswers)
                    Thread.Sleep(1);
                Step();
                foreach (var line in Read())
                    seen[line] = seen.GetValueOrDefault(line) + 1;
            }
        }
    }

    static IEnumerable<string> Read() =>
    [
        $"{Scenes.Active}{(GameSystem.Instance.mClient is { pause: true } ? " waits" : "")}",
        .. Scenes.All<Label>().Select(label => chance.Replace($"{Monkey.PathOf(label.Object)}: {label.Text}", "")).Where(line => line != ""),
        .. Scenes.All<Toggle>().Select(toggle => $"{Monkey.PathOf(toggle.Object)} is {(toggle.On ? "on" : "off")}"),
        .. Scenes.All<TextInput>().Where(field => field.Focused).Select(field => $"{Monkey.PathOf(field.Object)} takes what is typed"),
    ];

    public override void Dispose()
    {
        others?.Dispose();
        FriendsGame.Joined = null;
        base.Dispose();
    }
}
