using System.Globalization;
using Courtlark.Client;
using Courtlark.Engine;

const string Usage = """
    Street basketball for the desktop.

    ./play                          opens the game
    ./play --picture FILE SECONDS   plays for some seconds, then saves what the window shows and quits
    ./play --help                   shows this text
    """;

switch (args)
{
    case []:
        return Play();
    case ["--picture", var file, var time] when float.TryParse(time, CultureInfo.InvariantCulture, out var seconds):
        return Play(() => Photographer.QuitWith(file, seconds));
    case ["--help" or "-h"]:
        Console.WriteLine(Usage);
        return 0;
    default:
        Console.Error.WriteLine($"Unknown arguments: {string.Join(' ', args)}\n\n{Usage}");
        return 2;
}

static int Play(Action? afterLaunch = null)
{
    try
    {
        App.Start(new(Title: "Courtlark"));
    }
    catch (InvalidOperationException error)
    {
        Console.Error.WriteLine(error.Message);
        return 1;
    }
    EngineFramework.Launch();
    afterLaunch?.Invoke();
    App.Run();
    App.Stop();
    return 0;
}
