/*
 * Shows the player's four figures on a board that slides out when one changes and later folds
 * again, and the trophy of a scorer. UpdateStatistics leaves the figures alone until
 * EnableStatisticsVisible has switched the board on. It counts the changed figures and opens the
 * board, and the flashes that follow count staticsChangedNum down until the achievement animation
 * may play. StepStatistics drives the timer that folds the board. The timer, the title click and
 * the hard press share isShowStatisticsInfo.
 */
namespace Courtlark.Client;

/// <summary>The player's figures, which unfold when one changes, and the trophy of a scorer.</summary>
public sealed partial class UIMatch
{
    /// <summary>Seconds.</summary>
    const float SLIDE = 0.3f, FIGURES_STAY = 5, HARD_PRESS_STAY = 2, gloryShowTime = 1;

    static readonly Vector3 folded = new(18, 58, 0), unfolded = new(18, -8, 0);

    sealed class Figure(Label label)
    {
        readonly LabelFlashAnimation? flash = label.Object.Get<LabelFlashAnimation>();
        uint shown;

        /// <summary>Returns whether the figure has changed.</summary>
        public bool Show(uint value)
        {
            // The text is written even without a change. The field shown starts at 0, so a first 0
            // sets the label but is not reported.
            label.Text = $"{value}";
            if (value == shown)
                return false;
            shown = value;
            flash?.SetChanged(true);
            return true;
        }

        public void Flash(Action finished) => flash?.Play(new(1, 0, 0), finished);
    }

    /// <summary>Points, rebounds, assists, blocks.</summary>
    Figure[] figures = [];
    SceneObject? m_statisticsBoard, m_subMainStatisticsBoard, glory;
    GameUtils.Timer4View? m_statisticsTimer;
    ClipPlayer m_achieveMentAnimation = null!;

    /// <summary>The area for a hard press; the template need not have one.</summary>
    UI3DTouchTool? m_btnFor3DTouch;
    bool isShowStatisticsInfo, m_statisticsInfoEnable, is3DTouching;

    /// <summary>Flashes that have begun and not ended.</summary>
    int staticsChangedNum;

    /// <summary>Asks for the achievement animation once the flashes have ended.</summary>
    public bool isShowAchieveMentEffect { get; set; }

    void InitStatistics()
    {
        m_statisticsBoard = Object.Need("NormalUINode/TL_Board");
        var sliding = m_subMainStatisticsBoard = m_statisticsBoard.Need("Board/Board");
        // UpdateStatistics pairs these with its values by position, so both arrays must keep the
        // same order.
        figures = [.. ((string[])["Score", "Rebound", "Assist", "Block"]).Select(name => new Figure(sliding.Need<Label>($"Info/{name}/Num")))];
        sliding.LocalPosition = folded;
        sliding.Active = false;
        m_statisticsBoard.Need("Board/Title").On.Click = ToggleShowStatisticsBoard;
        m_achieveMentAnimation = sliding.Need<ClipPlayer>("Info/Top");
        m_btnFor3DTouch = Object.Find("3DTouch")?.Add<UI3DTouchTool>();
        m_btnFor3DTouch?.On3DTouch = () => On3DTouched(m_btnFor3DTouch.Object);
        m_btnFor3DTouch?.OnPressExit = () => On3DTouchPressExit(m_btnFor3DTouch.Object);
        glory = Object.Need("Trophy");
        glory.Active = false;
    }

    void StepStatistics(float seconds)
    {
        m_btnFor3DTouch?.Trigger3DTouch();
        m_statisticsTimer?.Update(seconds);
    }

    public void EnableStatisticsVisible(bool b)
    {
        m_statisticsInfoEnable = b;
        m_statisticsBoard?.Active = b;
        m_btnFor3DTouch?.Object.Active = b;
        // The timer is made stopped, and starts when the board is shown. Dropping it on disabling
        // means that it can no longer fold the board.
        m_statisticsTimer = b ? new(FIGURES_STAY, OnHideStatisticsBoard, 1) { stop = true } : null;
    }

    public void UpdateStatistics(uint score, uint rebound, uint assist, uint block, bool init)
    {
        if (m_match is { isWatching: true } or { isReferee: true } || m_watch != null)
        {
            m_watch?.UpdateGameData();
            return;
        }
        if (!m_statisticsInfoEnable)
            return;
        uint[] values = [score, rebound, assist, block];
        // Show runs for each figure, since it also writes the label. Points from 5 to 7 and
        // assists from 1 to 2 add 2 to the flashes awaited.
        var changed = 0;
        foreach (var (figure, value) in figures.Zip(values))
            changed += figure.Show(value) ? 1 : 0;
        staticsChangedNum += changed;
        if (changed > 0 && !init && values.Any(value => value != 0))
            OnShowStatisticsBoard();
    }

    public void UpdateStatisticsAchieveMent(AchieveMent achieve) { }

    public void ToggleShowStatisticsBoard(SceneObject button)
    {
        if (isShowStatisticsInfo)
            OnHideStatisticsBoard();
        else
            OnShowStatisticsBoard();
    }

    public void OnShowStatisticsBoard()
    {
        // Starts the time anew, so a board that is already open stays for another FIGURES_STAY
        // seconds. It then flashes at once, while a folded one flashes only after its slide.
        m_statisticsTimer?.Reset();
        m_statisticsTimer?.stop = false;
        if (isShowStatisticsInfo)
            ShowBoardTweenFinish();
        else
        {
            SlideFigures(unfolded, ShowBoardTweenFinish);
            if (isCanShowTalent)
                SetShowTalentObjState(false);
        }
        isShowStatisticsInfo = true;
    }

    public void OnHideStatisticsBoard()
    {
        // The object is switched off only after the slide, or the movement would not be seen. The
        // flag falls at once, so a show during the slide sends the board out again.
        if (isShowStatisticsInfo)
            SlideFigures(folded, () => m_subMainStatisticsBoard?.Active = false);
        isShowStatisticsInfo = false;
    }

    public void On3DTouched(SceneObject go)
    {
        // Set before the early return, so letting go also folds a board that was open before the
        // press.
        is3DTouching = true;
        if (isShowStatisticsInfo)
            return;
        m_statisticsTimer?.Reset();
        // Starting the counter at 5 - 2 = 3 leaves 2 of the 5 seconds.
        m_statisticsTimer?._m_Counter = FIGURES_STAY - HARD_PRESS_STAY;
        m_statisticsTimer?.stop = false;
        SlideFigures(unfolded, ShowBoardTweenFinish);
        isShowStatisticsInfo = true;
    }

    public void On3DTouchPressExit(SceneObject go)
    {
        if (!isShowStatisticsInfo || !is3DTouching)
            return;
        OnHideStatisticsBoard();
        is3DTouching = false;
    }

    void SlideFigures(Vector3 to, Action then)
    {
        m_subMainStatisticsBoard!.Active = true;
        MoveTween.Start(m_subMainStatisticsBoard, SLIDE, to).Finished = then;
    }

    void ShowBoardTweenFinish()
    {
        foreach (var figure in figures)
            figure.Flash(StaticsChangeAnimationPlayEnd);
    }

    void StaticsChangeAnimationPlayEnd()
    {
        // The countdown stands first so that it runs whatever the other conditions say. With 2
        // changes, the first end leaves 1 and returns, and the second leaves 0 and goes on.
        if (--staticsChangedNum > 0 || !isShowAchieveMentEffect || _matchView is not { EnableMatchTop: true })
            return;
        isShowAchieveMentEffect = false;
        m_achieveMentAnimation.Object.Active = true;
        m_achieveMentAnimation.Restart("matchtop");
    }

    /// <summary>A goal that takes the lead shows the scorer's trophy, and so does each that brings his made shots to a listed number.</summary>
    public void UpdateStatisticsGlory(Player player)
    {
        if (player.accountInfo.cur_trophy != 0 && (IsCountedGoal(player) || TakesTheLead(player.match)))
            ShowPlayerGloryItem(player);
    }

    static bool IsCountedGoal(Player player)
    {
        var made = player.mStatistics;
        // Turns points back into goals by the worth of each kind: 6 near and 9 far points make 3 +
        // 3 = 6 goals.
        var goals = made.near_score / 2 + made.mid_score / 2 + made.far_score / 3 + made.comm_chance_score / 3 + made.far_chance_score / 4;
        return GameSystem.Instance.CommonConfig.GetString("gOpenGloryShootTimes").Split(',')
            .Any(count => (uint.TryParse(count, out var number) ? number : 0) == goals);
    }

    static bool TakesTheLead(GameMatch match)
    {
        var (own, other) = match.m_offenseTeam?.m_side == Team.Side.eHome ? (match.m_homeScore, match.m_awayScore) : (match.m_awayScore, match.m_homeScore);
        // Needs the scores from before the goal, and the team must be behind: at 10 to 12 a three
        // gives 13 and counts, a two only levels, and a goal at 12 to 12 does not count.
        return own < other && match.mCurScene.mBall is { } ball && own + match.GetScore(ball.m_pt) > other;
    }

    void ShowPlayerGloryItem(Player player)
    {
        if (glory == null || GameSystem.Instance.GoodsConfigData.GetgoodsAttrConfig(player.accountInfo.cur_trophy) is not { } trophy)
            return;
        glory.LocalPosition = new(player.m_team.m_side == matchView?.mainRole?.m_team.m_side ? -230 : 230, -200, 0);
        if (trophy.icon?.Split('@') is [_, var image, ..])
            glory.Get<Sprite>("Icon")?.Image = image;
        glory.Get<Label>("Title/Name")?.Text = trophy.name ?? "";
        glory.Active = true;
        glory.Scale = new(0.01f);
        // Growing and shrinking each take this long, so without a goal show the trophy is there
        // for 1 + 1 = 2 seconds.
        var seconds = (float?)GetPlayerAnim(player)?.duration ?? gloryShowTime;
        ScaleTween.Start(glory, seconds, Vector3.One).Finished = () =>
            ScaleTween.Start(glory, seconds, new(0.01f)).Finished = () => glory.Active = false;
    }

    /// <summary>The goal show that the match will draw next; peeking does not advance the generator.</summary>
    static GShowAnimData? GetPlayerAnim(Player player)
    {
        var shows = player.m_team.GetMemberCount() == 1 ? player.gSingleShowList : player.gShowList;
        // An empty list has nothing to peek at; null makes the trophy fall back to gloryShowTime.
        return shows.Count == 0 ? null
            : GameSystem.Instance.goalShowConfig.GetAnimDataByID(shows[player.match.m_random.PeekInt(0, shows.Count)]);
    }
}
