namespace Courtlark.Client;

/// <summary>Explains the rules of a mode. It closes by itself, and the player may ask not to see it again.</summary>
public sealed class UIMatchRule : Component
{
    const string PATH = "Prefab/GUI/MatchRule";
    const float GAP = 12;

    public Action? onOK;
    public GameMatch? match;

    static string? Account => MainPlayer.Instance.AccountID;

    static string KeyOf(GameMatch match) => $"DontPromptRule_{Account}_{match.leagueType}_{match.matchType}";

    /// <summary>Null if the player has asked not to see these rules again.</summary>
    public static UIMatchRule? Create(GameMatch match)
    {
        if (CustomPlayerPrefs.GetInt(Account, KeyOf(match), 0) != 0
            || ObjectPoolManager.Instance.TryGetObject(PATH, PoolLifeTime.Free) is not { } popup)
            return null;
        ObjectPoolManager.ResetParent(popup, UIManager.Instance?.m_uiRootBasePanel, Vector3.Zero, Vector3.One);
        popup.Active = true;
        var rule = popup.GetOrAdd<UIMatchRule>();
        rule.match = match;
        UIManager.Instance?.BringPanelForward(popup);
        return rule;
    }

    protected override void OnStarted()
    {
        var type = match!.matchType;
        var lines = CommonFunction.GetConstString($"MATCH_RULE_{type}").Split('\n');
        var pane = Object.Need("Window/Rule/RulePane");
        var template = pane.Need("1");
        SceneObject? above = null;
        for (var i = 0; i < lines.Length; i++)
        {
            var row = i == 0 ? template : CommonFunction.InstantiateObject(template, pane)!;
            row.Need<Label>("Round/Num").Text = $"{i + 1}";
            row.Need<Label>("Label").Text = lines[i];
            if (above != null && row.Get<Widget>() is { } widget)
            {
                widget.Top = new(above, 0, -GAP);
                widget.FollowEdges();
            }
            above = row;
        }
        pane.Get<MultiLabel>("Title")?.SetText(CommonFunction.GetConstString($"MATCH_TYPE_NAME_{type}"));
        Object.Need("Window/OK").On.Click += OnOKClick;
        Run(OKLater(GameSystem.Instance.CommonConfig.GetFloat("gRuleDisplayTime")));
    }

    public void OnOKClick(SceneObject go)
    {
        var isEnough = Object.Get<Toggle>("Window/DontPrompt") is { On: true };
        CustomPlayerPrefs.SetInt(Account, KeyOf(match!), isEnough ? 1 : 0);
        CustomPlayerPrefs.Save(Account);
        Close();
    }

    public IEnumerator<Wait> OKLater(float time)
    {
        yield return Wait.Seconds(time);
        Close();
    }

    void Close()
    {
        onOK?.Invoke();
        Object.Destroy();
    }

    protected override void OnDestroyed() => ObjectPoolManager.Instance.Release(Object, PATH, PoolLifeTime.Free);
}
