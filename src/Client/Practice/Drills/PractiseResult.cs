using ObjectiveState = Courtlark.Client.PractiseBehaviour.ObjectiveState;

namespace Courtlark.Client;

/// <summary>The window that closes a drill: verdict, objectives and awards. Whoever shows it fills it and sets the handlers.</summary>
public sealed class PractiseResult : Component
{
    const int AWARD_DEPTH = 10;

    Label _title = null!, _result = null!, _completion_num = null!, _restart_label = null!;
    Sprite _result_bg = null!;
    SceneObject _signal_pane = null!, _no_bonus = null!, _restart = null!, _ok = null!, _popupFrameBtn = null!;
    List<Sprite> _signals = [];
    Grid _bonus_grid = null!;

    public Action<SceneObject>? onOK { get => _ok.On.Click; set => _ok.On.Click = value; }
    public Action<SceneObject>? onRestart { get => _restart.On.Click; set => _restart.On.Click = value; }
    public Action<SceneObject>? onClose { get => _popupFrameBtn.On.Click; set => _popupFrameBtn.On.Click = value; }

    public uint practise_id
    {
        get => practise?.ID ?? 0;
        set => practise = GameSystem.Instance.PractiseConfig.GetConfig(value) ?? throw new ArgumentException($"The table Practice has no row {value}.");
    }

    public PractiseData? practise
    {
        get;
        set
        {
            field = value;
            _title.Text = value?.title ?? "";
            FillAwards();
        }
    }

    public bool completed
    {
        get => !_no_bonus.Active;
        set
        {
            _no_bonus.Active = !value;
            _bonus_grid.Object.Active = value;
            if (value)
                FillAwards();
            _result.Text = CommonFunction.GetConstString(value ? "MATCH_PRACTISE_SUCCESS" : "MATCH_PRACTISE_UNSUCCESS");
            _result_bg.Image = value ? "com_other_top" : "com_gradient_transparent01";
            _restart_label.Text = CommonFunction.GetConstString(value ? "MATCH_PRACTISE_FREE" : "MATCH_PRACTISE_RECHALLENGE");
        }
    }

    public ObjectiveState[]? states
    {
        get;
        set
        {
            field = value ?? field;
            if (value is not { Length: > 0 })
                return;
            _signal_pane.Active = true;
            for (var i = 0; i < _signals.Count; i++)
            {
                _signals[i].Object.Active = i < value.Length;
                if (i < value.Length)
                    _signals[i].Image = value[i] == ObjectiveState.Completed ? "practice_y" : "practice_n";
            }
            _signal_pane.GetBelow<Grid>()?.Reposition();
        }
    }

    /// <summary>Set <see cref="states"/> first.</summary>
    public uint num_complete
    {
        get;
        set
        {
            field = value;
            _completion_num.Text = string.Format(CommonFunction.GetConstString("MATCH_PRACTISE_COMPLETION_NUM"), value, states?.Length ?? 0);
        }
    }

    protected override void OnCreated()
    {
        _title = Object.Need<Label>("Window/Title");
        _result_bg = Object.Need<Sprite>("Window/Result");
        _result = Object.Need<Label>("Window/Result/Label");
        _signal_pane = Object.Need("Window/Signals");
        _completion_num = _signal_pane.Need<Label>("Label");
        _signals = _signal_pane.AllBelow<Sprite>(inactive: true);
        _signal_pane.Active = false;
        _bonus_grid = Object.Need<Grid>("Window/Bonus/Grid");
        _no_bonus = Object.Need("Window/Bonus/NoBonus");
        _restart = Object.Need("Window/Restart");
        _restart_label = _restart.Need<Label>("Label");
        _ok = Object.Need("Window/OK");
        _popupFrameBtn = Object.Need("Window/PopupFrame/TitleBar/Close");
    }

    void FillAwards()
    {
        if (_bonus_grid.Object.Children.Count == 0 && practise != null)
            SetAwards(practise.awards);
    }

    public void SetAwards(Dictionary<uint, uint>? awards)
    {
        foreach (var old in _bonus_grid.Object.Children.ToArray())
            old.DestroyNow();
        try
        {
            foreach (var (id, count) in awards ?? [])
            {
                var icon = UIManager.Instance!.CreateUI("Prefab/GUI/GoodsIconConsume", _bonus_grid.Object)!;
                var script = icon.Need<LuaComponent>().table!;
                ((LuaFunction)script["SetData"]!).Call(script, id, count, false);
                icon.GetBelow<Sprite>()?.Depth = AWARD_DEPTH;
                icon.GetBelow<Label>()?.Depth = AWARD_DEPTH;
            }
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
        _bonus_grid.Reposition();
    }
}
