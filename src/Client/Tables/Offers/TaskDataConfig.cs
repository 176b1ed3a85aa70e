/*
 * Reads five task tables into dictionaries and answers questions on a task by its id. Main and
 * daily tasks share one TaskConfig type: ReadTask fills the common columns, then ReadMainTask or
 * ReadDailyTask adds the rest and stores the task. Main tasks are also indexed by task_count.
 * Queries on type and link go through MainOrDaily, which looks among the main tasks first; queries
 * on awards and preconditions name the kind they want and give 0 when there is no such task.
 */
using vesk.proto.config;

namespace Courtlark.Client;

/// <summary>Main and daily tasks, the screens that they lead to, the achievement levels, and the goods that a task takes.</summary>
public sealed class TaskDataConfig : ConfigBase
{
    const uint LEVEL_TASK = 6, LEVEL_PRECONDITION = 1;
    const string MISSING_MAIN_TASK = "没有找到taskID: {0}对应的数据, from 配置文件[TaskMain]";

    public OrderedDictionary<uint, TaskConfig> taskMainConfig = [];

    /// <summary>Main tasks by their task_count.</summary>
    public OrderedDictionary<uint, TaskConfig> taskMainCountConfig = [];
    public OrderedDictionary<uint, TaskConfig> taskDailyConfig = [];

    /// <summary>Screen names by link id.</summary>
    public OrderedDictionary<uint, string> taskLinkConfig = [];
    public OrderedDictionary<uint, AchievementLevelConfig> taskAchievementLevelConfig = [];
    public OrderedDictionary<uint, TaskFinishNeedGoodsConfig> taskFinishNeedGoodsConfig = [];

    public TaskDataConfig()
    {
        const TableOptions options = TableOptions.LineFeeds | TableOptions.MayBeEmpty;
        RegisterTable("TaskMain", ReadMainTask, options);
        RegisterTable("TaskDaily", ReadDailyTask, options | TableOptions.UnparsedIsMissing);
        RegisterTable("TaskLink", row => taskLinkConfig.TryAdd(row.UInt("ID"), row.Text("UIName")), options);
        RegisterTable("AchievementLevel", row =>
        {
            // A level of 0 is skipped, so 0 is not a key; of rows with the same level, the first
            // stays.
            if (row.UInt("level") is not 0 and var level)
                taskAchievementLevelConfig.TryAdd(level, new() { level = level, exp = row.UInt("exp"), awardpack_id = row.UInt("awardpack_id") });
        }, options | TableOptions.CommentedKept);
        RegisterTable("TaskFinishNeedGoods", row =>
        {
            if (row.UInt("id") is not 0 and var id)
                taskFinishNeedGoodsConfig.TryAdd(id, new() { id = id, goods_id = row.UInt("goods_id"), num = row.UInt("num") });
        }, options | TableOptions.CommentedKept);
    }

    public uint GetTypeById(uint id) => MainOrDaily(id)?.type ?? 0;

    public TaskConfig? GetTaskMainInfoByID(uint taskID) => Checked(taskMainConfig).Find(taskID, MISSING_MAIN_TASK);
    public TaskConfig? GetTaskMainCountInfoByID(uint taskCount) => Checked(taskMainCountConfig).Find(taskCount, MISSING_MAIN_TASK);

    /// <summary>A review server hides the tasks that aren't open to it.</summary>
    public TaskConfig? GetTaskDailyInfoByID(uint taskID)
    {
        var task = Checked(taskDailyConfig).Find(taskID, "没有找到taskID: {0}对应的数据, from 配置文件[TaskDaily]");
        // Only an open_appraisal of 0 hides a task, and a missing column reads as 1.
        // GetTaskDailyAwardID then gives 0 for a hidden task, while MainOrDaily reads the
        // dictionary without this filter.
        return CoreConst.IsAppraisalServer && task?.open_appraisal == 0 ? null : task;
    }

    /// <summary>The main task, if it waits for a level.</summary>
    public TaskConfig? GetTaskLevelInfoByID(uint taskID) =>
        GetTaskMainInfoByID(taskID) is { precondition: [{ condition_id: LEVEL_PRECONDITION }, ..] } task ? task : null;

    /// <summary>
    /// The level must match exactly: 10 finds tasks of type 6 whose first condition_value is 10,
    /// not 9 or 11. The condition_id is not looked at, and tasks without a precondition are left
    /// out.
    /// </summary>
    public List<TaskConfig> GetTaskLevelListByLevel(uint level) =>
        [.. taskMainConfig.Values.Where(task => task is { type: LEVEL_TASK, precondition: [var first, ..] } && first.condition_value == level)];

    public uint GetTaskMainAwardID(uint taskID) => GetTaskMainInfoByID(taskID)?.award_id ?? 0;
    public uint GetTaskDailyAwardID(uint taskID) => GetTaskDailyInfoByID(taskID)?.award_id ?? 0;
    public uint GetTaskLevelAwardID(uint taskID) => GetTaskLevelInfoByID(taskID)?.award_id ?? 0;
    /// <summary>
    /// Index 0 exists here, since GetTaskLevelInfoByID returns only tasks whose list has a first
    /// precondition.
    /// </summary>
    public uint GetTaskPreConditionValueById(uint taskID) => GetTaskLevelInfoByID(taskID)?.precondition[0].condition_value ?? 0;

    /// <summary>A task has one precondition at most, so <paramref name="conditionId"/> selects nothing.</summary>
    public uint GetConditionValue(uint taskID, uint conditionId) => GetTaskMainInfoByID(taskID)?.precondition.FirstOrDefault()?.condition_value ?? 0;

    public string GetLinkUIName(uint uiid) => Checked(taskLinkConfig).Find(uiid, "没有找到taskID: {0}对应的数据, from 配置文件[TaskLink]") ?? "";
    /// <summary>
    /// The first number of a link is the key into taskLinkConfig and the second the sub id: "12:3"
    /// leads to the name stored under 12, with sub id 3. No link or no such screen gives an empty
    /// string.
    /// </summary>
    public string GetTaskLinkUIName(uint taskID) => LinkOf(taskID) is [var link, ..] ? taskLinkConfig.GetValueOrDefault(link, "") : "";
    /// <summary>
    /// Needs exactly two numbers. The readers keep no more than two parts, so "12:3:4" in the table
    /// is stored as 12 and 3 and still matches.
    /// </summary>
    public uint GetTaskLinkSubID(uint taskID) => LinkOf(taskID) is [_, var subId] ? subId : 0;

    public AchievementLevelConfig? GetAchievenmengLevelExp(uint taskLevel) => taskAchievementLevelConfig.GetValueOrDefault(taskLevel);
    public LuaTable GetAchievementLevel() => LuaTool.toLuaToTable(taskAchievementLevelConfig.Values.ToList());
    public OrderedDictionary<uint, TaskFinishNeedGoodsConfig> GetTaskNeedGoodsConfig() => taskFinishNeedGoodsConfig;
    public TaskFinishNeedGoodsConfig? GetTaskNeedGoodsConfigByID(uint id) => taskFinishNeedGoodsConfig.GetValueOrDefault(id);

    TaskConfig? MainOrDaily(uint id) => taskMainConfig.GetValueOrDefault(id) ?? taskDailyConfig.GetValueOrDefault(id);

    List<uint>? LinkOf(uint id)
    {
        CheckState();
        return MainOrDaily(id).OrError($"没有找到taskID: {id}对应的数据, from 配置文件[TaskMain] and [TaskDaily]")?.link;
    }

    void ReadMainTask(TableRow row)
    {
        var task = ReadTask(row);
        task.sub_type = row.UInt("sub_type");
        task.task_exp = row.UInt("task_exp");
        task.task_tip = row.Text("task_tip");
        task.task_count = row.UInt("task_count");
        // Either column is enough to add the precondition, so the list ends up with one entry or
        // none.
        if (row.Has("precondition_id1") || row.Has("precondition_value1"))
            task.precondition.Add(new() { condition_id = row.UInt("precondition_id1"), condition_value = row.UInt("precondition_value1") });
        var link = row.List("link", ':');
        if (link is [var single])
        {
            Log.Info($"{task.id}");
            Log.Info(single);
        }
        task.link.AddRange(link.Take(2).Select(StrictCell.UInt));
        taskMainConfig.TryAdd(task.id, task);
        // Both dictionaries hold the same object. A task_count of 0 means no entry in the second
        // one, and of tasks that share a count the first stays.
        if (task.task_count != 0)
            taskMainCountConfig.TryAdd(task.task_count, task);
    }

    void ReadDailyTask(TableRow row)
    {
        var task = ReadTask(row);
        task.activity = row.UInt("activity");
        task.open_appraisal = row.UInt("open_appraisal", missing: 1);
        var link = row.List("link", ':');
        // Two or more parts are parsed strictly, as for main tasks; a lone or empty cell goes
        // through UInts with parsedOnly instead.
        task.link.AddRange(link.Length > 1 ? link.Take(2).Select(StrictCell.UInt) : row.UInts("link", ':', parsedOnly: true));
        taskDailyConfig.TryAdd(task.id, task);
    }

    /// <summary>The columns that both kinds of task have.</summary>
    static TaskConfig ReadTask(TableRow row) => new()
    {
        id = row.UInt("id"),
        type = row.UInt("type"),
        icon = row.Text("icon"),
        title = row.Text("title"),
        desc = row.Text("desc"),
        award_tips = row.Text("award_tips"),
        award_id = row.UInt("award_id"),
        show_process = row.UInt("show_process"),
    };
}
