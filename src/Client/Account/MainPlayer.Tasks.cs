/*
 * Holds the tasks, the two sign-in records and the score of the new players' trials. TakeTasks
 * replaces them all from the account's messages; after that UpdateSignInfo swaps one sign-in
 * record at a time, and SetTaskFinished marks a single task in the list held here.
 */
namespace Courtlark.Client;

/// <summary>The signed-in account: tasks, daily sign-in, and the trials of new players.</summary>
public sealed partial class MainPlayer
{
    const uint TASK_DONE = 2, TASK_PAID = 3;

    public TaskInfo? taskInfo;
    public ActivityInfo? activityInfo;
    public uint retrieve_task_daily_tip;
    public uint achievement_level;
    public uint achievement_exp;

    public SignInfo? signInfo;
    public SignInfo? rechargeSignInfo;
    public bool signFlag = true;
    public NewComerInfo? NewComerSign;

    public uint trialFlag;
    public uint trialTotalScore;
    public List<uint>? NewComerTrial_score_awards_flags;

    /// <summary>
    /// The "or" joins the two patterns, so the id must match for either state. Without a task list
    /// the answer is false.
    /// </summary>
    public bool IsTaskCompleted(uint id) => taskInfo?.task_list.Exists(task => task.id == id && task.state is TASK_DONE or TASK_PAID) == true;
    public void SetTaskFinished(uint id) => taskInfo?.task_list.Find(task => task.id == id)?.state = TASK_DONE;

    public void UpdateSignInfo(Pack pack)
    {
        const uint RECHARGE = 3;
        var message = pack.Deserialize<UpdateSignInfo>();
        // Type 3 replaces the recharge sign-in; any other type replaces the daily one.
        if ((uint)message.type == RECHARGE)
            rechargeSignInfo = message.info;
        else
            signInfo = message.info;
    }

    /// <summary>The trials of new players are over; scripts still ask.</summary>
    public bool IsTrialState(int day, int index) => false;

    public bool IsTrialNotReceive() => false;
    public LuaTable? GetTrialRedList() => null;

    void TakeTasks(PlayerInfo info, ExtraInfo extra, ExtraSimpleInfo simple)
    {
        taskInfo = extra.tasks;
        signInfo = extra.tasks?.sign_info;
        rechargeSignInfo = extra.tasks?.recharge_sign_info;
        activityInfo = info.activity_info;
        retrieve_task_daily_tip = simple.retrieve_task_daily?.retrieve ?? 0;
        NewComerSign = info.new_comer_info;
        // An account without trial data gets 0 for flag and score, and null for the award flags.
        var trial = info.new_comer_trial_info;
        (trialFlag, trialTotalScore) = (trial?.awards_flag ?? 0, trial?.total_score ?? 0);
        NewComerTrial_score_awards_flags = trial?.score_awards_flags;
    }
}
