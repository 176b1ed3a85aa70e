namespace Courtlark.Match;

/// <summary>A row of AI: how well a computer player plays, that is, how late he reacts and how far he errs.</summary>
public sealed class AI
{
    public uint ID;

    /// <summary>Seconds before it reacts.</summary>
    public Number delay;

    /// <summary>Seconds by which it misjudges the end of a period.</summary>
    public Number devTime;

    public Number devBallHeight;
    public Number devAngleAttacker;
    public Number devDistAOD;
    public Number devDistFront;
    public Number devDistBall;
    public Number devDistBlock;
    public Number devTimeBlock;
    public Number devFavArea;
    public Number devAngleDefender;
    public Number devRateDefCross;
}

/// <summary>The kinds of computer players and the names that they may carry.</summary>
public sealed class AIConfig : ConfigBase
{
    public Dictionary<uint, AI> configs { get; } = [];
    public List<string> names { get; } = [];

    public AIConfig()
    {
        RegisterTable("AI", row =>
        {
            var ai = new AI
            {
                ID = row.UInt("AIID"),
                delay = row.Number("delay") / 1000,
                devTime = row.Number("time"),
                devBallHeight = row.Number("ball_height"),
                devAngleAttacker = row.Number("angle_attacker"),
                devDistAOD = row.Number("dist_AOD"),
                devDistFront = row.Number("dist_front"),
                devDistBall = row.Number("dist_ball"),
                devDistBlock = row.Number("dist_block"),
                devTimeBlock = row.Number("time_block"),
                devFavArea = row.Number("favorite_area"),
                devAngleDefender = row.Number("angle_defender"),
                devRateDefCross = row.Number("rate_def_cross"),
            };
            if (!configs.TryAdd(ai.ID, ai))
                Debug.LogErrorFormat("配置{0}ID重复,ID:{1}", "AI", ai.ID);
        });
        RegisterTable("AIName", row => names.AddRange(from cell in row.Cells where cell.Title == "name" select cell.Text));
    }

    public AI? GetConfig(uint ID)
    {
        CheckState();
        if (configs.TryGetValue(ID, out var config))
            return config;
        Debug.LogErrorFormat("没有找到ID ：{0}对应数据, from 配置文件[]", ID);
        return null;
    }
}
