/*
 * Makes one group of content files, chosen by the first argument, from the sources in the content
 * folder. The arguments are taken apart first, and the local functions below share them. Make
 * picks the writers; Shots, ReadCourt and Clips read the sources when called, so a run loads what
 * its group needs. The exit code is 0 when done, 1 for a reported error and 2 for wrong arguments.
 */
using System.Globalization;
using Courtlark.Content.Bodies;
using Courtlark.Content.Goods;
using Courtlark.Content.Motion;
using Courtlark.Content.Pictures;
using Courtlark.Content.Places;
using Courtlark.Content.Shots;
using Courtlark.Content.Sound;

// Has to come before any reading or writing: under a culture with decimal commas, 0.5 would go
// into the tables as 0,5.
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args is not [var what, var content, var output, .. var names])
{
    Console.Error.WriteLine("usage: Courtlark.Content shots|motion|bodies|icons|places|goods|sound|pictures <content> <output> [<clip>..]");
    return 2;
}

try
{
    Make();
    return 0;
}
catch (Exception e) when (e is FormatException or AggregateException { InnerException: FormatException })
{
    // A FormatException is reported by its message alone, also when an AggregateException wraps
    // it; other exceptions pass the filter and end the program.
    Console.Error.WriteLine((e.InnerException ?? e).Message);
    return 1;
}

void Make()
{
    var tables = Path.Combine(output, "Config");
    switch (what)
    {
        case "shots":
            ShotFiles.Write(Shots().Set, tables);
            break;
        case "motion":
            MatchFiles.Write(Clips(), tables);
            ClipFiles.Write(Clips(), output);
            break;
        case "bodies":
            Wardrobe.Write(content, output);
            break;
        case "icons":
            IconFiles.Write(Path.Combine(content, "Kit", "Icon"), Path.Combine(output, "Atlas", "Icon"));
            break;
        case "places":
            new Basket(ReadCourt()).Write(output);
            Yard.Write(output);
            YardNight.Write(output);
            Roof.Write(output);
            Dock.Write(output);
            new Zones(ReadCourt()).Write(output);
            HallStage.Write(output);
            Things.Write(output);
            Pets.Write(output);
            break;
        case "sound":
            SoundFiles.Write(Path.Combine(content, "Sound", "sounds.txt"), output);
            break;
        case "goods":
            GoodsFile.Write(Path.Combine(content, "Goods", "goods.txt"), tables);
            break;
        case "pictures":
            var (shots, court) = Shots();
            ShotPictures.Draw(shots, court, output);
            ClipPictures.Draw(Clips(), output, names);
            break;
        default:
            // Thrown inside the try above, so an unknown name ends with this message and exit code
            // 1.
            throw new FormatException($"there is nothing to make called '{what}'");
    }
}

(ShotSet Set, Court Court) Shots()
{
    var court = ReadCourt();
    return (ShotSet.Make(court), court);
}

Court ReadCourt() => Court.Read(Path.Combine(content, "Config", "playground.txt"));

ClipSet Clips() => ClipSet.Read(Path.Combine(content, "Motion"));
