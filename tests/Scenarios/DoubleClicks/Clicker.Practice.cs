namespace Courtlark.Client.Tests;

/// <summary>The practice page, drills and courses.</summary>
sealed partial class Clicker
{
    const string PRACTICE = "UIPractice(Clone)", HINT = "UIPractise(Clone)/Tip", STORY = "UIPlayPlot(Clone)", GUIDE = "UIGuide(Clone)";

    const string DRILL = "Practices.Drills()[5]:start()",
        GUIDED = "Practices.Courses()[1]:start()",
        RULES = "Practices.Courses()[2]:start()",
        SKILL = "Practices.Courses()[3]:start()",
        DUEL = "Practices.Courses()[4]:start()";

    static Dictionary<string, Action<Clicker>> Practice() => new()
    {
        ["practice"] = player => player.Open($"{HALL}/Doors/Practice", PRACTICE),
        ["practice: courses"] = player => player.TurnTo("Courses"),
        ["practice: party games"] = player => player.TurnTo("Career"),
        ["practice: free play"] = player => player.TurnTo("Freeplay"),
        ["drill"] = player => player.Play(DRILL, HINT),
        ["drill: pause"] = player => player.Play(DRILL, HINT).Press(Key.Escape, MENU),
        ["drill is failed"] = player => player.Play(DRILL, HINT).EndDrill(isPassed: false).Face(QUESTION),
        ["drill ends"] = player => player.Play(DRILL, HINT).EndDrill(isPassed: true).Face(NOTICE),
        ["drill is passed"] = player => player.Reach("drill ends").Open($"{NOTICE}/Window/OK", "PractiseResult(Clone)"),
        ["guided course"] = player => player.Play(GUIDED, STORY),
        ["guided course: leaving is asked"] = player => player.Play(GUIDED, STORY).Press(Key.Escape, QUESTION),
        ["rules course"] = player => player.Play(RULES, STORY),
        ["skill course"] = player => player.Play(SKILL, GUIDE),
        ["skill course: praise"] = player => player.Play(SKILL, GUIDE).Dunk(),
        ["duel"] = player => player.Play(DUEL),
    };

    void TurnTo(string tab)
    {
        Reach("practice");
        Tap($"{PRACTICE}/Tabs/{tab}");
        known = "/Tabs/";
    }

    Clicker EndDrill(bool isPassed)
    {
        var drill = (Drill)((GameMatch_Practise)Client.mCurMatch!).practise_behaviour;
        Until(() => drill.HasStarted);
        // The first call ends the tutorial.
        for (var i = 0; i <= drill.practise.num_total; i++)
            drill.FinishObjective(isPassed);
        return this;
    }

    void Dunk()
    {
        Tap($"{GUIDE}/Button");
        Pupil pupil = new();
        StepUntil(() =>
        {
            var isTime = Client.mCurMatchView!.m_uiController!.m_btns[0].btn!.Object.Find("TapEffect(Clone)") != null;
            pupil.Hold([.. Pupil.RunTo(IM.Utils.Convert(Client.mCurMatch!.mCurScene.mBasket.m_vShootTarget)), .. isTime ? (Key[])[Key.J] : []]);
            return Scenes.Find(MENU) != null;
        });
        pupil.Hold();
        Face(MENU);
    }
}
