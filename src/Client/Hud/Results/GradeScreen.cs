using RankedGrade = vesk.proto.config.QualifyingNewerConfig;

namespace Courtlark.Client;

/// <summary>A ranked grade with its emblem, name and stars, and the stages in which it changes. The result and the climb each choose their own stages.</summary>
public abstract class GradeScreen : Component
{
    public enum Stage
    {
        ADD_STAR = 1,
        UPGRADE,
        REMOVE_STAR,
        REDUCE,
    }

    protected const uint POINTS_PER_STAR = 10;
    protected const string UPGRADE_CLIP = "Win_eff";
    protected const string NAME_IMAGE = "match_qualifying_dun";

    /// <summary>Where a grade's name stands when no mark follows it.</summary>
    protected const float NAME_X = 3;

    /// <summary>Seconds: for a changed star or a lost grade, between the stars that fly up, until the new emblem lands, and until the star count changes.</summary>
    const float STAGE_TIME = 1, FLIGHT_GAP = 0.3f, LANDING_TIME = 1.08f, COUNT_TIME = 0.5f;

    /// <summary>Called when the player closes the screen.</summary>
    public Action? ClickOkCallBack;

    protected uint _qualifyingNewerScore;
    protected Sprite _leagueName = null!;
    protected Sprite _subLeagueName = null!;
    protected Sprite _btnContinue = null!;
    protected Label _tipLabel = null!;
    protected ClipPlayer upgradeAnimation = null!;

    /// <summary>From left to right; stars that the grade doesn't have are inactive.</summary>
    protected readonly List<StarEffect> _starGroup = [];

    SceneObject? _starObject;
    SceneObject _upgradeObject = null!;
    Sprite _leagueIcon = null!;
    Sprite _duanwei1 = null!;
    Sprite _duanwei2 = null!;
    Label _starXnLabel = null!;
    Grid _starGrid = null!;
    SceneObject _lostSection = null!;
    ClipPlayer _lostSectionAnim = null!;
    ClipPlayer _xnAnimation = null!;
    Vector3 _starGridLocaPostion;
    Vector3 _starXnLabelLocalPostion;

    protected static QualifyingNewerConfig _qualifyingConfig => GameSystem.Instance.qualifyingNewerConfig;
    protected static MainPlayer Account => MainPlayer.Instance;

    /// <summary>The grade that the stage being played leads to.</summary>
    protected abstract RankedGrade? NewGrade { get; }

    public abstract void OnContiuneClick(SceneObject button);

    protected abstract void ShowNewName();
    protected abstract void ShowNewStars(bool allEmpty);

    protected virtual void OnUpgradeBegins() { }

    /// <param name="middle">Holds emblem, stars and effects.</param>
    /// <param name="names">Holds the grade's name and mark.</param>
    protected void Bind(SceneObject middle, SceneObject names, SceneObject tip, SceneObject button)
    {
        _upgradeObject = middle.Need("upgrade");
        upgradeAnimation = _upgradeObject.Need<ClipPlayer>("Win_eff");
        _duanwei1 = _upgradeObject.Need<Sprite>("Win_eff/win_dun/duanwei_ui2");
        _duanwei2 = _upgradeObject.Need<Sprite>("Win_eff/win_dun/duanwei_ui1");
        _leagueIcon = middle.Need<Sprite>("Icon");
        _leagueName = names.Need<Sprite>("danName");
        _subLeagueName = names.Need<Sprite>("danLevel");
        _starXnLabel = middle.Need<Label>("xN");
        _xnAnimation = middle.Need<ClipPlayer>("xN");
        _starGrid = middle.Need<Grid>("StarGrid");
        _lostSection = middle.Need("diao_duan");
        _lostSectionAnim = _lostSection.Need<ClipPlayer>();
        _lostSectionAnim.Stop();
        _lostSection.Active = false;
        _tipLabel = tip.Need<Label>("label");
        _btnContinue = button.Need<Sprite>();
        button.On.Click = OnContiuneClick;
        _starGridLocaPostion = _starGrid.Object.LocalPosition;
        _starXnLabelLocalPostion = _starXnLabel.Object.LocalPosition;
    }

    protected override void OnStarted() => _starObject = ResourceLoadManager.Instance.LoadPrefab("Prefab/Effect/UiUse/ui_xingxing", ResourceTag.etUIAtlas);

    /// <summary>Emblem, name and mark. A grade without a mark leaves mark and name where they are.</summary>
    protected void ShowName(RankedGrade grade)
    {
        ShowEmblem(grade);
        SetImage(_leagueName, $"{NAME_IMAGE}{grade.section - 1}");
        if (string.IsNullOrEmpty(grade.sub_league_icon))
            return;
        SetImage(_subLeagueName, grade.sub_league_icon);
        var offset = grade.sub_league_icon switch
        {
            "match_qualifying_iii" => 6,
            "match_qualifying_ii" => 10,
            "match_qualifying_i" => 14,
            _ => 0,
        };
        PlaceName(offset != 0 ? offset - _subLeagueName.Width / 2 : NAME_X);
    }

    protected void ShowEmblem(RankedGrade grade) => SetLeagueIcon(_leagueIcon, grade.icon);

    protected virtual void PlaceName(float x) => _leagueName.Object.LocalPosition = new(x, _leagueName.Object.LocalPosition.Y, 0);

    protected static void SetImage(Sprite sprite, string image)
    {
        sprite.Image = image;
        sprite.NaturalSize();
    }

    static void SetLeagueIcon(Sprite sprite, string? icon)
    {
        sprite.Atlas = ResourceLoadManager.Instance.GetAtlas($"Texture/qualifying/z_{icon}");
        SetImage(sprite, $"z_{icon}");
    }

    /// <param name="countedScore">A score above the ladder, where one star shows with a count computed from this score; null on the ladder.</param>
    protected void ShowStars(RankedGrade grade, uint? countedScore, bool allEmpty)
    {
        var (count, lit) = countedScore == null ? (_qualifyingConfig.GetMaxStarNum(grade.section), grade.star) : (1, 1);
        _starXnLabel.Object.Active = countedScore != null;
        if (countedScore is { } score)
            _starXnLabel.Text = $"×{(score - _qualifyingConfig.MaxScore) / POINTS_PER_STAR + 1}";
        while (_starGroup.Count < count && CommonFunction.InstantiateObject(_starObject, _starGrid.Object) is { } made)
            _starGroup.Add(made.Need<StarEffect>());
        foreach (var (i, star) in _starGroup.Index())
        {
            star.Object.Active = i < count;
            if (i < count)
                star.ShowDefaultStatus(i < lit && !allEmpty);
        }
        _starGrid.Reposition();
        AdjustLeagueIconAndXnPostion(countedScore != null);
    }

    protected void ClearStars()
    {
        _starGroup.Clear();
        CommonFunction.ClearGridChild(_starGrid.Object);
    }

    /// <summary>Keeps the star and its count centred together.</summary>
    void AdjustLeagueIconAndXnPostion(bool layout)
    {
        var shift = new Vector3(layout ? _starXnLabel.Width * 0.5f : 0, 0, 0);
        _starXnLabel.Object.LocalPosition = _starXnLabelLocalPostion - shift;
        _starGrid.Object.LocalPosition = _starGridLocaPostion - shift;
    }

    protected IEnumerator<Wait> PlayAnimationByStep(Stage stage)
    {
        Log.Info($"播放排位赛结算动画：step:{stage}");
        switch (stage)
        {
            case Stage.ADD_STAR:
                _starGroup.Find(star => !star.isHas)?.GetNewStar();
                yield return Wait.Seconds(STAGE_TIME);
                break;
            case Stage.UPGRADE:
                foreach (var star in _starGroup)
                {
                    star.ShowUpGrade();
                    yield return Wait.Seconds(FLIGHT_GAP);
                }
                yield return Wait.Until(ShowSectionUpgrade());
                break;
            case Stage.REMOVE_STAR:
                _starGroup.FindLast(star => star.isHas)?.LostStar();
                yield return Wait.Seconds(STAGE_TIME);
                break;
            case Stage.REDUCE:
                PlayReduceAnimation();
                yield return Wait.Seconds(STAGE_TIME);
                ShowNewName();
                ShowNewStars(allEmpty: false);
                yield return Wait.Frame;
                break;
        }
    }

    /// <summary>From here on the effect's own emblem stands in for the plain one.</summary>
    IEnumerator<Wait> ShowSectionUpgrade()
    {
        ClearStars();
        SetLeagueIcon(_duanwei1, NewGrade?.icon);
        SetLeagueIcon(_duanwei2, NewGrade?.icon);
        OnUpgradeBegins();
        _upgradeObject.Active = true;
        _leagueIcon.Object.Active = false;
        upgradeAnimation.Restart(UPGRADE_CLIP);
        var burst = _upgradeObject.Need<Particles>("xingxing_baokai");
        burst.Stop();
        RankedSounds.Play("UI/getDan");
        yield return Wait.Seconds(LANDING_TIME);
        Log.Info("段位升星后，更新段位");
        burst.Play();
        ShowNewName();
        ShowNewStars(allEmpty: true);
    }

    void PlayReduceAnimation()
    {
        _lostSection.Active = true;
        _lostSectionAnim.Play("diao_duan");
        RankedSounds.Play("UI/lostDan");
    }

    protected IEnumerator<Wait> XnStarNumChanged()
    {
        _xnAnimation.Play("ui_NumChanged");
        yield return Wait.Seconds(COUNT_TIME);
        ShowNewStars(allEmpty: false);
    }
}
