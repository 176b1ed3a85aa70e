using static Courtlark.Client.GuideStep.CompleteCondition;

namespace Courtlark.Client.Tests;

/// <summary>Small guides of the test's own, against the services.</summary>
public sealed class GuideSystemTests : KeyboardTest
{
    const string DOOR = "UIHall(Clone)/Doors/Account";

    public GuideSystemTests() => EnterHall();

    static GuideSystem Guide => GuideSystem.Instance;

    static GuideStep Tip(GuideStep.CompleteCondition condition, string? button = "Next") =>
        new() { uiName = "UIHall", tipText = "A tip", tipButtonText = button, conditions = [condition] };

    static GuideStep PointAtDoor() => new()
    {
        uiName = "UIHall",
        highlightCtrls = [DOOR],
        highlightButton = DOOR,
        buttonEffects = [.. Enum.GetValues<ControlEffect>()],
        conditions = [ClickHighlightButton],
    };

    void AwaitStep(uint id)
    {
        StepUntil(() => Guide.curStep?.ID == id);
        Step(3);
    }

    void AwaitEnd(uint module) => StepUntil(() => MainPlayer.Instance.IsGuideCompleted(module));

    [Fact]
    public void Every_kind_of_step_is_completed_by_keys_and_the_next_module_follows()
    {
        var skipping = Tip(ClickTipButton);
        skipping.secondButtonText = "Skip";
        GuideTables.Add(7, Tip(ClickAnywhere, null), Tip(ClickTipButton, @"\NEXT"), skipping, Tip(ClickTipButton), Tip(Delay3Seconds, null),
            new() { specialFunc = "ranByGuide = true", conditions = [AfterFunc] }).nextModule = 8;
        GuideTables.Add(8, PointAtDoor(), new() { uiName = "UIAccount", highlightCtrls = ["All"], conditions = [EndWithUI] });
        Guide.ReqBeginGuide("UIHall");

        foreach (var (step, key) in new[] { (701u, Key.Return), (702u, Key.Pad0), (703u, Key.Escape), (705u, Key.Return), (801u, Key.Return), (802u, Key.Escape) })
        {
            AwaitStep(step);
            Press(Key.Down);
            Press(key);
        }
        AwaitEnd(8);
        Assert.Equal([true], LuaScriptMgr.Instance!.DoString("return ranByGuide"));
        Assert.DoesNotContain(Lines, line => line.EndsWith("Run guide step 704"));
        AssertNoErrors();
    }

    [Fact]
    public void A_step_hides_under_a_popup_and_is_offered_again_when_its_screen_has_gone()
    {
        GuideTables.Add(7, PointAtDoor()).restartStep = 701;
        Guide.ReqBeginGuide("UIHall");
        AwaitStep(701);
        CommonFunction.ShowPopupMsg("News");
        Step(15);
        Assert.Equal((true, null), (Guide.guideHiding, Scenes.Find("GuideMaskPanel")));
        Press(Key.Return);
        Step(30);
        Assert.NotNull(Scenes.Find("GuideMaskPanel"));

        LuaScriptMgr.Instance!.CallLuaFunction("jumpToUI", "UIAccount");
        StepUntil(() => Guide.curModule == null);
        Press(Key.Escape);
        AwaitStep(1);
        Press(Key.Return);
        AwaitStep(701);
        Tap(DOOR);
        AwaitEnd(7);
    }

    [Fact]
    public void Locked_modules_wait_skipped_ones_end_unseen_and_declining_the_rules_ends_a_module()
    {
        var (locked, skipped) = (GuideTables.Add(6, Tip(ClickTipButton)), GuideTables.Add(7, Tip(ClickTipButton)));
        (locked.conditionTypes, locked.conditionParams) = ([ConditionType.CaptainLevel], ["2"]);
        (skipped.skipConditions, skipped.skipConditionParams) = ([ConditionType.CaptainLevel], ["1"]);
        GuideTables.Add(8, new() { specialFunc = "ShowLearnRuleDlg" }, Tip(ClickTipButton));
        Guide.ReqBeginGuide("UIHall");
        AwaitStep(801);
        Press(Key.Escape);
        AwaitEnd(8);

        Assert.Equal((false, true), (MainPlayer.Instance.IsGuideCompleted(6), MainPlayer.Instance.IsGuideCompleted(7)));
        Assert.Single(Lines, line => line.Contains("Run guide step"));
    }

    [Fact]
    public void Step_functions_open_their_windows_and_a_module_begun_meanwhile_waits_its_turn()
    {
        var first = GuideTables.Add(7,
            new() { specialFunc = "ShowSkillBox" }, new() { specialFunc = "BeginSkillCastGuide" }, new() { specialFunc = "ShowLearnRuleDlg" },
            new() { specialFunc = "GuideSystem.Instance:ShowLastRoleAcquire()", conditions = [AfterFunc] }, PointAtDoor());
        (first.endStep, first.nextModule) = (701, 8);
        GameSystem.Instance.GuideConfig.steps[705].linkID = "UIHall";
        GuideTables.Add(8, Tip(ClickTipButton));
        Guide.ReqBeginGuide("UIHall");

        AwaitStep(701);
        Tap("GuideTip_5(Clone)/Button2");
        AwaitStep(703);
        StepUntil(() => Lines.Any(line => line.EndsWith("Guide module: 7 is still running. Wait it end.")));
        Step(15);
        Tap("UILearnRuleDlg(Clone)/Window/ButtonOK");
        Await("RoleAcquirePopupNew(Clone)");
        Step(15);
        Press(Key.Return);
        AwaitStep(705);
        Tap(DOOR);
        AwaitStep(801);
        Press(Key.Return);
        AwaitEnd(8);
        AssertNoErrors();
    }

    [Fact]
    public void A_button_ends_its_step_also_when_the_control_around_it_is_missing()
    {
        var step = PointAtDoor();
        step.highlightCtrls = ["UIHall(Clone)/Shop"];
        GuideTables.Add(7, step);
        Guide.ReqBeginGuide("UIHall");
        AwaitStep(701);
        Tap(DOOR);
        AwaitEnd(7);
        Assert.Equal("Error: Highlight control not found: UIHall(Clone)/Shop", Assert.Single(Errors));
    }

    [Theory]
    [InlineData("unknown first step")]
    [InlineData("unknown next step")]
    [InlineData("loop")]
    [InlineData("no completion")]
    [InlineData("missing control")]
    [InlineData("failing chunk")]
    public void A_broken_table_gives_one_line_and_a_free_hall(string fault)
    {
        var step = Tip(ClickTipButton);
        var module = GuideTables.Add(7, step);
        switch (fault)
        {
            case "unknown first step": module.firstStep = 999; break;
            case "unknown next step": step.nextStep = 999; break;
            case "loop": step.nextStep = step.ID; break;
            case "no completion": step.conditions = []; break;
            case "missing control": step.highlightCtrls = ["UIHall(Clone)/Shop"]; break;
            case "failing chunk": step.specialFunc = "ShowShop()"; break;
        }
        Guide.ReqBeginGuide("UIHall");
        StepUntil(() => !Guide.requestingBeingGuide);
        Step(3);
        if (Guide.curStep != null)
            Press(Key.Return);
        Step(10);

        Assert.Single(Errors);
        Assert.Null(Guide.curModule);
        Tap(DOOR);
        Await("UIAccount(Clone)");
    }

    [Fact]
    public void Conditions_read_the_account_and_the_open_screens()
    {
        var (account, validator) = (MainPlayer.Instance, ConditionValidator.Instance);
        account.ChapterList[3] = new() { id = 3, is_silver_awarded = true };
        account.taskInfo!.task_list.Add(new() { id = 5, state = 2 });
        Prefs.Set(account.AccountID + "FIRST_ENTER_BAG", 1);
        RunLua("part(addItem('Prefab/GUI/GoodsAcquirePopup', LuaUIManager.RootBasePanel), nil, 'LuaComponent').table:SetGoodsData(2, 5)");
        (ConditionType Type, string? Met, string? Unmet)[] cases =
        [
            (ConditionType.CaptainLevel, "1", "2"), (ConditionType.CreateStep, "2", "1"), (ConditionType.GuideModuleComplete, "1", "7"),
            (ConditionType.TaskComplete, "5", "6"), (ConditionType.TaskAwardReceived, "6", "5"), (ConditionType.StarAwardReceive, "3,2", "3,1"),
            (ConditionType.SkillEquip, "3202", "3041"), (ConditionType.SkillOwned, "3202", null), (ConditionType.SkillUpgraded, null, "3202"),
            (ConditionType.AcquiringGoods, "2", "1"), (ConditionType.CareerChapterUI, null, "0"), (ConditionType.LotteryFree, "77", null),
            (ConditionType.FashionGuide, "1", "0"), (ConditionType.BagGuide, null, "1"), (ConditionType.SquadRoleHeadEquiped, null, "-1"),
            (ConditionType.TattooUpgrade, null, "1"), (ConditionType.CareerSectionComplete, null, "three"), (ConditionType.BadgeSlotEquiped, null, "1,1"),
        ];
        Assert.All(cases, test => Assert.True((test.Met == null || validator.Validate(test.Type, test.Met)) && (test.Unmet == null || !validator.Validate(test.Type, test.Unmet))));

        List<ConditionType> levels = [ConditionType.CaptainLevel, ConditionType.CaptainLevel];
        Assert.Equal((false, true), (validator.Validate(levels, ["2", "1"], false), validator.Validate(levels, ["2", "1"], true)));
        Assert.Equal((true, false, false), (validator.Validate([], [], false), validator.Validate([], [], true), validator.Validate(levels, ["1"], false)));
    }
}
