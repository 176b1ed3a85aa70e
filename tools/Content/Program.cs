using System.Globalization;
using Courtlark.Content.Bodies;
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
catch (Exception e) when (e is FormatException or AggregateException { InnerException: FormatException })
{
    Console.Error.WriteLine((e.InnerException ?? e).Message);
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
    ClipFiles.Write(clips, args[1]);
    Wardrobe.Write(args[0], args[1]);
    if (args.Length < 3)
        return;
    ShotPictures.Draw(shots, court, args[2]);
    ClipPictures.Draw(clips, args[2], args[3..]);
}
