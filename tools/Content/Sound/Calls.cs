namespace Courtlark.Content.Sound;

/// <summary>What players shout across the court: the vowels, rhythm and tune of a quick message, without its words.</summary>
static class Calls
{
    /// <summary>Semitones above the speaking voice, and their change over the syllable. A hiss stands for the consonant before it.</summary>
    readonly record struct Syllable(string Vowels, double Seconds, double Pitch, double Bend, bool Hiss = false);

    static readonly Syllable[][] calls =
    [
        [new("Ea", .2, 9, 1), new("u", .09, 6, 0, true), new("ii", .28, 10, -4)], // Pass to me
        [new("ai", .12, 6, 1), new("E", .09, 6, 0), new("Oou", .24, 11, 1), new("@", .16, 7, -3)], // I am open
        [new("E", .13, 8, 0, true), new("@", .07, 6, 0), new("iii", .34, 11, -5, true)], // Set a screen
        [new("uO", .18, 9, 1), new("@", .07, 6, 0, true), new("eei", .32, 10, -5)], // Watch the paint
        [new("uii", .26, 10, 2, true), new("i", .03, 6, 0, true)], // Switch
        [new("E", .12, 8, 0), new("@", .07, 6, 0), new("ii", .16, 11, 0), new("aau", .28, 8, -4)], // Get the rebound
        [new("aai", .26, 8, 4), new("ua@", .26, 9, -5, true)], // Nice one
        [new("ai", .2, 5, 1), new("EE@", .32, 3, -4)], // My bad
        [new("Oa", .16, 7, 1), new("i", .08, 8, 0), new("a@", .2, 10, 4)], // Lob it up
        [new("iie@", .36, 11, -3, true)], // Here
        [new("aa", .2, 9, 0), new("ioO", .3, 10, -5)], // Mark yours
    ];

    public static double[] Shout(Rng r, int call, bool woman)
    {
        var voice = new Voice(r, woman);
        var y = Signal.Silence(1.1);
        var at = 0.0;
        foreach (var (vowels, seconds, pitch, bend, hiss) in calls[call])
        {
            if (hiss)
            {
                y.Add(Signal.Noise(r, 0.07).Shape(t => Env.Hump(t, 0.07, 0.4, 1)).BandPass(4800, 1.2), at, 0.14);
                at += 0.05;
            }
            y.Add(voice.Say(vowels, seconds, u => pitch + bend * u, 0.85).ToPeak(Math.Min(0.5, 0.2 + seconds * 1.5)), at);
            at += seconds + 0.02;
        }
        return y;
    }
}
