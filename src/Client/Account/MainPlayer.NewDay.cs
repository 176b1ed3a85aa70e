namespace Courtlark.Client;

/// <summary>The signed-in account on a new day, which gives back what is limited. The client counts by itself until the server says more.</summary>
public sealed partial class MainPlayer
{
    public delegate void OnNewDayComeNotify();

    const uint DAILY_TASK = 3;

    /// <summary>Activities that begin anew each day.</summary>
    const uint FIRST_DAILY_CONDITION = 28, LAST_DAILY_CONDITION = 30;

    const uint OPEN = 1, RUNNING = 2;

    public OnNewDayComeNotify? NewDayComeNotify;
    public Action? onMidNightCome;

    public void AddOnMidNightCome(Action callback) => onMidNightCome += callback;
    public void RemoveOnMidNightCome(Action callback) => onMidNightCome -= callback;

    public void OnNewDayCome()
    {
        foreach (var section in ChapterList.Values.SelectMany(chapter => chapter.sections.Values))
            section.challenge_times = 0;
        if (RaceInfo is { } race)
            race.run_times = race.reset_times = 0;
        for (var i = 0; i < StoreRefreshTimes.Count; i++)
            StoreRefreshTimes[i] = 0;
        HpBuyTimes = GoldBuyTimes = MoonHp = EvenHp = ThirdHp = 0;
        if (QualifyingInfo is { } qualifying)
            qualifying.run_times = qualifying.buy_times = 0;
        if (BullFight is { } fight)
            fight.times = fight.bullfight_buy_times = 0;
        if (ShootInfo is { } shoot)
            shoot.mass_ball_times = shoot.grab_point_times = shoot.grab_zone_times = 0;
        foreach (var practice in PractiseInfo.Keys.ToArray())
            PractiseInfo[practice] = false;
        ResetTasks();
        Renew(BlackInfoLimit);
        NewDayComeNotify?.Invoke();
    }

    void ResetTasks()
    {
        if (activityInfo is { } activity)
        {
            activity.activity = 0;
            for (var i = 0; i < activity.gift.Count; i++)
                activity.gift[i] = OPEN;
        }
        foreach (var task in taskInfo?.task_list ?? [])
        {
            if (task.type != DAILY_TASK)
                continue;
            (task.state, task.awarded) = (OPEN, 0);
            foreach (var condition in task.cond_info)
                condition.condition_cur = 0;
        }
        foreach (var operation in activeList)
            foreach (var condition in operation.progress)
                if (condition.condition_id is >= FIRST_DAILY_CONDITION and <= LAST_DAILY_CONDITION)
                {
                    (condition.condition_cur, condition.state, condition.awards_times) = (0, OPEN, 0);
                    operation.state = RUNNING;
                }
    }

    public void OnNewDayComeMidNight(NewDayCome message)
    {
        signInfo?.signed = 0;
        Tell("UpdateRedDotHandler.MessageHandler", "Sign");
        var day = DateTimeOffset.FromUnixTimeSeconds(GameSystem.mTime).LocalDateTime.Day;
        Log.Info($"currentDay = {day}");
        if (day == 1 && signInfo is { } month)
        {
            month.sign_list.Clear();
            month.append_sign_times = 0;
            UIManager.TellScreen("UISign(Clone)", "OnClose", active: true);
        }
        if (message.info is { sign_list.Count: > 0 } newcomer)
            TakeNewcomer(newcomer);
        Renew(SaleLimit);
        Renew(ActivityStoreLimit);
        foreach (var limits in (OutletsStoreLimit?[])[AdStoreLimitInfo, CouponsLimitInfo])
        {
            if (limits == null)
                continue;
            Renew(limits);
            UIManager.TellScreen("UILottery(Clone)", "OnNewDayComeRefesh", active: true);
        }
        onMidNightCome?.Invoke();
    }

    void TakeNewcomer(NewComerInfo newcomer)
    {
        if (NewComerSign is { } held)
        {
            held.sign_list.Refill(newcomer.sign_list);
            held.open_flag = newcomer.open_flag;
            UIManager.TellScreen("UINewSign(Clone)", "OnClose", active: true);
        }
        else
            NewComerSign = newcomer;
    }
}
