using System.Globalization;
using Courtlark.Content.Bodies;
using Courtlark.Content.Motion;
using Courtlark.Content.Shots;

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args.Length is not (2 or 3))
{
    Console.Error.WriteLine("usage: Courtlark.Content <content> <output> [<folder for pictures of what was made>]");
    return 2;
}

var court = Court.Read(Path.Combine(args[0], "Config", "playground.txt"));
var shots = ShotSet.Make(court);
ShotFiles.Write(shots, Path.Combine(args[1], "Config"));
var clips = ClipSet.Read(Path.Combine(args[0], "Motion"));
MatchFiles.Write(clips, Path.Combine(args[1], "Config"));
ClipFiles.Write(clips, args[1]);
Wardrobe.Write(args[0], args[1]);
if (args.Length == 3)
    ShotPictures.Draw(shots, court, args[2]);
return 0;
