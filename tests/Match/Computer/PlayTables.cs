namespace Courtlark.Match.Tests;

/// <summary>The game's own tables and clips. What the game doesn't have yet is the small set of the other tests, with some more rows.</summary>
public sealed class PlayTables : OwnTables
{
    protected override string? Text(string filename)
    {
        var own = PathOf(filename + ".txt");
        if (File.Exists(own))
            return File.ReadAllText(own);
        return filename switch
        {
            "Common" => MatchTables.Text(filename) + Common,
            "Hedging" => MatchTables.Text(filename)!.Replace("<ratio>", Contests + "<ratio>" + Rates).Replace("<AttrFixedRatio>", "<AttrFixedRatio>" + Reaches),
            "PositionAction" => PositionAction,
            "StealStateRatio" => Rows("state|ratio\n8|1\n9|1\n10|0.8\n13|0.6\n44|0.8"),
            "AI" => Computers,
            "4PointPos" => MatchTables.Text(filename)!.Replace("6:9", "6:2"),
            _ => MatchTables.Text(filename),
        };
    }

    static string Common => Rows("""

        g3V3passrand1|0.5
        g3V3passrand2|0.3
        gBackBodyBoxoutAction|pickandroll
        gBackBodyBoxoutConsume|10
        gBackBodyBoxoutCD|5
        gJumpPickAndRollAction|pickandroll
        gStrongerSanctionsAction|reboundF
        gReboundHeightFactor|1
        gAddAlleyoopBuff|1:2*500
        gOpenAddDisturb|0
        gEnterHoldLuck|0
        gBlockHoriMin|2
        gBlockHoriMax|5
        gBlockVertMin|1
        gBlockVertMax|3
        gBlockRisingHoriMin|2
        gBlockRisingHoriMax|5
        gBlockRisingVertMin|2
        gBlockRisingVertMax|4
        gPerfectBlockShifting|0.1
        gGrowlBlockRaito|20
        gFakeShootRate|0.2
        gBadShootProperty|1009
        """);

    static string Computers => Rows("""
        AIID|delay|time|ball_height|angle_attacker|dist_AOD|dist_front|dist_ball|dist_block|time_block|favorite_area|angle_defender|rate_def_cross
        0|200|0.5|0.1|0.1|0.1|0.1|0.1|0.1|0.1|0.5|0.1|0.2
        1|400|0.5|0.2|0.2|0.2|0.2|0.2|0.2|0.2|0.8|0.2|0.3
        2|150|0.2|0|0|0|0|0|0|0|0.5|0|0.1
        """);

    static string PositionAction => Rows("""
        position|original_action|special_action
        1|none|none
        2|none|none
        3|none|none
        4|none|none
        5|none|none
        """);

    static string Contests => """<RushFactor factor="0.5"/><ReboundHeightFactor factor="0.001"/><ReboundDistFactor factor="0.002"/>""" + string.Concat(
        from name in new[] { "DunkMiddle", "LayupMiddle", "CrossOverToCollide", "Collide", "PickAndRoll", "BackToBack", "RushHit", "BoxoutTurnRound" } select $"""<{name} resultMin="0.1" resultDefault="0.5" resultMax="0.9"/>""");

    static string Rates => string.Concat(from name in new[] { "DunkMiddle", "LayupMiddle" } select $"""<{name} multiply="0,001" add="0,4"/>""");

    static string Reaches => string.Concat(
        from name in new[] { "AttackRebound", "DefendRebound", "BlockGrabDist", "BlockGrabProb", "Interception", "PickAndRoll", "ThrowCatch" }
        select $"""<{name}Fixed ratio="0,001"/>""");

    static string Rows(string text) => text.Replace('|', '\t').ReplaceLineEndings("\r\n");

    public override (byte[]? Bytes, string? MD5) LoadBytes(string filename) => (File.ReadAllBytes(PathOf(filename + ".bytes")), "");

    static string PathOf(string filename) => Path.Combine(AppContext.BaseDirectory, "content", "Config", filename);
}
