using Courtlark.Content.Pictures;

namespace Courtlark.Content.Shots;

/// <summary>All flights of all sectors, from the side and from above: a row for each distance, a column for each direction.</summary>
static class ShotPictures
{
    const int PANEL = 320;
    const int MARGIN = 4;
    const double FRAME_TIME = 0.01;
    const double BOUNCES_SHOWN = 1.6;

    static int Color(Outcome outcome) => outcome switch
    {
        Outcome.Clean => 0x1E9E50,
        Outcome.OffTheRimAndIn => 0x1F77D0,
        Outcome.BouncesIn => 0x22B8C8,
        Outcome.RollsIn => 0x8A4FD0,
        Outcome.HighMiss => 0xD03030,
        Outcome.MiddleMiss => 0xE88020,
        _ => 0xB09010,
    };

    public static void Draw(ShotSet set, Court court, string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var kind in Enum.GetValues<ShotKind>())
        {
            Draw(set, court, kind, Path.Combine(folder, $"{kind}-side.png"), Side);
            Draw(set, court, kind, Path.Combine(folder, $"{kind}-above.png"), Above);
            Draw(set, court, kind, Path.Combine(folder, $"{kind}-rim.png"), AtRim);
        }

        // Along the way to the basket; the ring at three quarters of the panel.
        (double, double) Side(Vec point, Sector sector) =>
            (PANEL * 0.75 + (point - court.Basket).Flat.Dot((court.Basket - sector.Place).Unit) * 24, PANEL - 20 - point.Y * 48);
        (double, double) Above(Vec point, Sector sector) => (PANEL / 2 + (point.X - court.Basket.X) * 20, (court.BaseLine - point.Z) * 20 + 20);
        (double, double) AtRim(Vec point, Sector sector) =>
            (PANEL * 0.5 + (point - court.Basket).Flat.Dot((court.Basket - sector.Place).Unit) * 160, PANEL * 0.6 - (point.Y - Court.RimHeight) * 160);
    }

    static void Draw(ShotSet set, Court court, ShotKind kind, string file, Func<Vec, Sector, (double X, double Y)> place)
    {
        var columns = ShotSet.Angles.Length + 1;
        var canvas = new Canvas(columns * PANEL, set.Sectors.Count / columns * PANEL);
        foreach (var sector in set.Sectors)
        {
            var left = sector.Index % columns * PANEL;
            var top = sector.Index / columns * PANEL;
            canvas.Fill(left + 1, top + 1, PANEL - 2, PANEL - 2, 0xF6F4EE);
            foreach (var flight in sector.Flights.Where(flight => flight.Kind == kind))
                DrawPath(Points(flight), Color(flight.Outcome));
            DrawPath(Enumerable.Range(0, 33).Select(i => court.Rim + new Vec(Court.RimRadius, 0, 0).Turn(i * Math.PI / 16)), 0x202020);
            var board = court.Basket + new Vec(0, 0, Court.BoardDistance);
            DrawPath([board + new Vec(-Court.BoardHalfWidth, Court.BoardBottom, 0), board + new Vec(Court.BoardHalfWidth, Court.BoardBottom, 0),
                board + new Vec(Court.BoardHalfWidth, Court.BoardTop, 0), board + new Vec(-Court.BoardHalfWidth, Court.BoardTop, 0), board + new Vec(-Court.BoardHalfWidth, Court.BoardBottom, 0)], 0x808080);

            void DrawPath(IEnumerable<Vec> points, int color)
            {
                (double X, double Y)? last = null;
                foreach (var point in points)
                {
                    var (x, y) = place(point, sector);
                    if (x is < MARGIN or > PANEL - MARGIN || y is < MARGIN or > PANEL - MARGIN)
                    {
                        last = null;
                        continue;
                    }
                    if (last is { } from)
                        canvas.Line(left + from.X, top + from.Y, left + x, top + y, color);
                    last = (x, y);
                }
            }
        }
        canvas.Save(file);
    }

    static IEnumerable<Vec> Points(Flight flight)
    {
        foreach (var piece in flight.Pieces)
            for (var time = 0.0; time <= piece.Time; time += FRAME_TIME)
                yield return piece.At(time);
        var position = flight.End;
        var velocity = flight.EndVelocity;
        for (var time = 0.0; time < BOUNCES_SHOWN; time += FRAME_TIME)
        {
            yield return position;
            velocity += Physics.Gravity * FRAME_TIME;
            position += velocity * FRAME_TIME;
            if (position.Y < Court.BallRadius && velocity.Y < 0)
                velocity = velocity with { Y = -0.64 * velocity.Y };
        }
    }
}
