namespace Courtlark.Match.Tests;

public static partial class MatchTables
{
    static Dictionary<string, string> Files() => new()
    {
        ["Common"] = """
        description|value
        gDefenseAIWait|0.5
        gLongTimeWithBall|1:8:1&2:8:1&3:8:1&4:8:1&5:8:1
        gMVPBaseValue|50
        gCanShowMVPMatchType|1
        gCanShowMVPLeagueType|1
        gFastGetUpRate|0.3
        gStart_Sprint|10
        gSprint|20
        gBlockGrabBaseDist|2
        gUnFollowingLayupAction|unrebound
        gStrongerSanctionsAction|unrebound
        gDunkHitStand|F:dunkHitF&B:dunkHitB
        gDunkHitAir|F:dunkHitAirF&B:dunkHitAirB
        gReboundFallDown|F:reboundFallF&B:reboundFallB&L:reboundFallL&R:reboundFallR
        gDefenseCrossStealEarly|L:stealEarlyL&R:stealEarlyR
        gTolbrandAnim|L:screenL&R:screenR
        gTalentSpasticityBuquAction|resistL&resistR
        MissCatchProb|0
        gAllHedgingID|100
        gBlockRateAdjust_KeyMatched|1
        gCareerThoryOpenLevel|1
        AlleyoopRadius|3
        BuffDuration|2.5
        """,
        ["SkillAction"] = Skills.Actions,
        ["SkillAttr"] = Skills.Attributes,
        ["SkillLevel"] = Skills.Levels,
        ["PhRegain"] = """
        stage|value_1|value_2|Regain
        1|0|0.5|8
        2|0.5|1.1|4
        """,
        ["ArticleShootStrength"] = """
        position|green_range|green_rate|yellow_range|yellow_rate|red_rate|red_tip|yellow_tip|green_tip|anchor
        1|0.05|0.125|0.15|0|-0.125|red|yellow|green|0.8
        """,
        ["GameMode"] = """
        id|level|Match_Type|League_Type|time|scene|additional_info|npc_PG|unmapped_npc1|unmapped_npc2|unmapped_npc3|extra_level_info
        1|2|1|2|60|1||10004|10001|10002&10004|
        2|1|4|2|60|1|0.5&10&20|10004||||1&30&60&90
        3|1|3|6|60|1||||||
        7|1|1|3|60|99||||||
        11|1|7|6|60|1||||||
        12|2|7|6|60|1||||||
        13|3|7|6|60|1||||||
        """,
        ["ComboBonus"] = """
        type|combo|bonus_ratio
        3|2|0.5
        4|2|0.25
        """,
        ["MassBallRefresh"] = """
        interval|special_num|normal_num
        0|1|4
        5|1|2
        5|1|2
        """,
        ["TriggerCondition"] = """
        id|value|isOpen
        1|0|0
        2|3|1
        3|0|0
        4|0|0
        5|9|0
        6|0|0
        7|0|1
        8|0|0
        9|0|0
        """,
        ["GoalShowAttr"] = """
        show_id|show_name|time_limit|league_type|position|belong_role|action|video
        1|Bow|0|1&3&4|0|0|bow|
        """,
        ["GoalShowAnim"] = """
        goalShowId|Anim|duration|type
        bow|bow|2|1
        """,
        ["AI"] = """
        AIID|delay|time|ball_height|angle_attacker|dist_AOD|dist_front|dist_ball|dist_block|time_block|favorite_area|angle_defender|rate_def_cross
        0|200|0|0|0|0|0|0|0|0|0|0|0
        1|400|0|0|0|0|0|0|0|0|0|0|0
        """,
        ["rebound"] = """
        position|height_min|height_max|rebound_height_scale|ball_height_scale
        1|1|3|1|1
        2|1|3|1|1
        3|1|3|1|1
        4|1|3|1|1
        5|1|3|1|1
        """,
        ["Talent"] = Talents(),
        ["AttrName"] = """
        ID|type|symbol|name
        1|1|shoot_near|shoot_near
        2|1|shoot_middle|shoot_middle
        3|1|shoot_far|shoot_far
        4|1|dunk_near|dunk_near
        5|1|dunk_middle|dunk_middle
        6|1|layup_near|layup_near
        7|1|layup_middle|layup_middle
        8|1|pass|pass
        9|1|speed|speed
        10|1|ph|ph
        11|2|anti_disturb|anti_disturb
        12|2|control|control
        13|2|block|block
        14|2|anti_block|anti_block
        15|2|steal|steal
        16|2|disturb|disturb
        17|2|rebound|rebound
        18|2|strength|strength
        19|2|interception|interception
        20|1|rebound_height|rebound_height
        21|1|cross_speed|cross_speed
        22|1|shoot_far_dist|shoot_far_dist
        23|1|bodythrowcatch_distance|bodythrowcatch_distance
        24|1|bodythrowcatch_prob|bodythrowcatch_prob
        25|1|feintdent|feintdent
        26|1|withballdent|withballdent
        27|1|block_grab_dist|block_grab_dist
        28|1|block_grab_prob|block_grab_prob
        """,
        ["RoleBase"] = """
        ID|position|shape|name|gender|somatotype|talent|attrs
        1001|1|1001|PF|1|1|0:0|1:105&2:105&3:105&4:105&5:105&6:105&7:105&8:105&9:105&10:105&11:105&12:105&13:105&14:105&15:105&16:105&17:105&18:105&19:105&20:0&21:0&22:0&23:0&24:0&25:0&26:0&27:0&28:0
        1002|2|1002|SF|1|1|0:0|1:110&2:110&3:110&4:110&5:110&6:110&7:110&8:110&9:110&10:110&11:110&12:110&13:110&14:110&15:110&16:110&17:110&18:110&19:110&20:0&21:0&22:0&23:0&24:0&25:0&26:0&27:0&28:0
        1003|3|1003|C|1|1|0:0|1:115&2:115&3:115&4:115&5:115&6:115&7:115&8:115&9:115&10:115&11:115&12:115&13:115&14:115&15:115&16:115&17:115&18:115&19:115&20:0&21:0&22:0&23:0&24:0&25:0&26:0&27:0&28:0
        1004|4|1004|PG|1|1|0:0|1:120&2:120&3:120&4:120&5:120&6:120&7:120&8:120&9:120&10:120&11:120&12:120&13:120&14:120&15:120&16:120&17:120&18:120&19:120&20:0&21:0&22:0&23:0&24:0&25:0&26:0&27:0&28:0
        1005|5|1005|SG|1|1|0:0|1:125&2:125&3:125&4:125&5:125&6:125&7:125&8:125&9:125&10:125&11:125&12:125&13:125&14:125&15:125&16:125&17:125&18:125&19:125&20:0&21:0&22:0&23:0&24:0&25:0&26:0&27:0&28:0
        """,
        ["RoleShape"] = """
        role_shape_id|height
        1001|185
        1002|175
        1003|185
        1004|175
        1005|175
        """,
        ["NPC"] = """
        NPC_ID|name|roleid|level|position|shape|AIID|shoot_near|shoot_middle|shoot_far|dunk_near|dunk_middle|layup_near|layup_middle|pass|speed|ph|anti_disturb|control|block|anti_block|steal|disturb|rebound|strength|interception|rebound_height|cross_speed|shoot_far_dist|bodythrowcatch_distance|bodythrowcatch_prob|feintdent|withballdent|block_grab_dist|block_grab_prob
        10001|npcPF|1001|1|1|1001|1|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|0|0|0|0|0|0|0|0|0
        10002|npcSF|1002|1|2|1002|1|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|0|0|0|0|0|0|0|0|0
        10003|npcC|1003|1|3|1003|1|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|0|0|0|0|0|0|0|0|0
        10004|npcPG|1004|1|4|1004|1|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|0|0|0|0|0|0|0|0|0
        10005|npcSG|1005|1|5|1005|1|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|90|0|0|0|0|0|0|0|0|0
        """,
        ["MVP"] = """
        position|two_score|block
        1|2|3
        2|2|3
        3|2|3
        4|2|3
        5|2|3
        """,
        ["ExpectedScoreDiff"] = """
        fc_ratio|score_diff
        1|0
        1.5|4
        """,
        ["AttrEnhance"] = """
        level|factor
        0|1
        4|1.5
        """,
        ["Scene"] = """
        <Scenes>
          <Scene id="1"><ResId>court</ResId><AllOpeningShow>
            <OpeningShow><Id>a</Id><Anim>wave</Anim><duration>2</duration></OpeningShow>
            <OpeningShow><Id>b</Id><Anim>bow&amp;wave</Anim><duration>3</duration></OpeningShow>
          </AllOpeningShow></Scene>
          <Scene id="2"><ResId>bare</ResId></Scene>
        </Scenes>
        """,
        ["playground"] = """
        <Ground>
          <HalfSize x="7.5" y="14"/><Pt3Radius x="7.24"/><Pt3BaseLine x="6.7"/><SpecialArea x="1" y="0" z="1"/>
          <Pt2PointRadius x="4"/><FreeThrowLane x="2.4"/><Center x="0" y="0" z="0"/><Basket x="0" y="0" z="12.8"/>
          <CornerPos1 x="-6" y="13"/><CornerPos2 x="6" y="13"/>
        </Ground>
        """,
        ["AnimInfo1"] = ANIM_INFO,
        ["AnimInfo2"] = ANIM_INFO,
        ["StealStateRatio"] = "state|ratio\n8|1\n9|1\n10|1\n44|0.5",
        ["Hedging"] = $"""
        <Hedging factorMin="0.5" factorMax="2"><HedgeLevelFactor/><multHedgeAttrFactor/>
          <DomineeringBucklePara para="0.01"/><UltimateRulePara para="0.01"/><StrongerSanctionsPara para="0.01"/><StealMagicPara para="0.01"/>
          <DomineeringBuckleRate resultMin="0" resultDefault="0.25" resultMax="0.5"/><UltimateRuleRate resultMin="0" resultDefault="0.25" resultMax="0.5"/>
          <StrongerSanctionsRate resultMin="0" resultDefault="0.25" resultMax="0.5"/><StealMagic resultMin="0" resultDefault="0.25" resultMax="0.5"/>
          <BlockDunkMiddle resultMin="0" resultDefault="0.25" resultMax="0.5"/>
          <DunkNear resultMin="0.1" resultMax="0.9" resultDefault="0.5"/>
          <YellowDisturbFactor factor="0.5"/><GreenDisturbFactor factor="0.8"/>
          <ShootNear resultMin="0.1" resultMax="0.9" resultDefault="0.5"/><ShootMiddle resultMin="0.1" resultMax="0.9" resultDefault="0.5"/>
          <ShootFar resultMin="0.1" resultMax="0.9" resultDefault="0.5"/><LayupNear resultMin="0.1" resultMax="0.9" resultDefault="0.5"/>
          <ratio><DunkNear multiply="0,002" add="0,3"/><ShootNear multiply="0,001" add="0,4"/><ShootMiddle multiply="0,001" add="0,3"/>
            <ShootFar multiply="0,001" add="0,2"/><LayupNear multiply="0,001" add="0,4"/></ratio>
          <AttrFixedRatio><BlockFixed ratio="0,015"/></AttrFixedRatio>
          {Contests}
        </Hedging>
        """,
        ["TipOffPos"] = Sides("(-3, 0, 5)", "(3, 0, 5)", "(0, 0, 7)", "(1, 0, 5)", "(-4, 0, 8)", "(4, 0, 8)"),
        ["BeginPos"] = Sides("(0, 0, 8)", "(-4, 0, 9)", "(4, 0, 9)", "(0, 0, 4)", "(-6, 0, 4)", "(6, 0, 4)"),
        ["PartnerPos"] = Sides("(-7, 0, 1)", "(-7, 0, 2)", "(-7, 0, 3)", "(7, 0, 1)", "(7, 0, 2)", "(7, 0, 3)"),
        ["FreeThrowCenter"] = $"<Center>{Inner("(0, 0, 8.2)")}</Center>",
        ["ThreePTCenter"] = $"<Center>{Inner("(0, 0, 5)")}</Center>",
        ["BlockStorm_Pos"] = $"<Places>{Points("(-3, 0, 8)", "(3, 0, 8)", "(0, 0, 7)", "(0, 0, 9)")}</Places>",
        ["GrabPoint_Pos"] = Pair("(-2, 0, 5)", "(2, 0, 5)"),
        ["MassBall_Pos"] = Pair("(-2, 0, 4)", "(2, 0, 4)"),
        ["ReboundStorm_Pos"] = $"""
        <Places><NPC>{Inner("(1, 0, 11)")}</NPC><MainRole>{Inner("(-1, 0, 11)")}</MainRole>
          <ShootNode>{Points("(-3, 0, 8)", "(3, 0, 8)", "(0, 0, 7)", "(0, 0, 6)")}</ShootNode></Places>
        """,
        ["GrabZone_Pos"] = $"""
        <Places><NPC>{Inner("(1, 0, 6)")}</NPC><MainRole>{Inner("(-1, 0, 6)")}</MainRole>
          <BallNode>{Points("(-2, 0, 9)", "(-1, 0, 9)", "(0, 0, 9)", "(1, 0, 9)", "(2, 0, 9)")}</BallNode>
          <ZoneNode>{Points([.. Enumerable.Range(1, 11).Select(zone => $"({zone - 6}, 0, 10)")])}</ZoneNode></Places>
        """,
        ["4PointPos"] = """
        <Point4><TimeNode><ShowPointTime>30</ShowPointTime></TimeNode><RadiusNode><Radius>1</Radius></RadiusNode>
          <MatchTypeNode><MatchType>4:2|6:9</MatchType></MatchTypeNode>
          <PosNode>
            <Pos><Point>(0, 0, 2)</Point><PosType>1</PosType></Pos>
            <Pos><Point>(1, 0, 2)</Point><PosType>1</PosType></Pos>
            <Pos><Point>(5, 0, 4)</Point><PosType>2</PosType></Pos>
          </PosNode></Point4>
        """,
    };

    const string ANIM_INFO = """
        <Anim><RunSpeed><WithoutBall>3</WithoutBall><WithBall>3</WithBall></RunSpeed>
          <RushSpeed><WithoutBall>4</WithoutBall><WithBall>4</WithBall></RushSpeed>
          <DefenseSpeed>2.5</DefenseSpeed><BackToBackRunSpeed>1</BackToBackRunSpeed>
          <TurningSpeed x="10"/><PassBallSpeed x="10"/>
          <AnimAttribute><Pass><Clip name="testTurn"><KeyEvent id="RotateToBasket" x="15"/></Clip></Pass>
            <Shoot><Clip name="Shoot"><KeyEvent id="OnPrepareToShoot" x="9"/><KeyEvent id="OnBeginShoot" x="12"/><KeyEvent id="OnLeaveGround" x="15"/>
              <KeyEvent id="OnShoot" x="20"/><KeyEvent id="blockable" x="18"><Param x="5"/></KeyEvent></Clip></Shoot>
            <Layup_Near><Clip name="Layup"><KeyEvent id="OnLeaveGround" x="9"/><KeyEvent id="OnLayupShot" x="24"/></Clip></Layup_Near></AnimAttribute></Anim>
        """;

    static string Inner(string point) => $"<Point>{point}</Point><Rotation>(0, 0, 0, 1)</Rotation>";

    static string Points(params string[] points) => string.Concat(points.Select(point => $"<Pos>{Inner(point)}</Pos>"));

    static string Pair(string mainRole, string npc) => $"<Places><NPC>{Inner(npc)}</NPC><MainRole>{Inner(mainRole)}</MainRole></Places>";

    /// <summary>Three places for the defence, three for the attack.</summary>
    static string Sides(params string[] points) =>
        $"<Places><DefenseNode>{Points(points[..3])}</DefenseNode><OffenseNode>{Points(points[3..])}</OffenseNode></Places>";
}
