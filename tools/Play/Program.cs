using System.Globalization;
using Courtlark.Client;
using Courtlark.Engine;
using Courtlark.Play;

try
{
    App.Start(new(Title: "Courtlark", Window: args is not ["--pace"]));
}
catch (InvalidOperationException error)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}

// What follows is for developers: without arguments it is the game that opens.
if (args is ["--mode", var mode, ..])
    (Rehearsal.Mode, args) = (uint.Parse(mode), args[2..]);
switch (args)
{
    // What a match costs, without its pictures or with them.
    case ["--pace"]:
        Rehearsal.PrintPace();
        return Stop();
    case ["--pace", "drawn"]:
        Rehearsal.PrintDrawing();
        return Stop();

    // Pictures of a match: FOLDER FROM COUNT STEPS [QUALITY].
    case ["--film", .. var film]:
        Rehearsal.Film(film);
        return Stop();

    // Bodies and clips: --picture FILE SECONDS players EYE TARGET CLIP[@TIME] ...
    case [_, _, _, "players", var eye, var target, .. var clips]:
        LineUp.Build(eye, target, clips);
        break;

    // The court and the kit.
    case [..] when args.Contains("--gallery"):
        Gallery.Build();
        break;

    // A match of computer players.
    case [..] when args.Contains("--rehearsal"):
        Rehearsal.Build();
        break;
    default:
        EngineFramework.Launch();
        break;
}

// Without a display nobody closes the window: --picture FILE SECONDS ends by itself and leaves what it showed.
if (After("--picture") is [var file, var seconds, ..])
    Photographer.QuitWith(file, float.Parse(seconds, CultureInfo.InvariantCulture));

// A script presses the keys: --play FILE [FOLDER], for its pictures.
if (After("--play") is [var script, .. var folder])
    ScriptedPlayer.Begin(script, folder.FirstOrDefault() ?? "");
App.Run();
return Stop();

string[] After(string option) => [.. args.SkipWhile(word => word != option).Skip(1)];

static int Stop()
{
    App.Stop();
    return 0;
}
