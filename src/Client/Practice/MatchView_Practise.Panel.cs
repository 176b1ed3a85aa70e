using ObjectiveState = Courtlark.Client.PractiseBehaviour.ObjectiveState;

namespace Courtlark.Client;

/// <summary>
/// The view of drills and courses. This part is their panel: title, clock, objectives, award and the way out. Without a panel all of it does nothing.
/// </summary>
public sealed partial class MatchView_Practise
{
    const string MARKS = "Atlas/Match/MatchUI";
    const int GOLD_ICON_SIZE = 60, SIGNAL_MARGIN = 4;
    const uint SOUND_CHANNEL = 1;

    /// <summary>The award that a success shows; 0 for none.</summary>
    readonly uint num;
    public SceneObject? ui_tutorial;
    SceneObject? _ui_practise;
    SceneObject? _ui_back_button;
    Widget? _ui_signal;
    Grid? _ui_signal_grid;
    Label? _ui_title, _ui_time_count, _ui_hit_count, _ui_last_count;
    SceneObject? _ui_hit_countroot, _ui_last_countroot;
    int _ori_signal_height;

    /// <summary>The first row of a group shows a mark for each objective, the others show counters.</summary>
    bool ShowsMarks => Practise.ID == Practise.group;

    void CreatePanel()
    {
        if (UIManager.Instance?.CreateUI("UIPractise") is not { } panel)
            return;
        _ui_practise = panel;
        _ui_signal = panel.Get<Widget>("Signal");
        _ui_signal_grid = panel.Get<Grid>("Signal/Grid");
        _ui_title = panel.Get<Label>("Title/Label");
        _ui_time_count = panel.Get<Label>("Title/TimeCountDown/TimeCout");
        _ui_hit_countroot = panel.Find("Title/HitCount");
        _ui_hit_count = panel.Get<Label>("Title/HitCount/TimeCout");
        _ui_last_countroot = panel.Find("Title/ShotLimit");
        _ui_last_count = panel.Get<Label>("Title/ShotLimit/TimeCout");
        ui_tutorial = panel.Find("Tutorial");
        panel.Find("Appoint")?.Active = false;
        FindTipPane(panel);
        _ui_back_button = CommonFunction.InstantiateObject(LoadTemplate("Prefab/GUI/ButtonPause"), panel.Need("ButtonBack/ButtonBack"));
        _ui_back_button?.On.Click = Exit.OnExit;
        HideTipArrow();
        _ui_title?.Text = Practise.title ?? "";
        panel.Find("Title/TimeCountDown")?.Active = Practise.match_time != 0;
    }

    public void HideTitle() => _ui_title?.Object.Parent?.Active = false;
    public void HideBackButton() => _ui_back_button?.Active = false;

    /// <summary>A course's own way out, which the pause key then presses too.</summary>
    public void ReplaceBackButton(SceneObject button)
    {
        HideBackButton();
        _ui_back_button = button;
    }

    /// <summary>Minutes and seconds; in the last ten seconds, seconds and hundredths.</summary>
    public static string FormatClock(float time)
    {
        var seconds = time > 10 ? (int)MathF.Ceiling(time) : (int)time;
        var hundredths = (int)(time * 100) % 100;
        return time >= 10 ? $"{seconds / 60 % 100:00}:{seconds % 60:00}" : $"{seconds:00}:{(hundredths < 10 ? 0 : hundredths):00}";
    }

    protected override SceneObject? PauseButton => _ui_back_button is { ActiveInScene: true } ? _ui_back_button : base.PauseButton;

    public void ShowIconTip(bool succeeded)
    {
        if (succeeded && num != 0 && _ui_practise?.Find("HPTip") is { } display)
            ShowAward(display);
        var audio = AudioManager.Instance;
        if (!audio.mute && (succeeded ? Practise.complete_sound : Practise.failed_sound) is { Length: > 0 } sound)
            audio.PlaySound(audio.GetClip(sound, ResourceTag.etSoundEffect), SOUND_CHANNEL);
    }

    void ShowAward(SceneObject display)
    {
        var last = display.Need<Sprite>("3");
        var leading = num < 100 ? num : num / 10;
        display.Need<Sprite>("+").Image = $"t_{leading / 10}";
        display.Need<Sprite>("2").Image = $"t_{leading % 10}";
        if (num < 100)
        {
            last.Atlas = ResourceLoadManager.Instance.GetAtlas("Atlas/icon/iconGoods", false, ResourceTag.etMatchAtlas);
            (last.Width, last.Height, last.Aspect, last.Image) = (GOLD_ICON_SIZE, GOLD_ICON_SIZE, 1, "com_property_gold");
            display.Find("Icon")?.Active = false;
        }
        else
            last.Image = $"t_{num % 10}";
        display.Get<StateAnimator>()?.Trigger("HP_go");
    }

    public void ShowSignal(uint count)
    {
        _ui_signal?.Object.Active = ShowsMarks;
        _ui_hit_countroot?.Active = !ShowsMarks;
        _ui_last_countroot?.Active = !ShowsMarks && Practise.num_total != 0;
        if (!ShowsMarks)
        {
            SetSignal([]);
            return;
        }
        if (_ori_signal_height > 0)
            _ui_signal?.Height = _ori_signal_height;
        LayOutMarks(new ObjectiveState[count], firstName: 0);
    }

    public void SetSignal(ObjectiveState[] states)
    {
        if (ShowsMarks)
        {
            LayOutMarks(states, firstName: 1);
            return;
        }
        _ui_hit_count?.Text = $"{states.Count(state => state == ObjectiveState.Completed)} / {Practise.num_complete}";
        _ui_last_count?.Text = $"{Math.Max(0, Practise.num_total - states.Count(state => state is ObjectiveState.Completed or ObjectiveState.Failed))}";
    }

    public void HideSignal()
    {
        if (_ui_signal is { } bar)
        {
            // Hidden twice, it still remembers its real height.
            _ori_signal_height = Math.Max(bar.Height, _ori_signal_height);
            bar.Height = 0;
            bar.Object.Active = false;
        }
        _ui_hit_countroot?.Active = false;
        _ui_last_countroot?.Active = false;
    }

    void LayOutMarks(ObjectiveState[] states, int firstName)
    {
        if (_ui_signal is not { } bar || _ui_signal_grid is not { } grid)
            return;
        foreach (var mark in grid.Object.Children.ToArray())
            mark.DestroyNow();
        for (var i = 0; i < states.Length; i++)
        {
            var mark = new SceneObject($"{firstName + i}", grid.Object) { Layer = grid.Object.Layer }.Add<Sprite>();
            mark.Atlas = ResourceLoadManager.Instance.GetAtlas(MARKS);
            (mark.Width, mark.Height, mark.Depth) = ((int)grid.CellWidth, (int)grid.CellHeight, bar.Depth + 1);
            mark.Image = states[i] switch
            {
                ObjectiveState.Undone => "gameInterface_ozd_ball-y",
                ObjectiveState.Completed => "gameInterface_ozd_ball-g",
                ObjectiveState.Failed => "gameInterface_ozd_ball-gray",
                _ => "",
            };
        }
        grid.Reposition();
        bar.Width = (int)(grid.CellWidth * states.Length + SIGNAL_MARGIN);
        grid.Object.LocalPosition = new(0, bar.Height / 2, 0);
    }
}
