namespace Courtlark.Match;

/// <summary>What decides the blocks of a match, read once: its contests, and how fast and how far the ball is knocked away.</summary>
sealed class BlockSettings
{
    /// <summary>Horizontal and vertical speed of a ball that is knocked away.</summary>
    public readonly Number horiMin, horiMax, vertMin, vertMax;

    /// <summary>Horizontal and vertical speed of one that is knocked away and keeps rising.</summary>
    public readonly Number risingHoriMin, risingHoriMax, risingVertMin, risingVertMax;

    /// <summary>What a block loses for each second off the best moment.</summary>
    public readonly Number perfectBlockShifting;

    /// <summary>How long a blocker roars, in frames of his clip.</summary>
    public readonly int growlBlockRaito;

    public readonly Number baseGrabDist;
    public readonly PrecNumber grabDistFixedRatio, grabProbFixedRatio;

    readonly Dictionary<string, HedgingHelper> contests = ((string[])
    [
        "BlockShootNear", "BlockShootMiddle", "BlockShootFar", "BlockShootSpec", "BlockLayupNear", "BlockLayupMiddle", "BlockLayupSpec",
        "BlockDunkNear", "BlockDunkMiddle", "BlockDunkSpec", "TossPass", "PassivePullRod",
    ]).ToDictionary(name => name, name => new HedgingHelper(name));

    public BlockSettings()
    {
        var common = ConfigManager.Instance.GetConfig<CommonConfig>();
        horiMin = common.GetNumber("gBlockHoriMin");
        horiMax = common.GetNumber("gBlockHoriMax");
        vertMin = common.GetNumber("gBlockVertMin");
        vertMax = common.GetNumber("gBlockVertMax");
        risingHoriMin = common.GetNumber("gBlockRisingHoriMin");
        risingHoriMax = common.GetNumber("gBlockRisingHoriMax");
        risingVertMin = common.GetNumber("gBlockRisingVertMin");
        risingVertMax = common.GetNumber("gBlockRisingVertMax");
        perfectBlockShifting = common.GetNumber("gPerfectBlockShifting");
        growlBlockRaito = (int)common.GetUInt("gGrowlBlockRaito");
        baseGrabDist = common.GetNumber("gBlockGrabBaseDist");

        var hedging = ConfigManager.Instance.GetConfig<HedgingConfig>();
        grabDistFixedRatio = hedging.GetAttrFixedRatio("BlockGrabDistFixed");
        grabProbFixedRatio = hedging.GetAttrFixedRatio("BlockGrabProbFixed");
    }

    public HedgingHelper Contest(string name) => contests[name];
}
