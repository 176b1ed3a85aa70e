namespace Courtlark.Client;

/// <summary>The testers' panel: commands for the platform server, and switches of this client.</summary>
public sealed partial class CheatHandler : Component
{
    const string AUTO_MATCH = "AUTO_MATCH_STATE";
    const int HOME_WINS = 10;

    /// <summary>Seconds.</summary>
    const int SHORT_MATCH = 13;

    SceneObject calyxObj = null!;

    /// <summary>Which command the values are for; none until one is chosen.</summary>
    string? _cmdStr;

    /// <summary>What the switches were when the panel opened.</summary>
    int tempscore;
    Number tempMatchTime;
    bool tempEnableScore;

    static Debugger Switches => Debugger.Instance;

    /// <summary>The objects below "Commands" are named after the methods that choose them.</summary>
    protected override void OnCreated()
    {
        calyxObj = Object.Need("Calyx/Select");
        foreach (var toggle in Object.Need("Commands").AllBelow<Toggle>(inactive: true))
            toggle.Changed = _ => Object.Send(toggle.Name, toggle);
    }

    protected override void OnStarted()
    {
        (tempscore, tempMatchTime, tempEnableScore) = (Switches.HomeScore, Switches.MatchTime, Switches.EnableScore);
        Bind("DisplayLog", ErrorDisplay.IsEnabled, isOn => ErrorDisplay.IsEnabled = isOn);
        Bind("DisplayServerTime", EngineFramework.Instance.ShowServerTime, isOn => EngineFramework.Instance.ShowServerTime = isOn);
        Bind("CloseAI", !Switches.EnableAI, CloseAI);
        Bind("HomeWin", Switches.HomeScore == HOME_WINS, HomeWin);
        Bind("MatchTime", Switches.MatchTime == SHORT_MATCH, MatchTime);
        Object.Need("CloseBtn").On.Click = OnCloseClick;
        Object.Need("Confirm").On.Click = OnConfirmClick;
        Object.Need("TestMatch").On.Click = OnTestMatch;
        Object.Need("AddAllGoods").On.Click = AddAllGoods;
        Object.Need("RoleAttr/PutBtn").On.Click = OnPutAttrClick;
        Object.Need("cmdSend").On.Click = OnCmdClick;
        SetCalyxState();
        Object.Need("Calyx").On.Click = OnCalyxClick;
    }

    void Bind(string name, bool isOn, Action<bool> changed)
    {
        var toggle = Object.Need<Toggle>(name);
        toggle.On = isOn;
        toggle.Changed = changed;
    }

    protected override void OnFrame()
    {
        if (Input.Down(Key.N) && !Input.Typing && UIManager.Instance is { } screens && screens.CreateUI("Prefab/GUI/UICreateTeam") is { } screen)
            screens.BringPanelForward(screen);
    }

    public void SetLevel(Toggle toggle) => Choose(toggle, "SetLevel");
    public void SetExp(Toggle toggle) => Choose(toggle, "SetExp");
    public void SetHp(Toggle toggle) => Choose(toggle, "SetHp");
    public void SetVip(Toggle toggle) => Choose(toggle, "SetVip");
    public void PassCareer(Toggle toggle) => Choose(toggle, "PassCareer");
    public void PassTour(Toggle toggle) => Choose(toggle, "PassTour");
    public void WinPoint(Toggle toggle) => Choose(toggle, "AddWeekPoint");
    public void AddTask(Toggle toggle) => Choose(toggle, "AddTask");
    public void AddQualifyingNewerScore(Toggle toggle) => Choose(toggle, "AddQualifingNewerScore");
    public void AddTourNewScore(Toggle toggle) => Choose(toggle, "AddTourNewerScore");
    public void FinishTask(Toggle toggle) => Choose(toggle, "FinishTask");
    public void DirectBuy(Toggle toggle) => Choose(toggle, "DirectBuy");
    public void OnDarkRoom(Toggle toggle) => Choose(toggle, "DarkRoom");
    public void OnCustomizeRoom(Toggle toggle) => Choose(toggle, "CustomizeRoom");
    public void OnSetRoleRank(Toggle toggle) => Choose(toggle, "SetRoleRank");

    public void AddGoods(Toggle toggle)
    {
        Log.Info("-AddGoods--toggle--");
        Choose(toggle, "AddGoods");
    }

    void Choose(Toggle toggle, string command)
    {
        if (toggle.On)
            _cmdStr = command;
    }

    string Value(int number) => Object.Need<TextInput>($"Val{number}").Text;

    void OnConfirmClick(SceneObject _)
    {
        if (Value(1).Length > 0)
            Send($"{_cmdStr}({TableCell.Int(Value(1))},{TableCell.Int(Value(2))});");
    }

    void AddAllGoods(SceneObject _)
    {
        if (Value(1).Length > 0)
            Send($"SetSuper({TableCell.Int(Value(1))});");
    }

    void OnCmdClick(SceneObject _)
    {
        if (Object.Need<TextInput>("cmdInput/InputLable").Text is { Length: > 0 } text)
            Send(text);
    }

    static void Send(string command) => PlatNetwork.Instance.GMCommondExcuReq(new() { commond_str = command });

    void OnCloseClick(SceneObject _)
    {
        UIManager.Instance?.m_uiRootBasePanel?.Find("UIHall(Clone)")?.Active = true;
        Object.Destroy();
    }

    void OnTestMatch(SceneObject _) { }

    /// <summary>Whether players may let the computer play for them.</summary>
    void OnCalyxClick(SceneObject _)
    {
        calyxObj.Active = !calyxObj.Active;
        Prefs.Set(AUTO_MATCH, calyxObj.Active ? 1 : 0);
    }

    void SetCalyxState() => calyxObj.Active = Prefs.Get(AUTO_MATCH, 0) == 1;

    void CloseAI(bool isOn) => Switches.EnableAI = !isOn;

    void HomeWin(bool isOn) => Switches.HomeScore = isOn ? HOME_WINS : tempscore;

    void MatchTime(bool isOn)
    {
        Switches.EnableScore = !isOn && tempEnableScore;
        Switches.MatchTime = isOn ? SHORT_MATCH : tempMatchTime;
    }
}
