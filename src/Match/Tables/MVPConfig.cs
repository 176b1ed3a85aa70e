namespace Courtlark.Match;

/// <summary>A row of MVP: what each statistic of a player counts at one position.</summary>
public sealed class MVPData
{
    public uint positionId;
    public Number twoScore;
    public Number threeScore;
    public Number rebound;
    public Number assist;
    public Number steal;
    public Number block;
    public Number interception;
    public Number bodyThrowCatch;
    public Number overStickyBall;
    public Number looseBall;
    public Number breakDownLooseBall;
    public Number beingBlockShot;
    public Number illegalOffense14s;
    public Number forcedShoot;
    public Number continuousCallBall;
    public Number keyShot;
    public Number defenseFinalHit;
    public Number missingPersons;
    public Number kill_goal;
    public Number pick;
    public Number openPassTimes;
    public Number highDisturb;
    public Number openShot;
    public Number buzzerBeater;
    public Number crossKnockDown;
    public Number defenseCrossTimes;
    public Number reboundChipOut;
    public Number boxOutRebound;
    public Number postUpSpin;
    public Number talentShoot;
}

/// <summary>A row of MVPGrade: the grade that a score earns.</summary>
public sealed class MVPGradData
{
    public string? level;
    public uint minScore;
    public uint maxScore;
    public string showFontSprite = "";
    public string? prossSprite;
}

/// <summary>How a player's statistics become his MVP score, and the score a grade.</summary>
public sealed class MVPConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, MVPData> MVPDic = [];
    public readonly OrderedDictionary<string, MVPGradData> MVPGradeDic = [];

    public MVPConfig()
    {
        RegisterTable("MVP", row => MVPDic[row.UInt("position")] = new()
        {
            positionId = row.UInt("position"),
            twoScore = row.Number("two_score"),
            threeScore = row.Number("three_score"),
            rebound = row.Number("rebound"),
            assist = row.Number("assist"),
            steal = row.Number("steal"),
            block = row.Number("block"),
            interception = row.Number("interception"),
            bodyThrowCatch = row.Number("body_throw_catch"),
            overStickyBall = row.Number("over_sticky_ball"),
            looseBall = row.Number("loose_ball"),
            breakDownLooseBall = row.Number("break_down_loose_ball"),
            beingBlockShot = row.Number("being_block_shot"),
            illegalOffense14s = row.Number("illegal_offense_14s"),
            forcedShoot = row.Number("forced_shoot"),
            continuousCallBall = row.Number("continuous_call_ball"),
            keyShot = row.Number("key_shot"),
            defenseFinalHit = row.Number("defense_final_hit"),
            missingPersons = row.Number("missing_persons"),
            kill_goal = row.Number("kill_goal"),
            pick = row.Number("pick_and_role_times"),
            openPassTimes = row.Number("open_pass_times"),
            highDisturb = row.Number("high_disturb"),
            openShot = row.Number("open_shot_times"),
            buzzerBeater = row.Number("buzzer_beater"),
            crossKnockDown = row.Number("cross_knock_down"),
            defenseCrossTimes = row.Number("defense_cross_times"),
            reboundChipOut = row.Number("rebound_chip_out"),
            boxOutRebound = row.Number("box_out_rebound"),
            postUpSpin = row.Number("post_up_spin"),
            talentShoot = row.Number("talent_shooting"),
        }, TableOptions.MayBeEmpty);
        RegisterTable("MVPGrade", row =>
        {
            if (row.Has("level"))
                MVPGradeDic[row.Text("level")] = new()
                {
                    level = row.TextOrNull("level"),
                    minScore = row.UInt("min_score"),
                    maxScore = row.UInt("max_score"),
                    showFontSprite = row.Text("show_sprite"),
                    prossSprite = row.TextOrNull("pross_sprite"),
                };
        }, TableOptions.MayBeEmpty);
    }

    public MVPData? GetMVPConfigByID(uint position_id)
    {
        CheckState();
        return MVPDic.Find(position_id);
    }

    public OrderedDictionary<string, MVPGradData> GetMVPGradeConfig()
    {
        CheckState();
        return MVPGradeDic;
    }
}
