using Task = Courtlark.Client.PractiseStepBehaviourType;

namespace Courtlark.Client.Tests;

/// <summary>Small step tables on the guided course's court: the player is 0, his team-mate 1, his opponent 2.</summary>
public sealed class StepMachineTests : CourseTest
{
    /// <summary>Step 1 begins the match and pairs the players; the others are numbered on from 2. Each fails after ten seconds.</summary>
    void Begin(params PractiseStep[] steps)
    {
        EnterHall();
        var table = GameSystem.Instance.PractiseStepConfig.steps;
        var first = table[1];
        first.startObjective = (1, "Begin");
        table.Clear();
        table.Add(1, first);
        foreach (var step in steps)
        {
            step.ID = (uint)table.Count + 1;
            if (step.next == 0 && step != steps[^1])
                step.next = step.ID + 1;
            (step.failCondition ??= []).Add((PractiseStepCondition.Wait, [10f]));
            table.Add(step.ID, step);
        }
        BeginCourse(GUIDED_COURSE);
    }

    static PractiseStep Until(string condition, Action<PractiseStep>? stage = null, params (int Player, Task Task)[] tasks)
    {
        var step = new PractiseStep { name = condition, canPick = [0, 1, 2], behaviour = [] };
        PractiseStepConfig.ParseCondition(condition, out step.endCondition);
        foreach (var (player, task) in tasks)
            step.behaviour[player] = new() { type = task, parameters = ["77"] };
        stage?.Invoke(step);
        return step;
    }

    static Action<PractiseStep> Stage(int ballOwner, params (int Player, int X, int Z)[] places) => step =>
    {
        step.ballOwner = ballOwner;
        step.position = new(places.Select(place => KeyValuePair.Create(place.Player, new IM.Vector3((Number)place.X, Number.zero, (Number)place.Z))));
        step.orientation = new(places.Where(place => place.Player >= 0).Select(place => KeyValuePair.Create(place.Player, "SpotHoop")));
    };

    static void Miss(PractiseStep step) => (step.cantGoal, step.shootSolution) = (true, (22, 3));

    void AssertAllEnd()
    {
        var course = Course;
        PlayUntil(() => course.curStep is { next: 0 } || Client.mCurMatch == null);
        AssertNoErrors();
    }

    [Fact]
    public void Computer_players_do_every_task_and_the_conditions_notice()
    {
        Begin(
            Until("Undefended:0", Stage(0, (0, 0, 5), (1, 3, 6), (2, 5, 10))),
            Until("Defended:0", step => step.position = new() { [2] = new(Number.zero, Number.zero, new(6, 200)) }),
            Until("InDist:2,true,0,1.4,false", null, (2, Task.Defense)),
            Until("EnterState:1,eRequireBall", null, (1, Task.RequireBall)),
            Until("CatchBall:1", null, (0, Task.Pass), (1, Task.Face2Mate)),
            Until("Wait:0.3", Stage(1, (0, 0, 3), (2, 1, 9)), (2, Task.Run2WayPoint)),
            Until("ArriveAtPoint:2", null, (2, Task.Run2WayPoint)),
            Until("InDist:2,false,SpotWing,0.1,true"),
            Until("EnterRow:1,0,1", Stage(1, (2, 5, 10)), (1, Task.Run2Basket)),
            Until("EnterState:1,eLayup", null, (1, Task.Layup)),
            Until("ShootBall:1"),
            Until("OnGround:1"),
            Until("HitGround", step => step.canPick = null),
            Until("EnterState:1,eDunk", Stage(1, (1, 0, 11)), (1, Task.Dunk)),
            Until("HitGround", step => step.canPick = null),
            Until("Wait:1", Stage(0, (1, 5, 12))),
            Until("GrabBall:2", Stage(-1, (0, -5, 5), (-1, 2, 9)), (2, Task.PickRun2Target)),
            Until("InDist:2,true,0,2.2,true", null, (2, Task.PickRun2Target)),
            Until("BlockInArea:2,false", Stage(0, (0, -3, 8), (2, 4, 8))),
            Until("BlockInArea:2,true", Stage(0, (2, -2, 9))),
            Until("EnterState:0,eShoot", Miss, (0, Task.Shoot)),
            Until("BlockTooLate:2,false", Miss, (0, Task.Shoot), (2, Task.Block)),
            Until("ReboundInArea:1,true", Stage(-2, (1, 0, 11)) + Miss, (0, Task.Shoot)),
            Until("ReboundTooLate:1,false", null, (1, Task.Rebound)),
            Until("Rebound:1,false"),
            Until("None"));
        _ = new SceneObject("77") { Position = new(-3.7f, 0, 8.9f) };

        AssertAllEnd();
    }

    [Fact]
    public void Whoever_shall_get_a_rebound_reaches_it()
    {
        Begin(
            Until("EnterState:2,eShoot", Stage(2, (0, 4, 9), (2, 0, 9)) + Miss, (2, Task.Shoot), (0, Task.PlayerControl)),
            Until("Rebound:0,true", step => step.action = [Command.Rebound], (0, Task.PlayerControl)),
            Until("None"));
        PlayUntil(() => StepId == 4, () => Match.mCurScene.mBall is { m_ballState: BallState.eRebound } ball && ball.curVel.y < IM.Number.zero ? [Key.J] : []);
        AssertNoErrors();
    }

    [Fact]
    public void A_blockers_hand_is_on_the_ball_however_high_it_is_and_his_shadow_on_the_floor()
    {
        static void Succeed(PractiseStep step) => step.mustBlock = (true, null);
        Begin(Until("BlockTiming", Stage(2, (0, 0, 12), (2, 0, 10)) + Succeed, (2, Task.Layup)), Until("None", Succeed, (0, Task.Block)));
        var isBlocked = false;
        Match.mCurScene.mBall!.onBlock += _ => isBlocked = true;
        PlayUntil(() => isBlocked);
        var (view, body) = (Client.mCurMatchView!, Client.mCurMatchView!.GetPlayerView(0)!.model!);
        Assert.InRange(Vector3.Distance(body.palms[0]!.Position, view.ballView!.gameObject!.Position), 0, 0.2f);
        Assert.InRange(body.root!.Need("shadow(Clone)").Position.Y, 0, 0.05f);
    }

    [Fact]
    public void What_a_step_puts_on_the_screen_goes_with_it_and_clicks_end_it()
    {
        Begin(
            Until("None", step => step.trackplayRes = "lineup"),
            Until("ClickScreenEffect", step =>
            {
                (step.screenEffect, step.cameraTarget, step.timeScale) = ("MatchGuideLeave", "basketStand", 0);
                step.visible = new() { [-1] = false, [2] = false };
            }),
            Until("None", step => step.visible = new() { [2] = true }));
        var view = Client.mCurMatchView!;

        PlayUntil(() => StepId == 3);
        Assert.Equal((false, false), (view.GetPlayerView(2)!.gameObject!.Active, view.sceneView!.GetBallView(0)!.gameObject!.Active));
        Assert.Equal("basketStand", view.m_cam!.m_trLook!.Tag);
        var effect = UIManager.Instance!.m_uiRootBasePanel!.Children.Last(child => child.Name == "MatchGuideLeave(Clone)");
        Game.AutoSignIn.Press(effect.Need("Button"));

        AssertAllEnd();
        Assert.True(effect == null && view.GetPlayerView(2)!.gameObject!.Active);
    }

    [Fact]
    public void One_press_of_the_space_bar_turns_the_page_or_shoots_but_never_both()
    {
        static void MayShoot(PractiseStep step) => (step.action, step.voiceover) = ([Command.Shoot], "Look.");
        Begin(
            Until("ClickScreen", MayShoot, (0, Task.PlayerControl)),
            Until("EnterState:0,eShoot", MayShoot, (0, Task.PlayerControl)),
            Until("ClickScreen", MayShoot, (0, Task.PlayerControl)),
            Until("None"));
        PlayUntil(() => StepId == 2);
        Step(5);
        List<PlayerState.State> states = [];
        Own.m_StateMachine.onStateChanged += (_, state) => states.Add(state.m_eState);

        var end = Clock.RealNow + 1;
        PlayUntil(() => Clock.RealNow > end, () => [Key.Space]);
        Step(20);
        Assert.Equal(3u, StepId);
        Assert.Empty(states);

        end = Clock.RealNow + 1;
        PlayUntil(() => Clock.RealNow > end, () => [Key.Space]);
        Step(20);
        Assert.Contains(PlayerState.State.eShoot, states);
        Assert.Equal(4u, StepId);
    }

    [Fact]
    public void A_tip_names_the_key_or_the_gamepad_button_that_the_player_used_last()
    {
        Begin(Until("None", step => step.voiceover = "{Shoot} {Pass}"));
        PlayUntil(() => StepId == 2);
        var tip = Scenes.Find("GuideTip_3(Clone)")!.Need<GuideTip>();
        Assert.Equal("[FFD25A][key]J[/key][-] [FFD25A][key]K[/key][-]", tip.tip);

        PressAndWait(Key.Pad2);

        Assert.Equal("[FFD25A][key]A[/key][-] [FFD25A][key]B[/key][-]", tip.tip);
        Assert.Equal("A", Controller.Object.Need<Label>("Buttons/Btn1/Button/Key").Text);
    }

    [Fact]
    public void The_objective_of_the_step_that_begins_the_game_is_marked_as_the_current_one()
    {
        Begin(Until("None"));
        PlayUntil(() => StepId == 2);
        Assert.InRange(Scenes.Find("MatchGuideObjectivePane(Clone)")!.GetBelow<Label>(inactive: true)!.Color.B, 0, 0.1f);
    }

    [Fact]
    public void A_tip_that_was_hidden_early_leaves_the_next_one_its_time()
    {
        EnterHall();
        var tip = GuideTip.Create("GuideTip_3");
        tip.Show();
        tip.AutoHide(1);
        Step(10);
        tip.Hide();
        tip.Show();
        Step(80);
        Assert.True(tip.Object.Active);
    }

    [Fact]
    public void A_second_line_of_dialog_cancels_the_timer_of_the_first()
    {
        EnterHall();
        var advanced = 0;
        var plot = UIPlayPlot.Create(() => advanced++);
        plot.Object.Parent!.AllBelow<FocusFrame>().ForEach(frame => frame.Enabled = false);

        plot.Show(UIPlayPlot.LEFT, 1001, "First", 1);
        Step(40);
        plot.Show(UIPlayPlot.RIGHT, 10004, "%self%, %self%", 1);
        Step(40);
        Assert.Equal(0, advanced);
        Step(20);

        var (side, name) = (plot.Object.Need("DialogShowRight"), MainPlayer.Instance.Name);
        Assert.Equal((1, $"{name}, {name}", "icon_bust_obi"), (advanced, side.Need<Label>("Dialog").Text, side.Need<Sprite>("Icon/Sprite").Image));
    }

    [Fact]
    public void The_two_point_zone_holds_a_player_inside_the_arc_and_the_corners()
    {
        Begin(Until("None"));
        var (zone, ground) = (new Constrain2PT(Match), Match.mCurScene.mGround);
        foreach (var (x, z, heldX, heldZ) in (ReadOnlySpan<(int, int, float, float)>)[(0, 2, 0, 6.05f), (-7, 13, -6.3f, 13), (2, 9, 2, 9)])
        {
            var place = new IM.Vector3((Number)x, Number.zero, (Number)z);
            zone.Constraint(ref place);
            Assert.InRange(Vector3.Distance(IM.Utils.Convert(place), new(heldX, 0, heldZ)), 0, 0.01f);
            Assert.True(ground.In3PointRange(place.xz));
        }
    }

    [Theory]
    [InlineData("Wait:0", 1, 0, "leads back to step 1")]
    [InlineData("Wait:0", 55, 0, "55")]
    [InlineData("None", 0, 66, "66")]
    [InlineData("None", 0, 0, "has no fail_next")]
    public void A_table_that_leads_nowhere_gives_one_error_and_the_hall(string end, uint next, uint failNext, string error)
    {
        Begin(Until(end, step => (step.next, step.failNext) = (next, failNext)));

        PlayUntil(() => Client.mCurMatch == null);
        StepUntil(() => Scenes.Active == GlobalConst.SCENE_HALL);

        Assert.Contains(error, Assert.Single(Errors));
        AssertRestored();
    }

    [Fact]
    public void A_missing_object_or_player_is_logged_once_and_the_step_goes_on()
    {
        Begin(Until("InDist:0,false,Nowhere,1,true\nOnGround:9\nWait:1"), Until("None"));

        PlayUntil(() => StepId == 3);

        Assert.Equal(["Error: PractiseStep, Can't find player, index: 9 step: 2", "Error: PractiseStep, Can't find scene obj, name or tag: Nowhere step:2"], Errors);
    }
}
