namespace Courtlark.Client;

/// <summary>The scream half of a ranked result: the match's feats, their total, the dial and its effects. <see cref="QualifyingResultManager"/> gives the order.</summary>
public sealed class UIScreamScoreResultPanel : Component
{
    /// <summary>Values of the breakdown's is_mvp.</summary>
    const uint WINNING_MVP = 1, LOSING_MVP = 2;

    /// <summary>More lines than these push the total down.</summary>
    const int LINES_ABOVE_TOTAL = 5, LINE_HEIGHT = 25;
    const float LINE_GAP = 0.3f, FLIGHT_TIME = 0.5f;

    /// <summary>Scale at which the role's rank score pops in, and how much of it goes in a second.</summary>
    const float POP_SCALE = 3, POP_SPEED = 6.6666665f;

    SceneObject _totalNode = null!;
    Label _lblTotalScore = null!;
    Label _lblMvpTotalScore = null!;
    UIScreamScorePanel _screamPanel = null!;
    Grid _screamGrid = null!;
    uint totalScore;
    OrderedDictionary<AchiveType, uint> achiveList = [];
    Particles _explosionEffect = null!;
    Particles _starMoveEffect = null!;
    Particles _danProtectFlashEffect = null!;
    Particles _danProtectExposionEffect = null!;
    Particles _mvpScreamEffect = null!;
    Sprite _spMvpScreamTips = null!;
    Vector3 _grideDefaultPostion;
    Vector3 _totalNodeDefaultPostion;
    SceneObject _rankScroeObj = null!;
    Label _rankScroeNum = null!;
    Label _matchTimeNum = null!;

    /// <summary>Seconds left of the pop, and the scale that it has lost; it plays once.</summary>
    float cutTime = 0.3f, t;

    static MainPlayer Account => MainPlayer.Instance;
    static ScreamScoreInfo? Breakdown => Account.QualifyingNewerScreamInfo;
    static bool HasRoleRank => Account.Level >= GameSystem.Instance.CommonConfig.GetUInt("gRoleScoreLevel");

    protected override void OnCreated()
    {
        _totalNode = Object.Need("Text0");
        _lblTotalScore = _totalNode.Need<Label>("Num");
        _lblMvpTotalScore = _totalNode.Need<Label>("MvpNum");
        _spMvpScreamTips = _totalNode.Need<Sprite>("mvp");
        _totalNode.Active = _lblMvpTotalScore.Object.Active = _spMvpScreamTips.Object.Active = false;
        _screamPanel = Object.GetBelow<UIScreamScorePanel>()!;
        _screamGrid = Object.Need<Grid>("Grid");
        _explosionEffect = Stopped("Node/EffectNode/Jianjiao_Shengji/Jianjiao_Left");
        _starMoveEffect = Stopped("Node/EffectNode/Jianjiao_Shengji/Center_Trail");
        _danProtectFlashEffect = Stopped("Node/EffectProtect/Duanwei_baohu/Left");
        _danProtectExposionEffect = Stopped("Node/EffectProtect/Duanwei_baohu/Right");
        _mvpScreamEffect = Stopped("Text0/ui_jianjiaozhishu/zhuang_bei_sheng_jie");
        _grideDefaultPostion = _screamGrid.Object.LocalPosition;
        _totalNodeDefaultPostion = _totalNode.LocalPosition;
        _rankScroeObj = Object.Need("RankScore");
        _rankScroeNum = _rankScroeObj.Need<Label>("Sprite/ScroeNum");
        _matchTimeNum = _rankScroeObj.Need<Label>("Sprite/MatchNum");

        Particles Stopped(string path)
        {
            var effect = Object.Need<Particles>(path);
            effect.Stop();
            return effect;
        }
    }

    public IEnumerator<Wait> PlayAchivementListAnimation()
    {
        var lines = CreateItem();
        _screamGrid.Object.LocalPosition = _grideDefaultPostion - Vector3.UnitX * ScreamScoreAchiveItem.SLIDE;
        foreach (var line in lines)
        {
            line.Play();
            yield return Wait.Seconds(LINE_GAP);
        }
    }

    public IEnumerator<Wait> ShowRoleRankInfo()
    {
        if (!HasRoleRank)
            yield break;
        SetRoleRankScore();
        while (_rankScroeObj.Active && cutTime > 0)
        {
            cutTime -= Clock.Delta;
            t += Clock.Delta * POP_SPEED;
            var scale = Math.Max(POP_SCALE - t, 1);
            _rankScroeObj.Scale = new(scale, scale, 1);
            yield return Wait.Frame;
        }
    }

    public IEnumerator<Wait> PlayMvpScreamAnimation()
    {
        yield return Wait.Seconds(0.6f);
        _mvpScreamEffect.Play();
        _screamPanel.Refresh();
        SetScreamMvpScore();
        yield return Wait.Seconds(1);
        _mvpScreamEffect.Stop();
    }

    public IEnumerator<Wait> PlayScoreProcessAnimation(bool isProtectMode)
    {
        RankedSounds.Play("UI/screamProgress");
        yield return Wait.Until(_screamPanel.PlayScoreProcessAnimation(isProtectMode));
    }

    public IEnumerator<Wait> GenerateStarAnimtion()
    {
        RankedSounds.Play("UI/screamGenStar");
        _explosionEffect.Play();
        yield return Wait.Seconds(0.3f);
        _screamPanel.Refresh();
        yield return Wait.Seconds(0.3f);
        _starMoveEffect.Play();
        _explosionEffect.Stop();
    }

    /// <param name="target">In the world. The trail must lie at its parent's origin to arrive there.</param>
    public IEnumerator<Wait> MoveStarAnimtion(Vector3 target)
    {
        RankedSounds.Play("UI/screamMoveStar");
        var trail = _starMoveEffect.Object;
        MoveTween.Start(trail, FLIGHT_TIME, trail.FromWorld(target));
        yield return Wait.Seconds(FLIGHT_TIME);
        _starMoveEffect.Stop();
    }

    public IEnumerator<Wait> PlayProtecdAnimation()
    {
        RankedSounds.Play("UI/screamProtect");
        _danProtectFlashEffect.Play();
        yield return Wait.Seconds(0.4f);
        _screamPanel.Refresh();
        _danProtectExposionEffect.Play();
        yield return Wait.Seconds(0.8f);
        _danProtectFlashEffect.Stop();
        _danProtectExposionEffect.Stop();
    }

    public void RefreshScreamPanel() => _screamPanel.Refresh();

    public void SkipAnimationShow()
    {
        StopRoutines();
        CommonFunction.ClearGridChild(_screamGrid.Object);
        foreach (var line in CreateItem())
            line.SetAlpha(1);
        _screamGrid.Object.LocalPosition = _grideDefaultPostion;
        _screamPanel.SkipAnimationShow();
        if (Breakdown is { is_mvp: not 0 })
            SetScreamMvpScore();
        SetRoleRankScore();
    }

    /// <summary>Lists the match's feats in the order of the lines.</summary>
    void ParseData()
    {
        if (Breakdown is not { } did)
            return;
        (AchiveType Kind, uint Points)[] feats =
        [
            (AchiveType.MVP, did.mvp), (AchiveType.SCORE_KING, did.score_king), (AchiveType.BLOCK_KING, did.block_king),
            (AchiveType.STEAL_KING, did.steal_king), (AchiveType.ASSIST_KING, did.assist_king), (AchiveType.REBOUND_KING, did.rebound_king),
            (AchiveType.TWO_WIN, did.two_win), (AchiveType.THREE_WIN, did.three_win), (AchiveType.FOUR_WIN, did.four_win),
            (AchiveType.FIVE_WIN_UP, did.five_win_up), (AchiveType.THREE_GRADE_UP, did.three_grade_up), (AchiveType.NOT_PASSIVE, did.not_passive),
            (AchiveType.OPEN_PASS, did.open_pass), (AchiveType.PICK_AND_ROLL, did.pick_and_role), (AchiveType.CRITICAL_SHOOT, did.kill_goal),
            (AchiveType.TWO_GRADE, did.two_grade), (AchiveType.FASHION, did.fashion), (AchiveType.COMPETITION_SCREAM_SCORE, did.competition_scream_score),
        ];
        totalScore = (uint)feats.Sum(feat => feat.Points);
        achiveList = new(feats.Where(feat => feat.Points != 0).Select(feat => KeyValuePair.Create(feat.Kind, feat.Points)));
    }

    /// <summary>The lines are transparent at first.</summary>
    List<ScreamScoreAchiveItem> CreateItem()
    {
        ParseData();
        _lblTotalScore.Text = $"+{totalScore}";
        List<ScreamScoreAchiveItem> lines = [];
        foreach (var (kind, points) in achiveList)
        {
            var line = CommonFunction.InstantiateObject("Prefab/GUI/ScreamScoreAchiveItem", _screamGrid.Object)!.Need<ScreamScoreAchiveItem>();
            line.SetScoreLabel(CommonFunction.GetConstString($"STR_AT_{kind}"));
            line.SetNum(points);
            lines.Add(line);
        }
        _totalNode.LocalPosition = _totalNodeDefaultPostion - Vector3.UnitY * Math.Max(lines.Count - LINES_ABOVE_TOTAL, 0) * LINE_HEIGHT;
        _totalNode.Active = true;
        _screamGrid.Reposition();
        return lines;
    }

    /// <summary>The most valuable player's total takes the place of the plain one.</summary>
    void SetScreamMvpScore()
    {
        var (tip, total) = Breakdown?.is_mvp switch
        {
            WINNING_MVP => ("winup", totalScore * 2),
            LOSING_MVP => ("loseup", (uint)MathF.Round(totalScore * 3 * 0.5f, MidpointRounding.AwayFromZero)),
            _ => ("", totalScore),
        };
        _lblTotalScore.Object.Active = false;
        (_spMvpScreamTips.Object.Active, _spMvpScreamTips.Image) = (tip != "", tip);
        (_lblMvpTotalScore.Object.Active, _lblMvpTotalScore.Text) = (true, $"+{total}");
    }

    /// <summary>Only a season's first matches count for it.</summary>
    void SetRoleRankScore()
    {
        var counted = GameSystem.Instance.CommonConfig.GetUInt("gRoleScoreMatchTimes");
        _rankScroeObj.Active = HasRoleRank && Account.RoleRankSeasonTimes <= counted;
        if (!_rankScroeObj.Active)
            return;
        _rankScroeObj.Scale = Vector3.One;
        _rankScroeNum.Text = Account.RoleRankScore >= 0 ? $"+{Account.RoleRankScore}" : $"{Account.RoleRankScore}";
        _matchTimeNum.Text = string.Format(CommonFunction.GetConstString("ROLERANK_OVERADDSCORENUM"), counted - Account.RoleRankSeasonTimes, counted);
    }
}
