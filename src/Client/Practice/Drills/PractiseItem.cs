namespace Courtlark.Client;

/// <summary>An entry of the hall's list of drills: title, introduction, awards, and a mark once it is passed.</summary>
public sealed class PractiseItem : Component
{
    public delegate void Delegate(PractiseItem item);

    readonly List<SceneObject> _awards = [];
    public Delegate? onEnter;
    Label _title = null!, _intro = null!;
    Grid _bonus_grid = null!;
    SceneObject _mark = null!;
    int _bonus_depth;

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
            _intro.Text = value?.intro ?? "";
            SetAwards(value?.awards);
        }
    }

    /// <summary>The awards of a passed drill are grey.</summary>
    public bool completed
    {
        get => _mark.Active;
        set
        {
            _mark.Active = value;
            foreach (var award in _awards)
                if (award.GetBelow<Sprite>(inactive: true) is { } icon)
                    icon.Image = value ? icon.Image.Replace("edged", "gray") : icon.Image.Replace("gray", "edged");
        }
    }

    protected override void OnCreated()
    {
        _title = Object.Need<Label>("Widget/Title");
        _intro = Object.Need<Label>("Widget/Intro");
        _bonus_grid = Object.Need<Grid>("Widget/BonusGrid");
        _mark = Object.Need("Widget/Mark");
        _bonus_depth = _mark.Need<Widget>().Depth - 1;
        foreach (var button in (string[])["Widget", "Widget/OK"])
            Object.Need(button).On.Click = _ => onEnter?.Invoke(this);
    }

    public void SetAwards(Dictionary<uint, uint>? awards)
    {
        foreach (var old in _bonus_grid.Object.Children.ToArray())
            old.DestroyNow();
        _awards.Clear();
        foreach (var (id, count) in awards ?? [])
        {
            var award = UIManager.Instance!.CreateUI("NumericBonusItem", _bonus_grid.Object)!;
            var (icon, amount) = (award.GetBelow<Sprite>(inactive: true)!, award.GetBelow<Label>(inactive: true)!);
            icon.Image = ImageOf(id) + (completed ? "_gray" : "_edged");
            amount.Text = $"+{count}";
            icon.Depth = amount.Depth = _bonus_depth;
            _awards.Add(award);
        }
        _bonus_grid.Reposition();
    }

    static string ImageOf(uint goods) =>
        goods == GlobalConst.DIAMOND_ID ? "diamond" : goods == GlobalConst.GOLD_ID ? "gold" : goods == GlobalConst.TEAM_EXP_ID ? "exp" : "";
}
