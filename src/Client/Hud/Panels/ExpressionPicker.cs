namespace Courtlark.Client;

/// <summary>The picker of expressions: animated faces that the player shows over his head.</summary>
public sealed class ExpressionPicker : MatchPanel
{
    /// <summary>An expression travels as a quick message with this added to its id.</summary>
    public const int EXPRESSION_BASE = 10000000;

    const string EXPRESSION_SETTING = "Matchexpression_1";
    const float PICKER_SCALE = 0.4f;

    SceneObject expressionButton = null!;
    Grid expressionGrid = null!;

    /// <summary>The picker has at least one entry.</summary>
    bool bShowExpression;
    bool isCanShowExpression = true;

    /// <summary>Seconds left of the cooldown.</summary>
    float ExpressionCDTime;

    /// <summary>Called when the button is about to open or close the picker.</summary>
    public Action? Toggled { get; set; }

    /// <summary>Whether the button for it is there. Without it the picker closes.</summary>
    public bool IsOffered
    {
        set
        {
            expressionButton.Active = value && bShowExpression;
            if (!value)
                Close();
        }
    }

    internal static ExpressionData? FindExpression(int id) => ConfigManager.Instance.GetConfig<ExpressionConfig>().GetConfig(id);

    /// <summary>Shows an expression's first frame.</summary>
    internal static void ShowExpression(Sprite face, ExpressionData expression)
    {
        face.Atlas = ResourceLoadManager.Instance.GetAtlas(expression.Atlas ?? "");
        face.Image = $"{expression.SpriteName}_1";
        face.NaturalSize();
    }

    /// <summary>The ids that the player has put into the picker.</summary>
    public List<int> GetExpressionSetting()
    {
        var setting = MainPlayer.Instance.playerSetting?.Find(setting => setting.key == EXPRESSION_SETTING);
        Log.Info(setting == null ? "expression Setting is null" : $"expression Setting is:{(setting.value is { Length: > 0 } text ? text : "null")}");
        List<int> ids = [];
        foreach (var entry in setting?.value.Split(',') ?? [])
            if (int.TryParse(entry, out var id))
                ids.Add(id);
        return ids;
    }

    protected override void OnCreated()
    {
        expressionButton = Object.Need("ButtonExpression");
        expressionButton.On.Click = OnClickedExpression;
        expressionGrid = Object.Need<Grid>("ExpressionGrid");
        var template = expressionGrid.Object.Need("ExpressionItem");
        template.Active = false;
        var offered = 0;
        foreach (var (index, id) in GetExpressionSetting().Index())
        {
            if (FindExpression(id) is not { } expression)
                continue;
            var entry = index == 0 ? template : template.Copy(expressionGrid.Object);
            var face = entry.Need<Sprite>("expression");
            ShowExpression(face, expression);
            face.Object.Scale = new(PICKER_SCALE);
            face.Object.On.Click = _ => OnClickExpressionAt(id);
            face.Object.Get<HotKey>()?.TakePlace(offered++);
            entry.Active = bShowExpression = true;
        }
        expressionGrid.Reposition();
    }

    public bool IsOpen => expressionGrid.Object.ActiveInScene;

    public void Close() => expressionGrid.Object.Active = false;

    public void OnClickedExpression(SceneObject go)
    {
        if (!isCanShowExpression)
        {
            CommonFunction.ShowPopupMsg(CommonFunction.GetConstString("UIMATCH_EXPRESSION_NOT_TIME"));
            return;
        }
        Toggled?.Invoke();
        expressionGrid.Object.Active = !expressionGrid.Object.Active && expressionButton.Active;
    }

    public void OnClickExpressionAt(int ID)
    {
        Close();
        isCanShowExpression = false;
        ExpressionCDTime = GameSystem.Instance.CommonConfig.GetFloat("g_ExpressionCD");
        if (FindExpression(ID) is { } expression && MainRole is { } role)
            GameMsgSender.SendGameShortMsg(role, (uint)(ID + EXPRESSION_BASE), (uint)expression.recvType);
    }

    protected override void OnFrame()
    {
        if (!isCanShowExpression && (ExpressionCDTime -= Clock.Delta) <= 0)
            isCanShowExpression = true;
    }
}
