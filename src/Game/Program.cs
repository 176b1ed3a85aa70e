using System.Globalization;
using Courtlark.Client;
using Courtlark.Engine;
using Courtlark.Game;

try
{
    App.Start(new(Title: "Courtlark", Window: args is not ["--pace"]));
}
catch (InvalidOperationException error)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
// "--gallery" shows the court and the kit instead of the game, "--rehearsal" a match of computer players,
// "--film FOLDER FROM COUNT STEPS" pictures of one, "--pace" what it costs, "--pace drawn" with its pictures; "--picture FILE SECONDS players EYE TARGET CLIP[@TIME].." looks at bodies and clips.
// "--mode ID" before these takes a row of the game modes.
if (args is ["--mode", var mode, ..])
    (Rehearsal.Mode, args) = (uint.Parse(mode), args[2..]);
if (args is [_, _, _, "players", var eye, var target, .. var clips])
    LineUp.Build(eye, target, clips);
else if (args is ["--film", .. var film])
{
    Rehearsal.Film(film);
    App.Stop();
    return 0;
}
else if (args is ["--pace"])
{
    Rehearsal.PrintPace();
    App.Stop();
    return 0;
}
else if (args is ["--pace", "drawn"])
{
    Rehearsal.PrintDrawing();
    App.Stop();
    return 0;
}
else if (args.Contains("--gallery"))
    Gallery.Build();
else if (args.Contains("--rehearsal"))
    Rehearsal.Build();
else
    EngineFramework.Launch();
// Without a display nobody closes the window: "--picture FILE SECONDS" ends by itself and leaves what it showed.
if (Array.IndexOf(args, "--picture") is >= 0 and var at && args[(at + 1)..] is [var file, var seconds, ..])
    Gallery.EndWith(file, float.Parse(seconds, CultureInfo.InvariantCulture));
// "--play FILE FOLDER" lets a script press the keys; its pictures go into the folder.
if (Array.IndexOf(args, "--play") is >= 0 and var play)
    ScriptedPlayer.Begin(args[play + 1], args.ElementAtOrDefault(play + 2) ?? "");
App.Run();
App.Stop();
return 0;
