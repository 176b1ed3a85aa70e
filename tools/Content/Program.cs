using System.Globalization;
using Courtlark.Content.Motion;
using Courtlark.Content.Shots;

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args.Length < 2)
{
    Console.Error.WriteLine("usage: Courtlark.Content <content> <output> [<folder for pictures of what was made> [<clip>..]]");
    return 2;
}

try
{
    Make();
    return 0;
}
catch (FormatException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}

void Make()
{
    var tables = Path.Combine(args[1], "Config");
    var court = Court.Read(Path.Combine(args[0], "Config", "playground.txt"));
    var shots = ShotSet.Make(court);
    ShotFiles.Write(shots, tables);
    var clips = ClipSet.Read(Path.Combine(args[0], "Motion"));
    MatchFiles.Write(clips, tables);
    if (args.Length < 3)
        return;
    ShotPictures.Draw(shots, court, args[2]);
    ClipPictures.Draw(clips, args[2], args[3..]);
}
