namespace Courtlark.Services;

/// <summary>What an account remembers outside of matches, and the questions that a client asks after its entry.</summary>
sealed class Progress
{
    public const uint LAST_CREATE_STEP = 2;

    /// <summary>Limits of what a peer can make us store.</summary>
    const int MOST_GUIDES = 256, MOST_SETTING_BYTES = 16 * 1024;

    readonly Accounts accounts;
    readonly Rules rules;

    public Progress(Router router, Accounts accounts, Rules rules)
    {
        (this.accounts, this.rules) = (accounts, rules);
        router.OnPlatform<CreateStepIn>(MsgID.CreateStepInID, (user, _) => EndFirstCourse(user));
        router.OnPlatform<BeginGuideModuleReq>(MsgID.BeginGuideReqID, BeginGuide);
        router.OnPlatform<EndGuideModuleReq>(MsgID.EndGuideReqID, (user, request) => EndGuide(user, request.module_id));
        router.OnPlatform<FirstFightGuideModuleReq>(MsgID.FirstFightGuideModuleReqID, (user, request) => NoteProgress(user, request.sub_id));
        router.OnPlatform<UpdateClientSettingReq>(MsgID.UpdateClientSettingReqID, Store);

        Answer<LoginPushPopConfigReq>(MsgID.LoginPushPopConfigReqID, MsgID.LoginPushPopConfigRespID, _ => new LoginPushPopConfigResp());
        Answer<CheckRechargeInfoReq>(MsgID.CheckRechargeInfoReqID, MsgID.CheckRechargeInfoRspID, user => new CheckRechargeInfoRsp { acc_id = user.Id });
        Answer<QualifyingNewerSeasonStatsReq>(MsgID.QualifyingNewerSeasonStatsReqID, MsgID.QualifyingNewerSeasonStatsRespID, user => SeasonStats(user.Account));
        Answer<SendWatchMatchEndReq>(MsgID.SendWatchMatchEndReqID, MsgID.SendWatchMatchEndRespID, _ => new SendWatchMatchEndResp { info = PlayerRecord.Watching() });
        Answer<SyncCloudVoiceStateReq>(MsgID.SyncCloudVoiceStateReqID, MsgID.SyncCloudVoiceStateResID, _ => new SyncCloudVoiceStateRes());

        void Answer<T>(MsgID request, MsgID answer, Func<User, Message> make) where T : Message, new() =>
            router.OnPlatform<T>(request, (user, _) => user.Send(answer, make(user)));
    }

    void EndFirstCourse(User user)
    {
        Save(() => user.Account.CreateStep = LAST_CREATE_STEP,
            result => user.Send(MsgID.CreateStepInRespID, new CreateStepInResp { acc_id = user.Id, result = result, step = user.Account.CreateStep }));
    }

    /// <summary>A course that was begun in a room is passed by its report instead.</summary>
    void NoteProgress(User user, uint record)
    {
        if (user.LocalMatch != null || !rules.Courses.TryGetValue(record, out var course) || user.Account.PassedDrills.Contains(course))
            return;
        accounts.Save(() => user.Account.Pass(course, rules), isSaved =>
        {
            if (isSaved)
                user.SendPurse();
        });
    }

    /// <summary>A guide that is done stays done when it is begun again.</summary>
    void BeginGuide(User user, BeginGuideModuleReq request) => Save(
        HasRoom(user.Account.Guides, request.module_id) ? () => user.Account.Guides.TryAdd(request.module_id, false) : null,
        result => user.Send(MsgID.BeginGuideRespID, new BeginGuideModuleResp { result = result, module_id = request.module_id, debug = request.debug }));

    /// <summary>Only the first completion pays.</summary>
    void EndGuide(User user, uint module)
    {
        var awards = user.Account.Guides.GetValueOrDefault(module) ? [] : rules.Guides.GetValueOrDefault(module, []);
        Save(!HasRoom(user.Account.Guides, module) ? null : () =>
        {
            user.Account.Guides[module] = true;
            user.Account.Give(awards);
        }, result =>
        {
            var answer = new EndGuideModuleResp { result = result, module_id = module };
            if (result == 0)
                answer.awards.AddRange(awards.Select(award => new KeyValueData { id = award.Id, value = award.Amount }));
            user.Send(MsgID.EndGuideRespID, answer);
            if (answer.awards.Count > 0)
                user.SendPurse();
        });
    }

    void Store(User user, UpdateClientSettingReq request)
    {
        Dictionary<string, string> settings = new(user.Account.ClientSettings) { [request.key] = request.value };
        Save(SafeFile.Format(settings).Length <= MOST_SETTING_BYTES ? () => user.Account.ClientSettings[request.key] = request.value : null,
            result => user.Send(MsgID.UpdateClientSettingRespID, new UpdateClientSettingResp { result = result, key = request.key, value = request.value }));
    }

    static bool HasRoom(Dictionary<uint, bool> guides, uint module) => guides.Count < MOST_GUIDES || guides.ContainsKey(module);

    /// <param name="change">Null: it is not allowed.</param>
    void Save(Action? change, Action<uint> answer)
    {
        if (change == null)
            answer((uint)ErrorID.FAILED);
        else
            accounts.Save(change, isSaved => answer((uint)(isSaved ? ErrorID.SUCCESS : ErrorID.FAILED)));
    }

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
