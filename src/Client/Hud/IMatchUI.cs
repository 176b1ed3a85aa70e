namespace Courtlark.Client;

/// <summary>The display of a running match. Its view has to be set first, as everything else reads the match through it.</summary>
public interface IMatchUI
{
    MatchView? matchView { set; }
    SceneObject displayObject { get; }
    SceneObject displayNode { get; }
    TimerBoard? timerBoard { get; }
    SceneObject? goExit { get; }
    ScoreBoard_new? leftScoreBoard { get; }
    ScoreBoard_new? rightScoreBoard { get; }
    UIMatchMessageBlob? m_msgHomeBlobs { get; }
    UIMatchMessageBlob? m_msgAwayBlobs { get; }
    int leftScore { set; }
    int rightScore { set; }
    int winScore { set; }

    /// <summary>Whether the pause button shows.</summary>
    bool enableBack { set; }
    string spritePrefix { set; }
    int digitCount { set; }

    /// <param name="time">Seconds left.</param>
    void UpdateGameTime(float time);
    void ShowGameCounterUI(bool b);
    void ShowMvpAnimate(PlayerView playerView);
    void ShowMsg(UIMatch.MSGType msg, bool bShow);
    void Show24CounterUI(bool bShow);

    /// <param name="invali">Redraws it even if the second is the same.</param>
    void Update24CountTime(float time, bool AnimStop, bool invali);
    void ShowScoreGoal(UBasketball ball);
    void HightlightTime(bool bHighlight, SceneObject? highlightTemplate);
    void VisibleScoreBoardUI(bool visible);
    void UpdateStatistics(uint score, uint rebound, uint assist, uint block, bool init);
    void UpdateStatisticsAchieveMent(AchieveMent achieve);
    void EnableStatisticsVisible(bool b);
    void UpdateStatisticsGlory(Player player);
    void Destroy();
    void ShowCurrentTalent(uint curTalentID, Player sendRole);
    void UpdateMVPScore(Number curMVPScore, Player sender);
    void ShowPoint4Tips();
}
