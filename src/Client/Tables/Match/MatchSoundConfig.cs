namespace Courtlark.Client;

/// <summary>A row of MatchSound: the sounds of an event in a match, and the commentator's words.</summary>
public sealed class MatchSound
{
    public sealed class Item
    {
        /// <summary>The delay before the clip plays, in seconds.</summary>
        public Number fLag;
        public string soundId = "";
    }

    public List<Core.MatchType> matchTypes = [];
    public uint priority;
    public int soundEvent;
    public List<Item> sounds = [];
    public List<Item> narrator_sounds = [];
}

/// <summary>The clips of each sound event. Several rows of one event add up.</summary>
public sealed class MatchSoundConfig : ConfigBase
{
    public readonly OrderedDictionary<int, MatchSound> m_matchSounds = [];

    public MatchSoundConfig() => RegisterTable("MatchSound", row =>
    {
        var evt = row.Required.Int("event");
        var (sounds, narrator) = (Clips(row, "sounds"), Clips(row, "narrator_sounds"));
        var entry = m_matchSounds.GetOrAdd(evt);
        entry.soundEvent = evt;
        entry.sounds.AddRange(sounds);
        entry.narrator_sounds.AddRange(narrator);
    }, TableOptions.NoSurplusCells);

    public MatchSound? GetSounds(int evt) => m_matchSounds.GetValueOrDefault(evt);
    public MatchSound? GetSounds(MatchSoundEvent evt) => GetSounds((int)evt);

    /// <summary>"clip:delay&amp;clip:delay"</summary>
    static List<MatchSound.Item> Clips(TableRow row, string title) => row.Entries(title).ConvertAll(entry =>
    {
        var (clip, delay) = TableCells.Halves(entry);
        return new MatchSound.Item { soundId = clip, fLag = Number.Parse(delay) };
    });
}
