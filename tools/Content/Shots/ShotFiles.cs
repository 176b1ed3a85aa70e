/*
 * Turns a ShotSet into XML tables, one for the set and one for each sector. The public Write makes
 * the folder and calls the private one for each file, which opens the writer, puts the root
 * element round what its callback writes and closes the file. WriteSet puts down ranges and rates,
 * WriteSector the flights, made ones first. Fields between slashes are told apart by their place,
 * so their order must stay.
 */
using System.Text;
using System.Xml;

namespace Courtlark.Content.Shots;

/// <summary>Writes the flights as the tables that the match reads: "shootsolutionset" and a file for each sector.</summary>
static class ShotFiles
{
    /// <summary>The opponent's miss in the one-on-one tutorial. It has to come back into the lane, or there is no ball to take behind the arc.</summary>
    const int TUTORIAL_SECTOR = 33, TUTORIAL_MISS = 3;

    /// <summary>
    /// Line ends and encoding are fixed, without a byte order mark, so the text doesn't depend on
    /// the machine that writes it.
    /// </summary>
    static readonly XmlWriterSettings settings = new() { Indent = true, NewLineChars = "\r\n", OmitXmlDeclaration = true, Encoding = new UTF8Encoding(false) };

    /// <summary>How often a miss from each ring flies high, and where the middle ones begin. A draw between them and above both is a low one.</summary>
    static readonly (double High, double Middle)[] missRates = [(0.1, 0.2), (0.2, 0.3), (0.35, 0.35), (0.4, 0.4), (0.45, 0.45), (0.55, 0.55)];

    public static void Write(ShotSet set, string folder)
    {
        Directory.CreateDirectory(folder);
        Write(folder, "shootsolutionset", WriteSet);
        foreach (var sector in set.Sectors)
            Write(folder, $"shoot_{sector.Index}", writer => WriteSector(writer, sector));
    }

    static void Write(string folder, string name, Action<XmlWriter> write)
    {
        using var writer = XmlWriter.Create(Path.Combine(folder, name + ".txt"), settings);
        writer.WriteStartElement("root");
        write(writer);
        writer.WriteEndElement();
    }

    static void WriteSet(XmlWriter writer)
    {
        WriteRange(writer, "cleanRate", 0.25, 0.8);
        WriteList(writer, "distance_range", "distance", ShotSet.Distances);
        WriteList(writer, "angle_range", "angle", ShotSet.Angles);
        // The bands share their limits, so no height from 0 to 100 falls between two of them.
        writer.WriteStartElement("reBoundH");
        WriteRange(writer, "high", ShotSet.MiddleTop, 100);
        WriteRange(writer, "middle", ShotSet.LowTop, ShotSet.MiddleTop);
        WriteRange(writer, "low", 0, ShotSet.LowTop);
        writer.WriteEndElement();
        writer.WriteStartElement("reboundHRate");
        foreach (var (high, middle) in missRates)
        {
            writer.WriteStartElement("rate");
            writer.WriteElementString("high", Text(high));
            writer.WriteElementString("middle", Text(middle));
            // Low follows from high alone: 0.1 gives 0.8 and 0.45 gives 0.1. For 0.55 the result
            // would be -0.1 and is held at 0.
            writer.WriteElementString("low", Text(Math.Max(0, 1 - 2 * high)));
            writer.WriteEndElement();
        }
        writer.WriteEndElement();
    }

    static void WriteList(XmlWriter writer, string list, string item, double[] values)
    {
        writer.WriteStartElement(list);
        foreach (var value in values)
            writer.WriteElementString(item, Text(value));
        writer.WriteEndElement();
    }

    static void WriteRange(XmlWriter writer, string name, double min, double max)
    {
        writer.WriteStartElement(name);
        writer.WriteElementString("min", Text(min));
        writer.WriteElementString("max", Text(max));
        writer.WriteEndElement();
    }

    static void WriteSector(XmlWriter writer, Sector sector)
    {
        var misses = sector.Flights.Where(flight => !flight.Made).ToList();
        // Swaps the miss with the least sideways speed into place 3, the fourth fail of the file.
        // Candidates are of the kind already there, so the order of kinds stays. The flight at
        // that place is a candidate itself, so the search can't come back empty. With fewer than
        // four misses the index throws.
        if (sector.Index == TUTORIAL_SECTOR)
        {
            var straightest = misses.IndexOf(misses.Where(flight => flight.Kind == misses[TUTORIAL_MISS].Kind).MinBy(flight => Math.Abs(flight.EndVelocity.X))!);
            (misses[TUTORIAL_MISS], misses[straightest]) = (misses[straightest], misses[TUTORIAL_MISS]);
        }
        foreach (var flight in sector.Flights.Where(flight => flight.Made).Concat(misses))
            WriteFlight(writer, flight);
    }

    static void WriteFlight(XmlWriter writer, Flight flight)
    {
        // A flight has to begin with an Arc, or the cast throws. H0 is the top of this arc, while
        // the last field of Para is the highest top of all arcs.
        var first = (Arc)flight.Pieces[0];
        writer.WriteStartElement(flight.Made ? "success" : "fail");

        writer.WriteStartElement("init");
        writer.WriteElementString("position", Text(flight.Start));
        writer.WriteElementString("Vec", Text(first.Velocity));
        writer.WriteElementString("H0", Text(first.Top));
        // True for OffTheRimAndIn and not for Outcome.BouncesIn, in spite of the name.
        var bouncesIn = flight.Outcome == Outcome.OffTheRimAndIn;
        // A clean flight of one arc with its top at 4.5 gives
        // True/False/False/False/0.5/0/3/3/0/1/1/4.5. A second piece turns the fourth field True.
        writer.WriteElementString("Para", $"{flight.Outcome == Outcome.Clean}/{bouncesIn}/False/{flight.Pieces.Count > 1}/0.5/0/3/3/0/1/1/{Text(flight.Top)}");
        writer.WriteEndElement();

        writer.WriteElementString("time", Text(flight.Time));
        writer.WriteElementString("type", $"{(int)flight.Kind}");
        foreach (var piece in flight.Pieces)
            writer.WriteElementString("curve", piece is Arc arc ? Text(arc) : Text((Roll)piece));

        writer.WriteStartElement("fin");
        writer.WriteElementString("position", Text(flight.End));
        writer.WriteElementString("velocity", Text(flight.EndVelocity));
        writer.WriteElementString("outVecFixed", "1,1,1");
        writer.WriteEndElement();

        writer.WriteEndElement();
    }

    static string Text(Arc arc)
    {
        // Halved, so that a place on each axis is a t² + b t + c, the sum that Arc.At makes. Under
        // plain gravity a.Y is -4410 / 1024 = -4.306640625, which rounding leaves as it is.
        var a = arc.Acceleration / 2;
        var b = arc.Velocity;
        var c = arc.Start;
        return string.Join('/', "1", Text(arc.Time), Text(a.X), Text(b.X), Text(c.X), Text(a.Y), Text(b.Y), Text(c.Y), Text(a.Z), Text(b.Z), Text(c.Z));
    }

    /// <summary>
    /// The leading 2 marks a roll where an arc has 1. Points keep their commas between the slashes.
    /// The radius 0.172 is 176.128 units and goes out as 176 / 1024 = 0.171875.
    /// </summary>
    static string Text(Roll roll) =>
        string.Join('/', "2", Text(roll.Start), Text(roll.Center), Text(Roll.Radius), Text(roll.Speed), Text(roll.Time), $"{roll.Sense}", "True", $"{roll.FallsIn}", "False");

    /// <summary>
    /// A part of 0.1 is 102.4 units of 1 / 1024 and comes out as 0.099609375. Ten decimals hold
    /// such numbers in full, since 1 / 1024 is 0.0009765625.
    /// </summary>
    static string Text(Vec vec) => $"{Text(vec.X)},{Text(vec.Y)},{Text(vec.Z)}";

    /// <summary>The match truncates numbers that it can't represent, so each is rounded to one that it can.</summary>
    static string Text(double value) => Piece.Round(value).ToString("0.##########");
}
