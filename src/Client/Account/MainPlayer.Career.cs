/*
 * Tracks how far the account has come in the career and in its solo challenges. TakeCareer loads
 * the chapters from the account's record, and later messages add or change them through
 * AddChaptersData. Most section methods go through GetChapter and GetSection, so an unknown id
 * reads as false, 0 or null, and setting it does nothing. The difficulties are kept apart from all
 * this, in preferences stored by account.
 */
namespace Courtlark.Client;

/// <summary>The signed-in account: its chapters and sections of the career, and the challenges that are played alone.</summary>
public sealed partial class MainPlayer
{
    public Dictionary<uint, Chapter> ChapterList = [];
    public BullFight? BullFight; // the duel that is played alone
    public List<uint> BullFightNpc = [];
    public ShootInfo? ShootInfo;
    public bool IsLastShootGame;

    public int BullFightHard { get => GetHard("BullFightHard"); set => SetHard("BullFightHard", value); }
    public int MassBallHard { get => GetHard("MassBallHard"); set => SetHard("MassBallHard", value); }
    public int GrabZoneHard { get => GetHard("GrabZoneHard"); set => SetHard("GrabZoneHard", value); }
    public int GrabPointHard { get => GetHard("GrabPointHard"); set => SetHard("GrabPointHard", value); }
    /// <summary>
    /// The difficulty is read from the preferences on each call and is 1 until one has been set.
    /// AccountID is part of the lookup, so accounts do not share it.
    /// </summary>
    int GetHard(string key) => CustomPlayerPrefs.GetInt(AccountID, key, 1);
    void SetHard(string key, int value) => CustomPlayerPrefs.SetInt(AccountID, key, value);

    public Chapter? GetChapter(uint id) => ChapterList.GetValueOrDefault(id);
    public bool CheckChapter(uint id) => ChapterList.ContainsKey(id);
    public bool CheckChapterComplete(uint id) => GetChapter(id) is { is_complete: true };
    /// <summary>
    /// Changes a chapter already held and ignores an unknown one; use AddChaptersData where the
    /// chapter may be new.
    /// </summary>
    public void ChangeChapterData(ChapterProto data) => GetChapter(data.id)?.ChangeData(data);

    public void ChangeChaptersData(List<ChapterProto> chapters)
    {
        foreach (var chapter in chapters)
            AddChaptersData(chapter);
    }

    /// <summary>A chapter that is new begins at its start, whatever the record says of it.</summary>
    public void AddChaptersData(ChapterProto data)
    {
        if (CheckChapter(data.id))
            ChangeChapterData(data);
        else
            AddChapter(data.id);
    }

    public bool AddChapter(uint id)
    {
        // TryAdd leaves a held chapter and its progress untouched, and the false tells the caller
        // that nothing was added.
        if (!ChapterList.TryAdd(id, new() { id = id }))
            return false;
        ChapterList[id].AddFirstSection();
        return true;
    }

    public Section? GetSection(uint chapter, uint section) => GetChapter(chapter)?.sections.GetValueOrDefault(section);
    public bool CheckSection(uint chapter, uint section) => GetSection(chapter, section) != null;
    public bool CheckSectionComplete(uint chapter, uint section) => GetSection(chapter, section) is { is_complete: true };
    public bool CheckAllSectionComplete(uint chapter) => GetChapter(chapter)?.CheckAllSectionComplete() == true;
    public bool AddSection(uint chapter, uint section) => GetChapter(chapter)?.AddSection(section) == true;
    public uint CheckGetRole(uint chapter, uint section) => GetSection(chapter, section)?.get_role ?? 0;
    public uint CheckSectionActivate(uint chapter, uint section) => GetSection(chapter, section)?.is_activate ?? 0;
    public void SetGetRole(uint chapter, uint section) => GetSection(chapter, section)?.get_role = 1;
    public void SetSectionActivate(uint chapter, uint section) => GetSection(chapter, section)?.is_activate = 1;

    /// <summary>
    /// The highest id among completed sections of all chapters, not the latest one finished: with
    /// 101 and 203 complete it gives 203. DefaultIfEmpty supplies 0 when none is, since Max would
    /// throw on an empty sequence.
    /// </summary>
    public uint GetCurCompleteSec() => ChapterList.Values.SelectMany(chapter => chapter.sections.Values)
        .Where(section => section.is_complete).Select(section => section.id).DefaultIfEmpty().Max();

    public void SetBullFightTimes(uint times) => BullFight?.times = times;

    public void SetBullFightCompleteByClient()
    {
        // Difficulties count from 1 and the list from 0, so difficulty 2 marks complete[1]. A
        // difficulty outside the list, or no duel at all, changes nothing.
        if (BullFight is { } fight && BullFightHard > 0 && BullFightHard <= fight.complete.Count)
            fight.complete[BullFightHard - 1] = 1;
    }

    void TakeCareer(ExtraInfo extra)
    {
        foreach (var data in extra.chapters)
        {
            // A chapter already held wins over the record, so taking the career again does not
            // overwrite progress, and a repeated id does not make Add throw.
            if (ChapterList.ContainsKey(data.id))
                continue;
            var chapter = new Chapter();
            // Init is given the account's id, so AccountID must be set before the career is taken.
            // Unlike AddChapter, this starts from the recorded data.
            chapter.Init(data, AccountID!);
            ChapterList.Add(data.id, chapter);
        }
        // Held by reference, so SetBullFightTimes and SetBullFightCompleteByClient write into the
        // record that was received.
        BullFight = extra.bull_fight;
        ShootInfo = extra.shoot;
    }
}
