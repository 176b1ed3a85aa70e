namespace Courtlark.Match;

/// <summary>What each statistic of a player counts at one position.</summary>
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

public sealed class MVPGradData
{
    public string level = "";
    public uint minScore;
    public uint maxScore;
    public string? showFontSprite;
    public string? prossSprite;
}

public sealed class MVPConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, MVPData> MVPDic = [];
    public readonly OrderedDictionary<string, MVPGradData> MVPGradeDic = [];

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
