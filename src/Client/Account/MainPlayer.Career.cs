namespace Courtlark.Client;

/// <summary>How far the account is: chapters, tasks, exercises, lessons, mail and activities.</summary>
public sealed partial class MainPlayer
{
    const int FIELD_SHIFT = 56;
    const ulong FIELD_MASK = 63;
    const uint TASK_DONE = 2, TASK_PAID = 3;

    public Chapter? GetChapter(uint id) => ChapterList.GetValueOrDefault(id);
    public bool CheckChapter(uint id) => ChapterList.ContainsKey(id);
    public bool CheckChapterComplete(uint id) => GetChapter(id) is { is_complete: true };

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

    public uint GetCurCompleteSec() => ChapterList.Values.SelectMany(chapter => chapter.sections.Values)
        .Where(section => section.is_complete).Select(section => section.id).DefaultIfEmpty().Max();

    public void InitMailInfo(List<MailInfo> mails) => MailList = mails;
    public void AddNewMail(MailInfo mail) => (MailList ??= []).Add(mail);
    public MailInfo? GetMailByID(uint id) => MailList?.Find(mail => mail.id == id);
    public MailInfo? GetMailByUUID(string uuid) => MailList?.Find(mail => mail.uuid_str == uuid);
    public string? GetMailUUIDByID(uint id) => GetMailByID(id)?.uuid_str;

    public void ReadMail(string uuid)
    {
        if (GetMailByUUID(uuid) is { } mail)
            mail.state = (uint)(mail.attachment is { attachment.Count: > 0 } ? MailState.READ_NOT_GET : MailState.READ_WITHOUT);
    }

    /// <summary>Some mails are deleted once their attachment is taken.</summary>
    public void GetMailAttachment(string uuid)
    {
        if (GetMailByUUID(uuid) is not { } mail)
            return;
        if (mail.get_delete == 1)
            MailList!.Remove(mail);
        else if ((MailState)mail.state == MailState.READ_NOT_GET)
            mail.state = (uint)MailState.READ_GET;
    }

    public bool IsTaskCompleted(uint id) => taskInfo?.task_list.Exists(task => task.id == id && task.state is TASK_DONE or TASK_PAID) == true;
    public void SetTaskFinished(uint id) => taskInfo?.task_list.Find(task => task.id == id)?.state = TASK_DONE;

    public bool IsPractiseCompleted(uint id) => PractiseInfo.GetValueOrDefault(id);
    public bool IsFirstPractiseCompleted(uint id) => PractiseFirstInfo.GetValueOrDefault(id);
    public bool IsPractisePveCompleted(uint id) => PractrisePveInfo.GetValueOrDefault(id);
    public void SetPractiseCompleted(uint id, bool completed) => PractiseInfo[id] = completed;
    public void SetFirstPractiseCompleted(uint id, bool completed) => PractiseFirstInfo[id] = completed;
    public void SetPractisePveCompleted(uint id, bool completed) => PractrisePveInfo[id] = completed;

    public uint GetRemainTimes() =>
        (uint)PractiseInfo.Count(practice => !practice.Value && GameSystem.Instance.PractiseConfig.GetConfig(practice.Key) is { is_activity: 1 });

    public bool IsGuideCompleted(uint id) => GuideInfo.GetValueOrDefault(id);

    /// <summary>0 when all are done.</summary>
    public uint GetUncompletedGuide() => GuideInfo.FirstOrDefault(guide => !guide.Value).Key;

    public void SetGuideCompleted(uint id)
    {
        GuideInfo[id] = true;
        LogEvent.EventLogger.GuideCompleted(id, proficiency);
    }

    public long GetRankDataLastTimeByType(string type) => RankDataReqTimesDic.GetValueOrDefault(type, -1);
    public void SetRankDataLastTimeByType(string type, long time) => RankDataReqTimesDic[type] = time;

    public void SetBullFightTimes(uint times) => BullFight?.times = times;

    public void SetBullFightCompleteByClient()
    {
        if (BullFight is { } fight && BullFightHard > 0 && BullFightHard <= fight.complete.Count)
            fight.complete[BullFightHard - 1] = 1;
    }

    public OperatingActivityInfo? GetConditionInfoById(uint id) => activeList.Find(activity => activity.activity_id == id);

    public void SetConditionState(uint id, int position, uint state) =>
        GetConditionInfoById(id)?.progress.ElementAtOrDefault(position)?.state = state;

    public void SetActiveState(uint id, uint state) => GetConditionInfoById(id)?.state = state;

    public RechargeRetGoods? GetRechargeInfoById(uint id)
    {
        var found = rechargeList.Find(recharge => recharge.id == id);
        if (found == null)
            Log.Info($"活动id对应的记录没有找到：{id}");
        return found;
    }

    public void AddFineOperation(uint eventId, uint resultId, uint startTime, uint count)
    {
        var result = new FineOperatingActivityData { event_id = eventId, event_result_id = resultId, start_time = startTime, count = count };
        if (fineActiveList.Exists(IsSame))
            fineActiveList.ReplaceEvery(result, IsSame);
        else
            fineActiveList.Add(result);

        bool IsSame(FineOperatingActivityData held) => held.event_result_id == resultId;
    }

    public void SetVipExpGoodsBuyTimes(uint goods, uint times)
    {
        if (VipExpGoodsBuyInfo.ContainsKey(goods))
            VipExpGoodsBuyInfo[goods] = times;
    }

    public void ResetQualifyingNewGrades(List<uint>? grades)
    {
        if (grades != null)
            qualifying_new?.grade_awards.Refill(grades);
    }

    public ulong GetZoneIDByAccID(string account) => ulong.Parse(account) >> FIELD_SHIFT & FIELD_MASK;

    /// <summary>The trials of new players are over; scripts still ask.</summary>
    public bool IsTrialState(int day, int index) => false;
    public bool IsTrialNotReceive() => false;
    public LuaTable? GetTrialRedList() => null;
}
