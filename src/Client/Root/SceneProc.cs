namespace Courtlark.Client;

/// <summary>Starts what is due when the first scene or the hall is entered: the music, and the news that the team has gone up a level.</summary>
public sealed class SceneProc : MonoSingleton<SceneProc>
{
    const int HALL_TRACKS = 5;
    const int POPUP_DEPTH = 20;

    /// <summary>The team level whose pop-up is left out, as it is announced elsewhere.</summary>
    const uint SILENT_LEVEL = 2;

    static readonly string[] redDots = ["Role", "Squad", "RoleDetail"];

    string curScene = "";

    public bool InNormalLevel => Scenes.Active == GlobalConst.SCENE_HALL;

    /// <summary>The scripts are about to be restarted.</summary>
    static bool IsRestarting => (LuaScriptMgr.Instance?.GetLuaTable("Scene")?["params"] as LuaTable)?["reStart"] is true;

    protected override void OnCreated()
    {
        base.OnCreated();
        _ = EngineFramework.Instance;
    }

    protected override void OnStarted() => Initialize();

    public void Initialize()
    {
        curScene = Scenes.Active;
        if (curScene == GlobalConst.SCENE_STARTUP)
            StartMusic();
        ShowTeamUpgradeWhenDue();
    }

    static void StartMusic()
    {
        App.StaysAwake = true;
        var audio = AudioManager.Instance;
        if (audio.m_bInited)
        {
            audio.UpdateByAudioSettings();
            return;
        }
        audio.Init();
        var player = new BGMPlayer(BGMPlayer.PlaySequence.eNormal);
        player.m_tracks.Add(new() { name = GlobalConst.START_BGM, interval = 1 });
        for (var i = 1; i <= HALL_TRACKS; i++)
            player.m_tracks.Add(new() { name = $"UIBgm/Bgm{i:D2}", interval = 1 });
        player.Play(BGMPlayer.PlaySequence.eNormal);
        audio.m_bgmPlayer = player;
        audio.m_BgmChannel!.volume = 1;
    }

    protected override void OnFrame()
    {
        if (!EngineFramework.IsApplicationRestart && UIManager.Instance is { showTeamUpgrade: true } && Scenes.Find("GoodsAcquirePopup(Clone)") == null)
            ShowTeamUpgradeWhenDue();
    }

    void ShowTeamUpgradeWhenDue()
    {
        if (UIManager.Instance is not { showTeamUpgrade: true } screens || !InNormalLevel || IsRestarting)
            return;
        screens.showTeamUpgrade = false;
        ShowTeamUpgrade(screens);
    }

    static void ShowTeamUpgrade(UIManager screens)
    {
        if (MainPlayer.Instance.Level == SILENT_LEVEL)
            return;
        screens.CreateUIRoot(false);
        var popup = CommonFunction.InstantiateObject("Prefab/GUI/TeamUpgradePopup", screens.m_uiRootBasePanel);
        if (popup?.Get<Panel>() is { } panel)
            panel.Depth = POPUP_DEPTH;
        foreach (var dot in redDots)
            LuaScriptMgr.Instance?.CallLuaFunction("UpdateRedDotHandler.MessageHandler", dot);
    }
}
