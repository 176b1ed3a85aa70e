namespace Courtlark.Client.Tests;

/// <summary>The hall, a newcomer's welcome and tour, and popups.</summary>
sealed partial class Clicker
{
    const string GRADE = "UIQualifyingNewerNewReason(Clone)", WELCOME = "NewComerGuide1(Clone)";

    static Dictionary<string, Action<Clicker>> Hall() => new()
    {
        ["hall"] = player => player.Enter(),
        ["hall: lost link"] = player => player.Enter().LoseHost(),
        ["player picker"] = player => player.Open($"{HALL}/Chosen", "RolePicker(Clone)"),
        ["grade"] = player => player.Open($"{HALL}/Grade", GRADE),
        ["grade has been climbed"] = player => player.Reach("grade").See($"{GRADE}/Middle/Middle/ButtonOK"),
        ["welcome"] = player => { player.isNew = true; player.SignIn(); player.Face(WELCOME); },
        ["welcome: skip is asked"] = player => player.Reach("welcome").Open($"{WELCOME}/Skip", QUESTION),
        ["tour"] = player => player.Reach("welcome").BeginTour(),
        ["tour ends"] = player => { player.Reach("tour"); Tap("GuideTip(Clone)/Button"); player.AwaitStep(105); },
        ["gold is given"] = player => player.Give("GoodsAcquirePopup", "SetGoodsData", 2, 150),
        ["character is given"] = player => player.Give("RoleAcquirePopupNew", "SetData", 1005),
        ["notice"] = player => player.Tell(NOTICE, () => CommonFunction.ShowPopupMsg("One")),
        ["notices in a row"] = player => player.Tell(NOTICE, () =>
            CommonFunction.ShowPopupMsg("One", null, _ => CommonFunction.ShowPopupMsg("Two", null, _ => CommonFunction.ShowPopupMsg("Three")))),
        ["question"] = player => player.Tell(QUESTION, () =>
            CommonFunction.ShowPopupMsg("One?", null, _ => CommonFunction.ShowPopupMsg("Yes"), _ => CommonFunction.ShowPopupMsg("No"))),
    };

    /// <summary>Until he is asked whether to go on.</summary>
    void LoseHost()
    {
        StopServices();
        hasLostHost = true;
        Step(900);
        Face(QUESTION);
    }

    void BeginTour()
    {
        RunLua("Platform.Send('CreateStepIn') jumpToUI('UIHall')");
        AwaitHall();
        AwaitStep(101);
    }

    void AwaitStep(uint id) => Until(() => GuideSystem.Instance.curStep?.ID == id && Scenes.First<UILoading>() == null);

    /// <summary>A popup that the client fills by calling its script.</summary>
    void Give(string popup, string fill, params object[] data)
    {
        Enter();
        var script = UIManager.Instance!.CreateUI(popup)!.Need<LuaComponent>().table!;
        ((LuaFunction)script[fill]!).Call([script, .. data]);
        Face($"{popup}(Clone)");
    }

    void Tell(string box, Action tell)
    {
        Enter();
        tell();
        Face(box);
    }
}
