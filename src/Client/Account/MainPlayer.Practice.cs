namespace Courtlark.Client;

/// <summary>The signed-in account: drills, lessons and the guides of the hall.</summary>
public sealed partial class MainPlayer
{
    /// <summary>The account's setting with the courses that it has passed, until the platform names them: "course:record" each, with commas.</summary>
    const string UNCONFIRMED_PASSES = "UnconfirmedPasses";

    public Dictionary<uint, bool> PractiseInfo = []; // practice id to done today
    public Dictionary<uint, bool> PractiseFirstInfo = []; // practice id to ever done
    public Dictionary<uint, bool> PractrisePveInfo = []; // game against the computer to won
    public List<uint>? award_practice_ids;
    public uint practice_cd;
    public Dictionary<uint, bool> GuideInfo = []; // guide id to done
    public int proficiency;

    public List<uint>? AwardPracticeIDs { get => award_practice_ids; set => award_practice_ids = value; }

    public bool IsPractiseCompleted(uint id) => PractiseInfo.GetValueOrDefault(id);
    public bool IsFirstPractiseCompleted(uint id) => PractiseFirstInfo.GetValueOrDefault(id);
    public bool IsPractisePveCompleted(uint id) => PractrisePveInfo.GetValueOrDefault(id);
    public void SetPractiseCompleted(uint id, bool completed) => PractiseInfo[id] = completed;
    public void SetFirstPractiseCompleted(uint id, bool completed) => PractiseFirstInfo[id] = completed;
    public void SetPractisePveCompleted(uint id, bool completed) => PractrisePveInfo[id] = completed;

    /// <summary>
    /// For a course without a report: the platform takes the pass from a progress record, and names it only at the next entry. Until then the pass
    /// is saved, because the link may be lost, and the player may quit before it is back.
    /// </summary>
    public void PassCourse(uint id, uint record)
    {
        var passes = ReadPasses();
        passes[id] = record;
        SavePasses(passes);
        TellPass(id, record);
    }

    public uint GetRemainTimes() =>
        (uint)PractiseInfo.Count(practice => !practice.Value && GameSystem.Instance.PractiseConfig.GetConfig(practice.Key) is { is_activity: 1 });

    public void SetAwardPracticeIDS(List<uint> ids) => award_practice_ids = ids;

    public bool IsGuideCompleted(uint id) => GuideInfo.GetValueOrDefault(id);

    /// <summary>0 when all are done.</summary>
    public uint GetUncompletedGuide() => GuideInfo.FirstOrDefault(guide => !guide.Value).Key;

    public void SetGuideCompleted(uint id)
    {
        GuideInfo[id] = true;
        LogEvent.EventLogger.GuideCompleted(id, proficiency);
    }

    /// <summary>Whether a practice was completed for the first time is never taken back by a later intake.</summary>
    void TakePractice(PlayerInfo info, ExtraInfo extra)
    {
        foreach (var practice in extra.practice)
        {
            if (PractiseInfo.ContainsKey(practice.id))
                PractiseFirstInfo[practice.id] = practice.complete != 0;
            PractiseInfo[practice.id] = practice.finished != 0;
            PractiseFirstInfo.TryAdd(practice.id, practice.complete != 0);
        }
        foreach (var practice in extra.practice_pve)
            PractrisePveInfo[practice.id] = practice.win_times != 0;
        foreach (var guide in info.guide_info?.info ?? [])
            GuideInfo[guide.id] = guide.value != 0;
        practice_cd = extra.practice_cd;
        TellPasses(extra.practice);
    }

    void TellPasses(List<PracticeInfo> known)
    {
        var passes = ReadPasses();
        if (passes.Count == 0)
            return;
        foreach (var practice in known)
            if (practice.finished != 0)
                passes.Remove(practice.id);
        SavePasses(passes);
        foreach (var (id, record) in passes)
            TellPass(id, record);
    }

    void TellPass(uint id, uint record)
    {
        SetPractiseCompleted(id, true);
        if (GameSystem.Instance.mNetworkManager is { connPlat: true })
            GuideSystem.SendProgress(record);
    }

    Dictionary<uint, uint> ReadPasses()
    {
        Dictionary<uint, uint> passes = [];
        foreach (var pass in CustomPlayerPrefs.GetString(AccountID, UNCONFIRMED_PASSES, "").Split(','))
            if (pass.Split(':') is [var id, var record] && uint.TryParse(id, out var course) && uint.TryParse(record, out var told))
                passes[course] = told;
        return passes;
    }

    void SavePasses(Dictionary<uint, uint> passes)
    {
        CustomPlayerPrefs.SetString(AccountID, UNCONFIRMED_PASSES, string.Join(',', passes.Select(pass => $"{pass.Key}:{pass.Value}")));
        CustomPlayerPrefs.Save(AccountID);
    }
}
