using Courtlark.Services;

namespace Courtlark.Client.Tests;

/// <summary>A player who opens a room and plays its match, by keys alone.</summary>
public abstract class RoomTest : KeyboardTest
{
    protected const string HALL = "UIHall(Clone)", ROOM = "UIRoom(Clone)", RESULT = "UIChallengeResult(Clone)";

    protected static Client Client => GameSystem.Instance.mClient!;

    /// <summary>The shipped modes, with matches of ten seconds.</summary>
    protected override ServiceOptions Configure(ServiceOptions options)
    {
        var content = Path.Combine(options.DataFolder, "content");
        foreach (var folder in (string[])["Config", "Services"])
            foreach (var file in Directory.GetFiles(Path.Combine(options.ContentFolder, folder)))
                File.Copy(file, Path.Combine(Directory.CreateDirectory(Path.Combine(content, folder)).FullName, Path.GetFileName(file)), overwrite: true);
        var modes = Path.Combine(content, "Services", "Modes.txt");
        var rows = File.ReadAllLines(modes).Select(line => line.Split('\t')).ToList();
        foreach (var row in rows.Skip(1))
            row[Array.IndexOf(rows[0], "seconds")] = "10";
        File.WriteAllText(modes, string.Concat(rows.Select(row => string.Join('\t', row) + "\r\n")));
        return options with { ContentFolder = content };
    }

    protected void OpenRoom(string mode)
    {
        EnterHall();
        Choose($"{HALL}/Doors/Modes");
        Await(ROOM);
        Choose($"{ROOM}/Body/Modes/Grid/{mode}");
        StepUntil(() => Scenes.Find($"{ROOM}/Body/Home/Seat1/Taken") != null);
    }

    /// <summary>Shoots now and then, since a duel and a tip-off wait for the player.</summary>
    protected void PlayToTheResult()
    {
        StepUntil(() =>
        {
            Input.Send(Key.J, Clock.Frame % 40 < 20);
            return Scenes.Find(RESULT) != null;
        });
        Input.Send(Key.J, false);
        Step(15);
    }
}
