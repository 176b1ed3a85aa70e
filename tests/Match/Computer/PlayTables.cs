using System.Text;
using System.Text.RegularExpressions;

namespace Courtlark.Match.Tests;

/// <summary>
/// Tables for whole matches: the roles, skills and talents of the game itself, and for every clip that players play in a
/// match a plain one that has the events it needs.
/// </summary>
public sealed partial class PlayTables : OwnTables
{
    const int FrameRate = 30;

    /// <summary>
    /// Clips by the category in which the match looks up their key frames: the key frames (frame, and how long it lasts),
    /// the events, how high the ball is held and how far the player moves, in decimetres.
    /// </summary>
    static readonly (string Category, string Keys, string Events, int Height, int Way, string Clips)[] clips =
    [
        ("Shoot", "OnPrepareToShoot:6 OnBeginShoot:9 OnLeaveGround:12 OnShoot:18 blockable:14:8",
            "OnPrepareToShoot:6 OnBeginShoot:9:18 OnLeaveGround:12 OnGround:24", 20, 0, "shoot shootQuick shootFade shootFadeL shootFadeR"),
        ("Layup_Near", "OnLeaveGround:9 OnLayupShot:20 blockable:14:8", "OnLeaveGround:9 OnGround:27", 26, 15, "layupL layupR floater"),
        ("Dunk_Near", "OnLeaveGround:9 OnDunk:20 Root2BallOffSet:20 blockable:12:8", "OnLeaveGround:9 OnGround:24", 31, 10, "dunkL dunkR"),
        ("Pass", "OnPass:6", "OnPassBall:6", 14, 0, "passChest passOverhead passBounce"),
        ("CrossOver", "blockable:6:12", "", 8, 12,
            "crossoverLR crossoverRL hesitateL hesitateR spinL spinR stepbackL stepbackR"),
        ("CrossOver", "block:6 OnCatchBall:6", "", 10, 0, "defencseCrossL defencseCrossR defencseCrossStealL defencseCrossStealR"),
        ("Rebound", "OnRebound:9", "OnLeaveGround:6 OnGround:20", 26, 0, "reboundF reboundL reboundB reboundR"),
        ("Block", "OnBlock:9", "OnLeaveGround:6 OnGround:20", 26, 3, "block blockpassL blockpassR"),
        ("Interception", "OnBlock:6", "", 14, 3, "interceptionL interceptionR"),
        ("Catch", "OnCatch:6", "OnCatchBall:6", 13, 0,
            "runcatchball runcatchballL runcatchballR runcatchballBL runcatchballBR diveF passAlleyOopMiss"),
        ("PickBall", "OnPickUp:6", "", 2, 0, "pickup pickuphigh pickuplow pickWithFoot"),
        ("BackToBack", "RotateToAngle:1 HitDown:10", "OnBallGrounded:15", 8, 0,
            "clutchRunL clutchRunR clutchAdvanceL clutchAdvanceR clutchBlockL clutchBlockR clutchFiskelL clutchFiskelR fallFiskel "
            + "backToStandL backToStandR backTurnRunLL backTurnRunLR backTurnRunRL backTurnRunRR"),
        ("AlleyoopPass", "OnPassBall:6", "", 14, 0, "passAlleyOopF passAlleyOopB passAlleyOopL passAlleyOopR"),
        ("AlleyoopDunk", "OnCatchBall:9 OnDunk:18 Root2BallOffSet:9 blockable:10:8", "OnLeaveGround:4 OnGround:24", 31, 8,
            "dunkAlleyOopF dunkAlleyOopB dunkAlleyOopL dunkAlleyOopR"),
        ("FollowingDunk", "OnCatchBall:9 OnDunk:18 Root2BallOffSet:9 blockable:10:8", "OnLeaveGround:4 OnGround:24", 31, 8,
            "putbackDunk putbackDunk2 putbackDunkL putbackDunkL2 putbackDunkR putbackDunkR2"),
        ("FollowingLayup", "OnRebound:9 OnLayupShot:14 Root2BallOffSet:9", "OnLeaveGround:4 OnGround:24", 26, 0,
            "putbackLayup putbackLayupB putbackLayupL putbackLayupR"),
        ("ReboundingBall", "OnRebound:9 Root2BallOffSet:9", "OnLeaveGround:4 OnGround:24", 27, 0, "reboundTipC reboundTip"),
        ("Hold", "OnKnockedRecover:12", "OnKnockedRecover:12", 10, 0, "postStealed"),
        ("", "", "OnSteal:6", 10, 0, "stealL stealR"),
        ("", "", "OnLostBall:6", 10, 0, "stolen"),
        ("", "", "OnKnockedRecover:12", 10, 0, "knockedWithBallL knockedWithBallR knockedWithoutBall"),
        ("", "", "OnHipGrounded:6 OnLostBall:6", 6, 0, "fallLostBall"),
        ("", "", "", 10, 0,
            "runSwitchHandLR runSwitchHandRL disturb blockjiangzhi fall fallingbig fallingBack clutchdao unrebound boxoutStagger "
            + "boxoutStaggerBack boxoutPushL boxoutPushR boxoutPushF boxoutFall boxoutFallBack spasticityL "
            + "spasticityR spasticityGroundL spasticityGroundR requireBallStand jieqiujiangzhi jieqiumiss pickandroll pickandrollL "
            + "pickandrollR bepickandrollB bepickandrollL bepickandrollR unrebtouch boxoutTurnL boxoutTurnR"),
        ("", "", "loop", 10, 0,
            "stand defense standWithBallL standWithBallR standWithBallLR run backward runWithBallL runWithBallR rush rushWithBallL "
            + "rushWithBallR defenseStand defenseForward defenseLeft defenseRight defenseBackward boxoutStand boxoutL boxoutR boxoutB boxoutF"),
    ];

    static readonly Regex OwnFiles = new("^(Skill|Role|NPC|AttrName|Talent|Capacity)");

    protected override string? Text(string filename)
    {
        var own = Path.Combine(AppContext.BaseDirectory, "content", "Config", filename + ".txt");
        if (OwnFiles.IsMatch(filename) && File.Exists(own))
            return File.ReadAllText(own);
        return filename switch
        {
            "AnimInfo1" or "AnimInfo2" => AnimInfo(),
            "Common" => MatchTables.Text(filename) + Common,
            "Hedging" => MatchTables.Text(filename)!.Replace("<ratio>", Contests + "<ratio>" + Rates).Replace("<AttrFixedRatio>", "<AttrFixedRatio>" + Reaches),
            "PositionAction" => PositionAction,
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

    static string PositionAction => Rows("""
        position|original_action|special_action
        1|none|none
        2|none|none
        3|none|none
        4|none|none
        5|none|none
        """);

    static string Contests => """<RushFactor factor="0.5"/><ReboundHeightFactor factor="0.001"/><ReboundDistFactor factor="0.002"/>""" + string.Concat(
        from name in new[] { "DunkMiddle", "LayupMiddle", "CrossOverToCollide", "Collide" } select $"""<{name} resultMin="0.1" resultDefault="0.5" resultMax="0.9"/>""");

    static string Rates => string.Concat(from name in new[] { "DunkMiddle", "LayupMiddle" } select $"""<{name} multiply="0,001" add="0,4"/>""");

    static string Reaches => string.Concat(
        from name in new[] { "AttackRebound", "DefendRebound", "BlockGrabDist", "BlockGrabProb", "Interception", "PickAndRoll", "ThrowCatch" }
        select $"""<{name}Fixed ratio="0,001"/>""");

    static string Rows(string text) => text.Replace('|', '\t').ReplaceLineEndings("\r\n");

    public override (byte[]? Bytes, string? MD5) LoadBytes(string filename)
    {
        if (!filename.StartsWith("AnimationSample"))
            return (null, null);
        var stream = new MemoryStream();
        AnimationSampleFile.Write(stream, [.. from row in clips from name in row.Clips.Split(' ') select (name, MakeClip(row.Events, row.Height, row.Way))]);
        return (stream.ToArray(), "");
    }

    static AnimData MakeClip(string events, int height, int way)
    {
        var loops = events == "loop";
        var clip = TestClips.Make(loops ? AnimationManager.WrapMode.Loop : AnimationManager.WrapMode.Once, 2, time => new(0, 0, time * way / 10));
        // Half a second after its last event a clip is over.
        var length = Cells(events).Select(cells => int.Parse(cells.ElementAtOrDefault(1) ?? "0")).Append(15).Max() / 3 + 5;
        clip.sampleDatas = clip.sampleDatas[..(length + 1)];
        clip.duration = clip.sampleDatas[^1].time;
        foreach (var sample in clip.sampleDatas)
            sample.nodes[(int)SampleNode.Ball].position = sample.nodes[(int)SampleNode.RHand].position = new(0, -new Number(0, 400), (Number)height / 10);
        if (!loops)
            clip.eventDatas = [.. from cells in Cells(events) select new AnimEventData
            {
                funcName = cells[0], time = (Number)int.Parse(cells[1]) / FrameRate, stringParameter = cells.ElementAtOrDefault(2) ?? "",
            }];
        return clip;
    }

    static string AnimInfo()
    {
        var text = new StringBuilder("""
            <Anim><RunSpeed><WithoutBall>4.4</WithoutBall><WithBall>4</WithBall></RunSpeed>
              <RushSpeed><WithoutBall>5.6</WithoutBall><WithBall>5.2</WithBall></RushSpeed>
              <DefenseSpeed>3</DefenseSpeed><BackToBackRunSpeed>1</BackToBackRunSpeed>
              <TurningSpeed x="10"/><PassBallSpeed x="10"/><AnimAttribute>
            """);
        foreach (var category in clips.Where(row => row.Category != "").GroupBy(row => row.Category))
        {
            var entries = from row in category from name in row.Clips.Split(' ') select $"""<Clip name="{name}">{KeyEvents(row.Keys)}</Clip>""";
            text.Append($"<{category.Key}>{string.Concat(entries)}</{category.Key}>");
        }
        return text.Append("</AnimAttribute></Anim>").ToString();
    }

    static string KeyEvents(string keys) => string.Concat(
        from cells in Cells(keys)
        select $"""<KeyEvent id="{cells[0]}" x="{cells[1]}"><Param x="{cells.ElementAtOrDefault(2) ?? "0"}" y="0" z="0"/></KeyEvent>""");

    static IEnumerable<string[]> Cells(string list) => list.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(entry => entry.Split(':'));
}
