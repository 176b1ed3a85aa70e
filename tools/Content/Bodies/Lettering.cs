using System.Numerics;

namespace Courtlark.Content.Bodies;

/// <summary>Numbers and words for shirts, from strokes on a grid 4 wide and 6 high, slanted like the signs of the court.</summary>
static class Lettering
{
    const float SLANT = .16f, ADVANCE = 5.6f;

    /// <summary>Each stroke is a line through points: column, row from the bottom.</summary>
    static readonly Dictionary<char, string> glyphs = new()
    {
        ['0'] = "10 30 41 45 36 16 05 01 10",
        ['1'] = "04 26 20",
        ['2'] = "05 16 36 45 44 00 40",
        ['3'] = "05 16 36 45 44 33 13,33 42 41 30 10 01",
        ['4'] = "30 36 02 42",
        ['5'] = "46 06 03 33 42 41 30 10 01",
        ['6'] = "45 36 16 05 01 10 30 41 42 33 13 02",
        ['7'] = "06 46 10",
        ['8'] = "13 04 05 16 36 45 44 33 13 02 01 10 30 41 42 33",
        ['9'] = "01 10 30 41 45 36 16 05 04 13 33 44",
        ['A'] = "00 16 36 40,02 42",
        ['B'] = "00 06 36 45 44 33 03,33 42 41 30 00",
        ['C'] = "45 36 16 05 01 10 30 41",
        ['D'] = "00 06 26 44 42 20 00",
        ['E'] = "46 06 00 40,03 33",
        ['F'] = "46 06 00,03 33",
        ['G'] = "45 36 16 05 01 10 30 41 43 23",
        ['H'] = "00 06,40 46,03 43",
        ['I'] = "20 26",
        ['J'] = "46 41 30 10 01",
        ['K'] = "00 06,46 03 40",
        ['L'] = "06 00 40",
        ['M'] = "00 06 23 46 40",
        ['N'] = "00 06 40 46",
        ['O'] = "10 30 41 45 36 16 05 01 10",
        ['P'] = "00 06 36 45 44 33 03",
        ['Q'] = "10 30 41 45 36 16 05 01 10,22 40",
        ['R'] = "00 06 36 45 44 33 03,23 40",
        ['S'] = "45 36 16 05 04 13 33 42 41 30 10 01",
        ['T'] = "06 46,26 20",
        ['U'] = "06 01 10 30 41 46",
        ['V'] = "06 20 46",
        ['W'] = "06 10 23 30 46",
        ['X'] = "00 46,06 40",
        ['Y'] = "06 23 46,23 20",
        ['Z'] = "06 46 00 40",
    };

    /// <summary>Distance to the strokes of a text around a middle; its letters are so high.</summary>
    /// <param name="thick">Half the strokes' width, in parts of the height.</param>
    public static float Distance(string text, Vector2 p, Vector2 middle, float height, float thick)
    {
        p = (p - middle) / height * 6 + new Vector2(0, 3);
        p.X -= (p.Y - 3) * SLANT;
        var left = -(text.Length * ADVANCE - (ADVANCE - 4)) / 2;
        var nearest = float.MaxValue;
        foreach (var letter in text)
        {
            if (p.X > left - 3 && p.X < left + 7 && glyphs.TryGetValue(letter, out var glyph))
                foreach (var stroke in glyph.Split(','))
                {
                    Vector2? before = null;
                    foreach (var point in stroke.Split(' '))
                    {
                        var at = new Vector2(left + point[0] - '0', point[1] - '0');
                        if (before is { } from)
                            nearest = Math.Min(nearest, ToLine(p, from, at));
                        before = at;
                    }
                }
            left += ADVANCE;
        }
        return (nearest - thick * 6) * height / 6;
    }

    public static float ToLine(Vector2 p, Vector2 a, Vector2 b)
    {
        var way = b - a;
        return (p - a - way * Shapes.Part(Vector2.Dot(p - a, way) / way.LengthSquared())).Length();
    }
}
