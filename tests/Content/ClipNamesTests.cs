using System.Globalization;
using Courtlark.Content.Motion;

namespace Courtlark.Content.Tests;

/// <summary>The match asks for clips, and for moments in them, by name.</summary>
public class ClipNamesTests
{
    /// <summary>Clips by their category, then the moments that all of them need; "-" for clips that are only played.</summary>
    const string Needed = """
        - : : stand defense standWithBallL standWithBallR standWithBallLR run backward runWithBallL runWithBallR rush rushWithBallL
            rushWithBallR defenseStand defenseForward defenseLeft defenseRight defenseBackward boxoutStand boxoutL boxoutR boxoutB boxoutF
            runSwitchHandLR runSwitchHandRL disturb requireBallStand defencserun
            blockjiangzhi blockganrao fall fallingbig fallingBack clutchdao fallFiskel unrebound unrebtouch
            boxoutStagger boxoutStaggerBack boxoutPushL boxoutPushR boxoutPushF boxoutFall boxoutFallBack
            boxoutStagger2 boxoutStaggerBack2 boxoutPushL2 boxoutPushR2
            spasticityL spasticityR spasticityGroundL spasticityGroundR spasticitybuquL spasticitybuquR
            qishenbig qishenkuai qishenkuai2 qishenkuailost pass_hited shootvolleyball
            clutchBlockL clutchBlockR backToStandL backToStandR
            pickandroll pickandrollL pickandrollR bepickandrollB bepickandrollL bepickandrollR
            cutinF cutinL cutinR reboundStomp
        - : OnKnockedRecover : knockedWithBallL knockedWithBallR knockedWithoutBall
        - : OnHipGrounded OnLostBall : fallLostBall
        - : OnLostBall : stolen
        - : OnSteal : stealL stealR
        Shoot : OnPrepareToShoot OnBeginShoot OnLeaveGround OnShoot blockable RotateToBasket OnGround :
            shoot shootQuick shootFade shootFadeL shootFadeR
        Layup_Near : RotateToBasket OnLeaveGround OnLayupShot blockable MoveToStartPos : layupL layupR floater layupdaan1 layupdaan2
        Dunk_Near : RotateToBasket OnDunk blockable : dunkL dunkR
        Pass : OnPass : passBounce passBallLRChest passL passR passOne passjiao passBallLRHead passBounceR
            passBounceRL passback RebtouchPass pass_ruin shootvolleyball2
        CrossOver : blockable : crossoverLR crossoverRL hesitateL hesitateR spinL spinR stepbackL stepbackR stepbackLR stepbackRL
            doublecrossL doublecrossR
        CrossOver : block : defencseCrossL defencseCrossR
        CrossOver : OnCatchBall : defencseCrossStealL defencseCrossStealR
        Rebound : OnRebound OnLeaveGround OnGround : reboundF reboundL reboundB reboundR
        ReboundingBall : OnRebound : reboundTip reboundTipC
        Interception : OnBlock : interceptionL interceptionR
        Block : OnBlock : block blockGrab blockpassL blockpassR
        Catch : OnCatch OnCatchBall : runcatchball runcatchballL runcatchballR runcatchballBL runcatchballBR runJumpCatchBallLHand
            runJumpCatchBallRHand jieqiujiangzhi
        Catch : OnCatch : jieqiumiss passAlleyOopMiss diveF divepassL divepassR
        PickBall : OnPickUp : pickup pickuphigh pickuplow pickWithFoot
        Hold : OnKnockedRecover : postStealed protectball
        FakeAttackAndPass : ReadyForPass : drivefake
        FakeShootAndLayup : ReadyForLayup : pumpfake
        BackToBack : RotateToAngle : clutchRunL clutchRunR clutchAdvanceL clutchAdvanceR
        BackToBack : RotateToAngle HitDown : clutchFiskelL clutchFiskelR
        BackToBack : RotateToAngle OnBallGrounded : backTurnRunLL backTurnRunLR backTurnRunRL backTurnRunRR
        AlleyoopPass : OnPassBall : passAlleyOopF passAlleyOopB passAlleyOopL passAlleyOopR
        AlleyoopDunk : OnCatchBall OnDunk blockable : dunkAlleyOopF dunkAlleyOopB dunkAlleyOopL dunkAlleyOopR
        FollowingDunk : OnCatchBall OnDunk blockable : putbackDunk putbackDunk2 putbackDunkL putbackDunkL2 putbackDunkR putbackDunkR2
        FollowingLayup : OnRebound OnLayupShot : putbackLayup putbackLayupB putbackLayupL putbackLayupR
        BoxoutTurnRound : : boxoutTurnL boxoutTurnR
        """;

    /// <summary>An action ends this long before its clip, to blend into the next one.</summary>
    const float Blend = .3f;

    static readonly ClipSet clips = ClipSet.Read(Path.Combine(AppContext.BaseDirectory, "content", "Motion"));

    [Fact]
    public void Every_clip_is_there_with_its_moments()
    {
        List<string> missing = [];
        var lean = clips.Lean.ToDictionary(clip => clip.Name);
        foreach (var (category, moments, names) in ReadNeeded())
            foreach (var name in names)
            {
                if (!lean.TryGetValue(name, out var clip))
                    missing.Add(name);
                else if (clip.Category != category && category != null)
                    missing.Add($"{name} as {category}");
                else
                    missing.AddRange(moments.Where(moment => !clip.Events.Exists(e => e.Name == moment)).Select(moment => $"{name}: {moment}"));
            }
        Assert.Empty(missing);
    }

    [Fact]
    public void Every_action_of_a_skill_has_its_clips()
    {
        var names = ReadColumn("SkillAction.txt", "action_id").SelectMany(action => action.Split('/', '&')).Select(clip => clip.Split(':')[^1]).Where(clip => clip != "");
        Assert.Empty(names.Except(clips.Lean.Select(clip => clip.Name)));
    }

    [Fact]
    public void Every_goal_show_has_its_clips_and_time_for_them()
    {
        var shows = ReadColumn("GoalShowAnim.txt", "Anim").Zip(ReadColumn("GoalShowAnim.txt", "duration")).ToList();
        Assert.NotEmpty(shows);
        Assert.All(shows, show => Assert.All(show.First.Split('&'), name =>
            Assert.InRange(clips.Lean.Single(clip => clip.Name == name).Length, 0, float.Parse(show.Second, CultureInfo.InvariantCulture) + .1f)));
    }

    [Fact]
    public void Every_joy_of_a_role_has_its_clip_and_the_first_leaves_time_for_the_second()
    {
        var joys = ReadColumn("RoleBase.txt", "goal_pose").Select(joys => joys.Split(':')).ToList();
        Assert.NotEmpty(joys);
        Assert.Empty(joys.SelectMany(joys => joys).Except(clips.Lean.Select(clip => clip.Name)));
        Assert.All(joys, joys => Assert.InRange(clips.Lean.First(clip => clip.Name == joys[0]).Length, 0.8f, 1.5f));
    }

    [Fact]
    public void Every_pose_in_the_hall_has_its_clip()
    {
        var poses = ReadColumn("RoleBase.txt", "display_action").SelectMany(entries => entries.Split(':')).SelectMany(entry => entry.Split('&')[1..]).Distinct().ToList();
        Assert.NotEmpty(poses);
        Assert.Empty(poses.Except(clips.Lean.Select(clip => clip.Name)));
    }

    /// <summary>The basket sounds for all other goals. A put-back has no moment of its own for the dunk.</summary>
    [Fact]
    public void Every_dunk_is_heard()
    {
        const string dunk = "3", putBack = "18", lob = "27";
        var sounds = ReadColumn("SkillAttr.txt", "actiontype").Zip(ReadColumn("SkillAttr.txt", "sound_evt")).ToLookup(skill => skill.First, skill => skill.Second);
        Assert.All(sounds[dunk].Concat(sounds[lob]), sound => Assert.Equal("eDunk:69", sound));
        Assert.All(sounds[putBack], sound => Assert.Equal("eRebound:71", sound));
        Assert.NotEmpty(sounds[putBack]);
    }

    static IEnumerable<string> ReadColumn(string table, string name)
    {
        var rows = File.ReadLines(Path.Combine(AppContext.BaseDirectory, "content", "Config", table)).Select(row => row.Split('\t')).ToList();
        var column = Array.IndexOf(rows[0], name);
        return rows.Skip(1).Where(row => row[0] != "#" && row.Length > column).Select(row => row[column]);
    }

    [Fact]
    public void What_an_action_is_for_happens_before_it_ends()
    {
        string[] after = ["OnStep", "OnGround", "OnKnockedRecover", "OnBallGrounded"];
        Assert.Empty(clips.Lean.Concat(clips.Heavy).Where(clip => !clip.IsLoop).SelectMany(clip => clip.Events
            .Where(e => e.Time < 0 || e.Time > clip.Length - Blend && !after.Contains(e.Name))
            .Select(e => $"{clip.Name}: {e.Name} at {e.Time:0.00} of {clip.Length:0.00}")));
    }

    /// <summary>Otherwise the ball jumps to the old hand when the player runs on.</summary>
    [Fact]
    public void The_match_hears_of_every_dribble_that_changes_hands()
    {
        var dribbles = clips.Lean.Where(clip => clip.Category == "CrossOver" && clip.At(0).Ball != null && clip.At(clip.Length).Ball != null).ToList();
        Assert.NotEmpty(dribbles);
        Assert.Empty(dribbles.Where(clip => ChangesHands(clip) != (clip.Events.Count(e => e.Name == "SwitchHand") % 2 == 1)).Select(clip => clip.Name));

        static bool ChangesHands(Clip clip) => clip.At(0).Ball!.Value.X * clip.At(clip.Length).Ball!.Value.X < 0;
    }

    static IEnumerable<(string? Category, string[] Moments, string[] Names)> ReadNeeded()
    {
        string? category = null;
        string[] moments = [];
        foreach (var line in Needed.Split('\n'))
        {
            var parts = line.Split(':', StringSplitOptions.TrimEntries);
            if (parts.Length == 3)
                (category, moments) = (parts[0] == "-" ? null : parts[0], Words(parts[1]));
            yield return (category, moments, Words(parts[^1]));
        }

        static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
    }
}
