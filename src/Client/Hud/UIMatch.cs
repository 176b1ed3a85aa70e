namespace Courtlark.Client;

/// <summary>The display of most matches.</summary>
public sealed partial class UIMatch : Component, IMatchUI
{
    public enum MSGType
    {
        eFoul_24,
        eCheckBall,
    }

    public MatchView? matchView { get; set; }
    public SceneObject displayObject => Object;
    public SceneObject displayNode => Object;
    public TimerBoard? timerBoard { get; private set; }
    public SceneObject? goExit { get; private set; }
    public ScoreBoard_new? leftScoreBoard { get; private set; }
    public ScoreBoard_new? rightScoreBoard { get; private set; }
    public UIMatchMessageBlob? m_msgHomeBlobs { get; private set; }
    public UIMatchMessageBlob? m_msgAwayBlobs { get; private set; }
    public SceneObject? mCenterAnchor { get; private set; }
    public int leftScore { set { } }
    public int rightScore { set { } }
    public int winScore { set { } }
    public bool enableBack { set { } }
    public string spritePrefix { set { } }
    public int digitCount { set { } }

    public void InitFriendChatMsg() { }
    public void UpdateGameTime(float time) { }
    public void ShowGameCounterUI(bool b) { }
    public void ShowMvpAnimate(PlayerView playerView) { }
    public void ShowMsg(MSGType msg, bool bShow) { }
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
