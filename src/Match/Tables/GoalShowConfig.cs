namespace Courtlark.Match;

/// <summary>A row of GoalShowAttr: a celebration after a goal. Scripts read the fields by name.</summary>
public sealed class GoalShowData
{
    public string? show_name;
    public uint time_limit;

    /// <summary>Numbers of leagues, joined by "&amp;".</summary>
    public string? league_type;

    public string? position;
    public uint belong_role;

    /// <summary>The id of the clips that it plays.</summary>
    public string? action;

    public string? video;
}

/// <summary>A row of GoalShowExperienceCard: a card that lends a goal show for a while.</summary>
public sealed class GoalShowExCard
{
    public string? name;
    public uint show_id;
}

/// <summary>Who takes part in a goal show.</summary>
public enum GoalTrackType
{
    single = 1,
    withTeamMate = 2,
    withRival = 3,
}

/// <summary>A row of GoalShowAnim: the clips of a goal show.</summary>
public sealed class GShowAnimData
{
    public string? id;
    public List<string> anims = [];
    public Number duration;
    public GoalTrackType type;
}

/// <summary>What makes a goal special.</summary>
public enum TriggerType
{
    None,
    FirstGoal,
    Leading,
    ReLeading,
    DoubleDouble,
    ContinueGoal,
    FollowingDunk,
    AlleyoopDunk,
    AfterRebound,
    FollowingLayup,
}

/// <summary>A row of TriggerCondition: from when on a goal is special in one way.</summary>
public sealed class TriggerCondition
{
    public uint value;
    public bool isOpen;
}

/// <summary>The celebrations after goals and what triggers them.</summary>
public sealed class GoalShowConfig : ConfigBase
{
    readonly OrderedDictionary<uint, GoalShowData> goalShowDatas = [];
    public readonly Dictionary<uint, GoalShowExCard> goalShowExCards = [];
    readonly List<GShowAnimData> gShowAnimDatas = [];
    readonly Dictionary<TriggerType, TriggerCondition> triggerDatas = [];

    public GoalShowConfig()
    {
        const TableOptions lines = TableOptions.LineFeeds | TableOptions.MayBeEmpty;
        RegisterTable("GoalShowAttr", row => goalShowDatas.TryAdd(row.UInt("show_id"), new()
        {
            show_name = row.Text("show_name", null),
            time_limit = row.UInt("time_limit"),
            league_type = row.Text("league_type", null),
            position = row.Text("position", null),
            belong_role = row.Strict.UInt("belong_role"),
            action = row.Text("action", null),
            video = row.Text("video", null),
        }), lines);
        RegisterTable("GoalShowExperienceCard", row => goalShowExCards.TryAdd(row.UInt("show_card_id"), new()
        {
            name = row.Text("show_card_name", null),
            show_id = row.UInt("show_id"),
        }), lines);
        RegisterTable("GoalShowAnim", row => gShowAnimDatas.Add(new()
        {
            id = row.Text("goalShowId", null),
            anims = [.. row.List("Anim", '&')],
            duration = row.Strict.Number("duration"),
            type = (GoalTrackType)row.Strict.Int("type"),
        }), lines);
        RegisterTable("TriggerCondition", row => triggerDatas.TryAdd((TriggerType)row.Strict.Int("id"), new()
        {
            value = row.Strict.UInt("value"),
            isOpen = row.Strict.Int("isOpen") == 1,
        }), lines);
    }

    public IReadOnlyDictionary<uint, GoalShowData> GoalShowDatas => goalShowDatas;

    public GShowAnimData? GetAnimDataByID(uint id)
    {
        if (Find(id) is not { } show)
            return null;
        foreach (var clips in gShowAnimDatas)
        {
            if (clips.id == show.action)
                return clips;
        }
        Debug.LogErrorFormat("没有对应的进球秀动画id:{0}", show.action);
        return null;
    }

    /// <summary>The leagues in which a show may be played. Fails when the table names one that is no number.</summary>
    public List<LeagueType>? GetLeagueTypeList(uint id) =>
        Find(id) is { } show ? [.. (show.league_type ?? "").Split('&').Select(league => (LeagueType)StrictCell.Int(league))] : null;

    public IReadOnlyDictionary<TriggerType, TriggerCondition> GetTriggerCondition() => triggerDatas;

    GoalShowData? Find(uint id)
    {
        if (goalShowDatas.TryGetValue(id, out var show))
            return show;
        Debug.LogErrorFormat("没有对应的进球秀配置id:{0}", id);
        return null;
    }
}
