namespace Courtlark.Client;

/// <summary>Steps that open a dialog or start a tutorial match instead of pointing at a control.</summary>
public sealed partial class GuideSystem
{
    internal const uint GUIDED_COURSE = 20001;
    const uint SKILL_COURSE = 20002;

    /// <summary>Progress records.</summary>
    const uint SKILL_COURSE_BEGUN = 1000006, SKILL_COURSE_SKIPPED = 1000007, RULES_ACCEPTED = 200191, RULES_DECLINED = 200192;

    readonly Dictionary<string, Action> methodDic = [];

    /// <summary>The end of the next tutorial match ends the current step.</summary>
    bool toListenPractiseGuide;
    bool skipSkillGuide;

    static Client Client => GameSystem.Instance.mClient!;
    static PractiseBehaviour? Course => (Client.mCurMatch as GameMatch_Practise)?.practise_behaviour;

    void RegisterStepFunctions()
    {
        methodDic[nameof(ShowSkillBox)] = ShowSkillBox;
        methodDic[nameof(BeginSkillCastGuide)] = BeginSkillCastGuide;
        methodDic[nameof(ShowLearnRuleDlg)] = ShowLearnRuleDlg;
        methodDic[nameof(ListenRuleGuide)] = ListenRuleGuide;
    }

    void RunStepFunction(GuideStep step, string function)
    {
        try
        {
            if (methodDic.TryGetValue(function, out var builtIn))
                builtIn();
            else
                LuaScriptMgr.Instance!.DoString(function);
        }
        catch (Exception error)
        {
            Abandon(step, $"special_entry_point failed: {error}");
        }

        // The function may have ended its step itself.
        if (curStep == step && step.conditions.Contains(GuideStep.CompleteCondition.AfterFunc))
            EndStep(step);
    }

    void ListenToCourse()
    {
        switch (Course)
        {
            case PractiseBehaviourGuide guided:
                Find("UIPractise(Clone)/ButtonBack(Clone)")?.Active = false;
                guided.onOver += EndCurStep;
                break;
            case PractiseBehaviourSkillGuide skill:
                skill.onOver += EndCurStep;
                break;
            default:
                return;
        }
        toListenPractiseGuide = false;
    }

    /// <summary>To be called before the guided course is created: the captain plays it.</summary>
    public void BeginPractiseGuide()
    {
        toListenPractiseGuide = true;
        GameSystem.Instance.PractiseConfig.GetConfig(GUIDED_COURSE)?.self_id![0] = MainPlayer.Instance.CaptainID;
    }

    public void ShowSkillBox()
    {
        if (Screens.CreateUI("Prefab/GUI/GuideTip_5") is not { } box)
            return;
        BringToFront(box);
        box.Need("Button2").On.Click = _ =>
        {
            box.Destroy();
            skipSkillGuide = true;
            SendProgress(SKILL_COURSE_SKIPPED);
            EndCurStep();
        };
    }

    public void BeginSkillCastGuide()
    {
        if (skipSkillGuide)
        {
            EndCurStep();
            LuaScriptMgr.Instance?.CallLuaFunction("jumpToUI", "UIHall", null, null);
            return;
        }
        SendProgress(SKILL_COURSE_BEGUN);
        toListenPractiseGuide = true;
        Client.CreatePractiseGame(MatchType.MT_SKILLGUIDE, LeagueType.LT_PRACTISE, SKILL_COURSE, 0);
    }

    public void ShowLearnRuleDlg()
    {
        if (Screens.CreateUI("Prefab/GUI/UILearnRuleDlg") is not { } dialog)
        {
            Log.Error("Prefab UILearnRuleDlg not found.");
            return;
        }
        BringToFront(dialog);
        dialog.Need("Window/ButtonOK").On.Click = _ =>
        {
            SendProgress(RULES_ACCEPTED);
            EndCurStep();
            dialog.Destroy();
        };
        dialog.Need("Window/ButtonCancel").On.Click = _ =>
        {
            SendProgress(RULES_DECLINED);
            EndCurStep();
            readyStep = null;
            if (curModule != null)
                ReqEndGuide(curModule.ID);
            curModule = null;
            dialog.Destroy();
        };
    }

    public void ListenRuleGuide() => EngineFramework.Instance!.Run(AwaitRuleCourse());

    IEnumerator<Wait> AwaitRuleCourse()
    {
        yield return Wait.Until(() => Client.mCurMatch != null);
        if (Course is PractiseBehaviourGuide guided)
            guided.onOver += EndCurStep;
    }

    public void ShowLastRoleAcquire() =>
        BringToFront(RoleAcquirePopup.Show(GameSystem.Instance.CommonConfig.GetUInt("gInitalThirdRoleID"), popup => popup.Destroy()));
}
