using Courtlark.Services.Tests;

namespace Courtlark.Client.Tests;

/// <summary>Games of others, and replays.</summary>
sealed partial class Clicker
{
    const string WATCH = "UIWatchList(Clone)";

    /// <summary>Shorter games are not recorded.</summary>
    const int LEAST_TURNS = 210;

    static Dictionary<string, Action<Clicker>> Watching() => new()
    {
        ["games on"] = player => player.BeginGames().OpenList(),
        ["game on"] = player => player.BeginGames().OpenList().Watch(),
        ["replays"] = player => player.RecordGames().OpenList(),
        ["replays: at a friend's"] = player => player.GoToFriend().RecordGames().OpenList(),
        ["replay"] = player => player.RecordGames().OpenList().Watch(),
        ["replay ends"] = player => { player.Reach("replay").See("ReplayEnd(Clone)/Bottom/Bar"); Step(50); },
    };

    Clicker BeginGames()
    {
        Enter();
        Others.Playing(1);
        Others.Playing(1);
        return this;
    }

    Clicker RecordGames()
    {
        Enter();
        for (var game = 0; game < 2; game++)
        {
            var person = Others.Playing(1)[0];
            Step(LEAST_TURNS, seconds: 0.05f);
            person.Report(7, 2).Result();
        }
        return this;
    }

    Clicker OpenList() => Open($"{HALL}/Doors/Watch", WATCH).See($"{WATCH}/Body/List/Grid/1");

    void Watch()
    {
        Tap($"{WATCH}/Next");
        AwaitMatch();
    }
}
