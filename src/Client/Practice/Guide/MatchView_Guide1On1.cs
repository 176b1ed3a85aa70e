namespace Courtlark.Client;

/// <summary>The view of the one-on-one tutorial: its dialog, tips and highlights. The lesson itself is in the other file.</summary>
public sealed partial class MatchView_Guide1On1 : MatchView
{
    /// <summary>The dialog line that is open; its name gives the key of its text.</summary>
    public enum DialogStep { eNone, eStep1_1, eStep1_2, eStep3_1, eStep5_1, eStep6_0, eStep6_1, eStep9_0 }

    const int TIP_DEPTH = 1000;

    /// <summary>Seconds.</summary>
    const float DIALOG_DELAY = 5, DEFENDED_TIP_TIME = 3;

    readonly GameMatch_Guide1ON1 _match;
    readonly List<Routine> routines = [];
    SceneObject? _button_highlight_template;
    SceneObject? _goBallIndicator, _goArrowLineEffect;
    GuideTip? _guideTipLarge, _guideTipSmall;
    UIPlayPlot? _dialog;
    DialogStep _curDialogStep;

    public MatchView_Guide1On1(GameMatch_Guide1ON1 match) : base(match)
    {
        _match = match;
        match.onStepForward = OnStepForward;
    }

    public new GameMatch_Guide1ON1 match => _match;
    public override bool EnableCheckBallTip => _match.mGuideStep > GameMatch_Guide1ON1.MISSED_SHOT || !_match.enableGuide;
    public override bool EnableMatchTips => true;
    public override bool EnableAssistTips => !_match.enableGuide;
    public override bool IsGuided => _match.enableGuide;

    static Client Client => GameSystem.Instance.mClient!;
    UBasketball? Ball => _match.mCurScene.mBall;

    protected override void OnLoadingCompleteImpl()
    {
        base.OnLoadingCompleteImpl();
        if (!_match.enableGuide || _dialog != null)
            return;
        _button_highlight_template = LoadTemplate("Prefab/GUI/TapEffect");
        _guideTipLarge = CreateTip("GuideTip_2");
        _guideTipSmall = CreateTip("GuideTip_3");
        _dialog = UIPlayPlot.Create(OnPlotNext);
    }

    /// <summary>The ball, and whether the lesson runs, are only known from here on.</summary>
    protected override void OnBegin()
    {
        base.OnBegin();
        if (_match.enableGuide)
            Ball?.onShoot += OnShoot;
    }

    protected override void UnregisterListeners()
    {
        Ball?.onShoot -= OnShoot;
        base.UnregisterListeners();
    }

    protected override void OnDestroy()
    {
        routines.ForEach(StopCoroutine);
        foreach (var screen in (Component?[])[_guideTipLarge, _guideTipSmall, _dialog])
            screen?.Object.Destroy();
        if (m_uiController != null)
            TapHighlight.RemoveAll(m_uiController);
        HightlightTime(false);
        DestroyMarkers();
        base.OnDestroy();
    }

    static SceneObject? LoadTemplate(string path) => ResourceLoadManager.Instance.LoadPrefab(path, ResourceTag.etGameMatch);

    static GuideTip CreateTip(string name)
    {
        var tip = GuideTip.Create(name);
        tip.Object.Need<Panel>().Depth = TIP_DEPTH;
        return tip;
    }

    void Start(IEnumerator<Wait> steps) => routines.Add(StartCoroutine(steps));

    void Say(int side, Player speaker, DialogStep line, MatchSoundEvent sound)
    {
        _curDialogStep = line;
        _dialog?.Show(side, speaker.m_id, CommonFunction.GetConstString($"STR_{line.ToString()[1..]}"), DIALOG_DELAY);
        MatchSoundPlayer.Instance.PlaySound(sound);
    }

    /// <param name="hideDelay">Real seconds; 0 leaves it up.</param>
    void ShowTip(string key, float hideDelay = 0, Action? onHidden = null)
    {
        if (_guideTipSmall is not { } tip)
            return;
        tip.Object.Get<ScreenSide>()?.Enabled = true;
        tip.tip = CommonFunction.GetConstString($"MATCH_GUIDE_TIP_{key}");
        tip.Show();
        if (hideDelay != 0)
            tip.After(hideDelay, tip.Hide + onHidden, real: true);
    }

    void HideTips()
    {
        _guideTipLarge?.Hide();
        _guideTipSmall?.Hide();
    }

    public UController.Button? HighlightButton(Command command, bool highlight)
    {
        if (m_uiController?.GetButton(command) is not { btn.Object: { } widget } button)
            return null;
        if (highlight)
            TapHighlight.Show(widget, _button_highlight_template, showArrow: true);
        else
            TapHighlight.Remove(widget);
        return button;
    }

    void HightlightTime(bool highlight) => m_uiMatch?.HightlightTime(highlight, _button_highlight_template);

    /// <summary>Highlights a button until its first press.</summary>
    void AwaitPress(Command command, Action pressed) => HighlightButton(command, true)?.onPress = button =>
    {
        button.onPress = null;
        HighlightButton(command, false);
        HideTips();
        pressed();
    };

    void ShowMarkers(UBasketball ball)
    {
        _goBallIndicator = LoadTemplate("Prefab/Indicator/Position")?.Copy();
        _goBallIndicator?.Position = sceneView?.GetBallView(ball.m_id)?.gameObject?.Position ?? default;
        _goArrowLineEffect = LoadTemplate("Prefab/Indicator/PlayerArrowLineEffect")?.Copy(ViewOf(mainRole)?.gameObject);
        _goArrowLineEffect?.LocalPosition = Vector3.Zero;
    }

    void DestroyMarkers()
    {
        _goBallIndicator?.Destroy();
        _goArrowLineEffect?.Destroy();
        _goBallIndicator = _goArrowLineEffect = null;
    }
}
