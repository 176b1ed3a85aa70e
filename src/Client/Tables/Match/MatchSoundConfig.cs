namespace Courtlark.Client;

/// <summary>The sounds of an event in a match, and the commentator's words.</summary>
public sealed class MatchSound
{
    public sealed class Item
    {
        /// <summary>Seconds, which pass about twice as fast as others.</summary>
        public Number fLag;
        public string soundId = "";
    }

    public List<Core.MatchType> matchTypes = [];
    public uint priority;
    public int soundEvent;
    public List<Item> sounds = [];
    public List<Item> narrator_sounds = [];
}

public sealed class MatchSoundConfig : ConfigBase
{
    public readonly Dictionary<int, MatchSound> m_matchSounds = [];

    public MatchSoundConfig() => RegisterTable("MatchSound", row =>
    {
        if (!row.Has("event"))
            throw new FormatException("nobody can say which event it is");
        var evt = row.Int("event");
        if (!m_matchSounds.TryGetValue(evt, out var entry))
            m_matchSounds.Add(evt, entry = new() { soundEvent = evt });
        Add(entry.sounds, row.Text("sounds"));
        Add(entry.narrator_sounds, row.Text("narrator_sounds"));
    }, TableOptions.NoSurplusCells);

    public MatchSound? GetSounds(int evt) => m_matchSounds.GetValueOrDefault(evt);
    public MatchSound? GetSounds(MatchSoundEvent evt) => GetSounds((int)evt);

    /// <summary>"clip:delay&amp;clip:delay"</summary>
    static void Add(List<MatchSound.Item> items, string cell)
    {
        if (cell.Length == 0)
            return;
        foreach (var part in cell.Split('&'))
        {
            var halves = part.Split(':');
            items.Add(new() { soundId = halves[0], fLag = Number.Parse(halves[1]) });
        }
    }
}
