using System.Diagnostics;

namespace Courtlark.Engine;

/// <summary>The fonts that are used when a label names none, and for characters that its font lacks.</summary>
static class SystemFonts
{
    /// <summary>Milliseconds. The game stands still while the system looks for a font, and on a busy machine that may take long.</summary>
    const int PATIENCE = 1000;

    static readonly List<Font> fonts = [];
    static IEnumerator<Font>? more;

    public static Font? Default => At(0);

    /// <summary>The first font that has the character, with its glyph; else the empty box of the first one.</summary>
    public static (Font Font, int Glyph)? Find(Font? first, int character)
    {
        first ??= Default;
        if (first is null)
            return null;
        if (first.Find(character) is > 0 and var glyph)
            return (first, glyph);
        for (var i = 0; At(i) is { } font; i++)
            if (font.Find(character) is > 0 and var found)
                return (font, found);
        return (first, 0);
    }

    static Font? At(int index)
    {
        more ??= Search().GetEnumerator();
        while (fonts.Count <= index)
        {
            if (!more.MoveNext())
            {
                if (index == 0 && fonts.Count == 0)
                    Log.Error("There is no font for the interface: install one with Chinese characters, such as Debian's fonts-smiley-sans");
                return null;
            }
            fonts.Add(more.Current);
        }
        return fonts[index];
    }

    /// <summary>A sports face, then the system's Chinese font, then one with signs.</summary>
    static IEnumerable<Font> Search()
    {
        var windows = Environment.GetFolderPath(Environment.SpecialFolder.Fonts);
        foreach (var (file, index) in (IEnumerable<(string, int)>)[
            ("/usr/share/fonts/truetype/smiley-sans/SmileySans-Oblique.ttf", 0),
            (Path.Combine(windows, "msyh.ttc"), 0),
            (Path.Combine(windows, "simhei.ttf"), 0),
            ("/System/Library/Fonts/PingFang.ttc", 0),
            ("/System/Library/Fonts/STHeiti Medium.ttc", 0)])
            if (Read(file, index) is { } font)
                yield return font;
        if (OperatingSystem.IsLinux() && Ask(":lang=zh-cn") is { } chinese)
            yield return chinese;
        foreach (var file in (string[])["/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf", Path.Combine(windows, "seguisym.ttf"), "/System/Library/Fonts/Apple Symbols.ttf"])
            if (Read(file, 0) is { } signs)
                yield return signs;
    }

    static Font? Read(string file, int index) => File.Exists(file) ? Font.Read(File.ReadAllBytes(file), index) : null;

    static Font? Ask(string pattern)
    {
        try
        {
            using var answer = Process.Start(new ProcessStartInfo("fc-match", ["-f", "%{file}\n%{index}", pattern]) { RedirectStandardOutput = true });
            if (answer?.WaitForExit(PATIENCE) != true)
            {
                answer?.Kill();
                return null;
            }
            var lines = answer.StandardOutput.ReadToEnd().Split('\n');
            return lines.Length == 2 && int.TryParse(lines[1], out var index) ? Read(lines[0], index) : null;
        }
        catch (System.ComponentModel.Win32Exception)
        {
            return null;
        }
    }
}
