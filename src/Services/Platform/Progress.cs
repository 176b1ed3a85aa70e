namespace Courtlark.Services;

/// <summary>What an account remembers outside of matches, and the questions that a client asks after its entry.</summary>
sealed class Progress
{
    public const uint LAST_CREATE_STEP = 2;

    /// <summary>Limits of what a peer can make us store.</summary>
    const int MOST_ENTRIES = 256, LONGEST_SETTING = 1024;

    readonly Accounts accounts;
    readonly Rules rules;

    public Progress(Router router, Accounts accounts, Rules rules)
    {
        (this.accounts, this.rules) = (accounts, rules);
        router.OnPlatform<CreateStepIn>(MsgID.CreateStepInID, (user, _) => EndFirstCourse(user));
        router.OnPlatform<BeginGuideModuleReq>(MsgID.BeginGuideReqID, (user, request) => user.Send(MsgID.BeginGuideRespID,
            new BeginGuideModuleResp { result = BeginGuide(user.Account, request.module_id), module_id = request.module_id, debug = request.debug }));
        router.OnPlatform<EndGuideModuleReq>(MsgID.EndGuideReqID, (user, request) => EndGuide(user, request.module_id));
        router.OnPlatform<FirstFightGuideModuleReq>(MsgID.FirstFightGuideModuleReqID, (user, request) => NoteProgress(user, request.sub_id));
        router.OnPlatform<UpdateClientSettingReq>(MsgID.UpdateClientSettingReqID, (user, request) => user.Send(MsgID.UpdateClientSettingRespID,
            new UpdateClientSettingResp { result = Store(user.Account, request.key, request.value), key = request.key, value = request.value }));

        Answer<LoginPushPopConfigReq>(MsgID.LoginPushPopConfigReqID, MsgID.LoginPushPopConfigRespID, _ => new LoginPushPopConfigResp());
        Answer<CheckRechargeInfoReq>(MsgID.CheckRechargeInfoReqID, MsgID.CheckRechargeInfoRspID, user => new CheckRechargeInfoRsp { acc_id = user.Id });
        Answer<QualifyingNewerSeasonStatsReq>(MsgID.QualifyingNewerSeasonStatsReqID, MsgID.QualifyingNewerSeasonStatsRespID, user => SeasonStats(user.Account));
        Answer<SendWatchMatchEndReq>(MsgID.SendWatchMatchEndReqID, MsgID.SendWatchMatchEndRespID, _ => new SendWatchMatchEndResp { info = new() });
        Answer<SyncCloudVoiceStateReq>(MsgID.SyncCloudVoiceStateReqID, MsgID.SyncCloudVoiceStateResID, _ => new SyncCloudVoiceStateRes());

        void Answer<T>(MsgID request, MsgID answer, Func<User, Message> make) where T : Message, new() =>
            router.OnPlatform<T>(request, (user, _) => user.Send(answer, make(user)));
    }

    void EndFirstCourse(User user)
    {
        var result = user.Account.CreateStep == LAST_CREATE_STEP ? 0 : Save(() => user.Account.CreateStep = LAST_CREATE_STEP);
        user.Send(MsgID.CreateStepInRespID, new CreateStepInResp { acc_id = user.Id, result = result, step = user.Account.CreateStep });
    }

    /// <summary>A course that was begun in a room is passed by its report instead.</summary>
    void NoteProgress(User user, uint record)
    {
        if (user.LocalMatch != null || !rules.Courses.TryGetValue(record, out var course) || user.Account.PassedDrills.Contains(course))
            return;
        if (accounts.TrySave(() => user.Account.Pass(course, rules)))
            user.SendPurse();
    }

    /// <summary>A guide that is done stays done when it is begun again.</summary>
    uint BeginGuide(Account account, uint module) => HasRoom(account.Guides, module) ? Save(() => account.Guides.TryAdd(module, false)) : (uint)ErrorID.FAILED;

    /// <summary>Only the first completion pays.</summary>
    void EndGuide(User user, uint module)
    {
        var awards = user.Account.Guides.GetValueOrDefault(module) ? [] : rules.Guides.GetValueOrDefault(module, []);
        var result = !HasRoom(user.Account.Guides, module) ? (uint)ErrorID.FAILED : Save(() =>
        {
            user.Account.Guides[module] = true;
            user.Account.Give(awards);
        });
        var answer = new EndGuideModuleResp { result = result, module_id = module };
        if (result == 0)
            answer.awards.AddRange(awards.Select(award => new KeyValueData { id = award.Id, value = award.Amount }));
        user.Send(MsgID.EndGuideRespID, answer);
        if (answer.awards.Count > 0)
            user.SendPurse();
    }

    uint Store(Account account, string key, string value) => HasRoom(account.ClientSettings, key) && key.Length + value.Length <= LONGEST_SETTING
        ? Save(() => account.ClientSettings[key] = value)
        : (uint)ErrorID.FAILED;

    static bool HasRoom<TKey, TValue>(Dictionary<TKey, TValue> entries, TKey key) where TKey : notnull => entries.Count < MOST_ENTRIES || entries.ContainsKey(key);

    uint Save(Action change) => (uint)(accounts.TrySave(change) ? ErrorID.SUCCESS : ErrorID.FAILED);

    static QualifyingNewerSeasonStatsResp SeasonStats(Account account) => new()
    {
        season_stats = new()
        {
            acc_id = account.PlayerId,
            max_grades_score = account.Ranked.BestScore,
            win_times = account.Ranked.Wins,
            max_winning_streak = account.Ranked.BestStreak,
            mvp_times = account.Ranked.Mvps,
        },
    };
}
