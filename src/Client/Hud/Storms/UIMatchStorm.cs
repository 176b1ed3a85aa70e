namespace Courtlark.Client;

/// <summary>The small display of the storm modes: scores, the clock and the pause button. It refuses whatever these modes never show.</summary>
public abstract class UIMatchStorm : Component, IMatchUI
{
    public MatchView? matchView { set { } }
    public SceneObject displayObject => Object;
    public SceneObject displayNode => Object;
    public TimerBoard? timerBoard { get; private set; }
    public SceneObject? goExit { get; private set; }
    public virtual ScoreBoard_new? leftScoreBoard => null;
    public virtual ScoreBoard_new? rightScoreBoard => null;

    /// <summary>Nobody talks here; a message that comes all the same has no bubble.</summary>
    public UIMatchMessageBlob? m_msgHomeBlobs => null;
    public UIMatchMessageBlob? m_msgAwayBlobs => null;
    public abstract int leftScore { set; }
    public abstract int rightScore { set; }
    public int winScore { set { } }
    public bool enableBack { set => Object.Find("ButtonBack")?.Active = value; }
    public abstract string spritePrefix { set; }
    public virtual int digitCount { set { } }

    protected override void OnCreated()
    {
        timerBoard = Make("Prefab/GUI/TimerBoard", "TimerNode")?.Get<TimerBoard>();
        timerBoard?.backgroundVisible = false;
        goExit = Make("Prefab/GUI/ButtonPause", "ButtonBack/ButtonBack");
    }

    SceneObject? Make(string path, string node) =>
        CommonFunction.InstantiateObject(ResourceLoadManager.Instance.LoadPrefab(path, ResourceTag.etGameMatch), Object.Need(node));

    /// <summary>One picture for a digit, made once.</summary>
    protected static string[] DigitImages(string prefix) => [.. Enumerable.Range(0, 10).Select(digit => $"{prefix}{digit}")];

    protected static NotImplementedException Refused(string what) => new($"The storm modes have no {what}.");

    static void Refuse(bool wanted, string what)
    {
        if (wanted)
            throw Refused(what);
    }

    public void UpdateGameTime(float time) => timerBoard?.UpdateTime(time);
    public void ShowGameCounterUI(bool b) => timerBoard?.SetVisible(b);
    public void ShowMvpAnimate(PlayerView playerView) => throw Refused("best player");
    public void ShowMsg(UIMatch.MSGType msg, bool bShow) => Refuse(bShow, "messages");
    public void Show24CounterUI(bool bShow) => Refuse(bShow, "attack clock");
    public void Update24CountTime(float time, bool AnimStop, bool invali) => throw Refused("attack clock");
    public void ShowScoreGoal(UBasketball ball) => throw Refused("goal effect");
    public void HightlightTime(bool bHighlight, SceneObject? highlightTemplate) => Refuse(bHighlight, "attack clock");
    public void VisibleScoreBoardUI(bool visible) => throw Refused("score boards");
    public void UpdateStatistics(uint score, uint rebound, uint assist, uint block, bool init) { }
    public void UpdateStatisticsAchieveMent(AchieveMent achieve) { }
    public void EnableStatisticsVisible(bool b) { }
    public void UpdateStatisticsGlory(Player player) { }
    public void Destroy() { }
    public void ShowCurrentTalent(uint curTalentID, Player sendRole) { }
    public void UpdateMVPScore(Number curMVPScore, Player sender) { }
    public void ShowPoint4Tips() { }
}
