namespace Courtlark.Content.Pictures;

/// <summary>Small capitals and digits, for names on pictures.</summary>
static class Lettering
{
    const int WIDTH = 3, HEIGHT = 5;

    /// <summary>Five rows of three dots; each digit is a row.</summary>
    static readonly Dictionary<char, string> letters = new()
    {
        ['A'] = "25755",
        ['B'] = "65656",
        ['C'] = "34443",
        ['D'] = "65556",
        ['E'] = "74647",
        ['F'] = "74644",
        ['G'] = "34553",
        ['H'] = "55755",
        ['I'] = "72227",
        ['J'] = "11152",
        ['K'] = "55655",
        ['L'] = "44447",
        ['M'] = "57755",
        ['N'] = "65555",
        ['O'] = "25552",
        ['P'] = "65644",
        ['Q'] = "25563",
        ['R'] = "65655",
        ['S'] = "34216",
        ['T'] = "72222",
        ['U'] = "55557",
        ['V'] = "55552",
        ['W'] = "55775",
        ['X'] = "55255",
        ['Y'] = "55222",
        ['Z'] = "71247",
        ['0'] = "75557",
        ['1'] = "26227",
        ['2'] = "71747",
        ['3'] = "71717",
        ['4'] = "55711",
        ['5'] = "74717",
        ['6'] = "74757",
        ['7'] = "71111",
        ['8'] = "75757",
        ['9'] = "75717",
        ['.'] = "00002",
        ['-'] = "00700",
    };

    public static void Write(this Canvas canvas, int x, int y, string text, int color, int dot = 2)
    {
        foreach (var letter in text.ToUpperInvariant())
        {
            if (letters.TryGetValue(letter, out var rows))
                for (var i = 0; i < WIDTH * HEIGHT; i++)
                    if ((rows[i / WIDTH] - '0' >> WIDTH - 1 - i % WIDTH & 1) != 0)
                        canvas.Fill(x + i % WIDTH * dot, y + i / WIDTH * dot, dot, dot, color);
            x += (WIDTH + 1) * dot;
        }
    }
}
