namespace Courtlark.Client;

/// <summary>The small display of the storm modes: scores and a clock. Nothing else comes up there.</summary>
public abstract class UIMatchStorm : Component, IMatchUI
{
    public MatchView? matchView { set { } }
    public SceneObject displayObject => Object;
    public SceneObject displayNode => Object;
    public TimerBoard? timerBoard { get; protected set; }
    public SceneObject? goExit { get; protected set; }
    public ScoreBoard_new? leftScoreBoard => null;
    public ScoreBoard_new? rightScoreBoard => null;
    public UIMatchMessageBlob? m_msgHomeBlobs => null;
    public UIMatchMessageBlob? m_msgAwayBlobs => null;
    public virtual int leftScore { get; set; }
    public virtual int rightScore { get; set; }
    public int winScore { set { } }
    public bool enableBack { set => Object.Find("ButtonBack")?.Active = value; }
    public string spritePrefix { protected get; set; } = "s_";
    public int digitCount { set { } }

    public void UpdateGameTime(float time) => timerBoard?.UpdateTime(time);
    public void ShowGameCounterUI(bool b) => timerBoard?.SetVisible(b);
    public void ShowMvpAnimate(PlayerView playerView) { }
    public void ShowMsg(UIMatch.MSGType msg, bool bShow) { }
    public void Show24CounterUI(bool bShow) { }
    public void Update24CountTime(float time, bool AnimStop, bool invali) { }
    public void ShowScoreGoal(UBasketball ball) { }
    public void HightlightTime(bool bHighlight, SceneObject? highlightTemplate) { }
    public void VisibleScoreBoardUI(bool visible) { }
    public void UpdateStatistics(uint score, uint rebound, uint assist, uint block, bool init) { }
    public void UpdateStatisticsAchieveMent(AchieveMent achieve) { }
    public void EnableStatisticsVisible(bool b) { }
    public void UpdateStatisticsGlory(Player player) { }
    public void Destroy() { }
    public void ShowCurrentTalent(uint curTalentID, Player sendRole) { }
    public void UpdateMVPScore(Number curMVPScore, Player sender) { }
    public void ShowPoint4Tips() { }
}

public sealed class UIMatchBlockStorm : UIMatchStorm
{
    public int score { get; set; }
    public int maxScore { get; set; }
    public uint starNum { get; set; }
    public override int leftScore { get => score; set => score = value; }
}

public sealed class UIMatchReboundStorm : UIMatchStorm;
