namespace Courtlark.Client;

public enum LoadSceneState
{
    NotLoading,
    Loading,
    LoadingFinish,
}

/// <summary>How far <see cref="SceneManager"/> is with a scene switch.</summary>
public sealed class AsyncOp
{
    public float progress { get; internal set; }
    public bool isDone { get; internal set; }
}

/// <summary>Switches scenes, then collects garbage, starts the music and raises the scene-loaded event.</summary>
public sealed class SceneManager : MonoSingleton<SceneManager>
{
    static readonly string[] uiScenes = [GlobalConst.SCENE_STARTUP, GlobalConst.SCENE_HALL, GlobalConst.SCENE_MATCH];

    public Action? OnSceneLoad;

    public string NowSceneName { get; set; } = "";
    public string BeforeSceneName { get; set; } = "";
    public LoadSceneState CurrentSceneState { get; set; }
    public bool IsLoading => CurrentSceneState == LoadSceneState.Loading;

    protected override void OnCreated()
    {
        base.OnCreated();
        NowSceneName = BeforeSceneName = Scenes.Active;
        Object.SurvivesScenes = true;
        Scenes.Loaded += BeginIn;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Scenes.Loaded -= BeginIn;
    }

    /// <summary>A manager created before the first scene takes its names from that scene.</summary>
    void BeginIn(string name, bool added)
    {
        if (NowSceneName == "")
            NowSceneName = BeforeSceneName = name;
    }

    /// <summary>False while another scene loads, and for the current scene or "Loading".</summary>
    public bool ChangeScene(string vSceneName, bool unload = true, bool async = false, Action? onSceneLoaded = null)
    {
        Log.Info($"ChangeScene:{vSceneName}");
        if (vSceneName == GlobalConst.SCENE_LOADING)
        {
            onSceneLoaded?.Invoke();
            return false;
        }
        if (IsLoading)
            return false;
        if (uiScenes.Contains(BeforeSceneName) && vSceneName == GlobalConst.SCENE_GAME)
        {
            // The match's loading screen loads the court scene itself.
            NowSceneName = BeforeSceneName = GlobalConst.SCENE_GAME;
            return true;
        }
        if (string.IsNullOrEmpty(vSceneName) || vSceneName == NowSceneName)
            return false;
        LoadSceneAsync(vSceneName, onSceneLoaded);
        return true;
    }

    /// <summary>Whether the switch leaves a match, and so needs the loading screen.</summary>
    public bool FromMatchToUI(string newScene) => NowSceneName == GlobalConst.SCENE_GAME && uiScenes.Contains(newScene);

    public Loading? ChangeSceneSimple(string vSceneName) => Scenes.Load(vSceneName);

    public AsyncOp LoadSceneAsync(string vSceneName, Action? act = null)
    {
        if (IsLoading)
            Log.Error($"SceneManager LoadSceneAsync isloading error: {vSceneName}");
        CurrentSceneState = LoadSceneState.Loading;
        var handle = new AsyncOp();
        Run(LoadSceneWait(vSceneName, ChangeSceneSimple(vSceneName), handle, act));
        return handle;
    }

    IEnumerator<Wait> LoadSceneWait(string name, Loading? loading, AsyncOp handle, Action? act)
    {
        float Progress() => loading?.Progress ?? 1;

        yield return Wait.Frame;
        while (loading is { Done: false })
        {
            handle.progress = 0.8f * Progress();
            yield return Wait.Frame;
        }
        SceneLoadedSetting(name);
        handle.progress = 0.85f * Progress();
        yield return Wait.Frame;
        LuaScriptMgr.Instance?.LuaGC();
        if (ConfigManager.Instance.TryGetConfig<CommonConfig>(out var common) && common.GetUInt("ClearTranslatorCrossScene") == 1)
            GC.Collect();
        handle.progress = 0.9f * Progress();
        yield return Wait.Frame;
        PlayerSceneMusic(name);
        handle.progress = 0.95f * Progress();
        yield return Wait.Frame;
        act?.Invoke();
        handle.progress = Progress();
        handle.isDone = true;
    }

    public void PlayerSceneMusic(string vName)
    {
        var audio = AudioManager.Instance;
        if (audio.mute || vName is not (GlobalConst.SCENE_CHECKVERSION or GlobalConst.SCENE_HALL or GlobalConst.SCENE_MATCH))
            return;
        var player = new BGMPlayer(BGMPlayer.PlaySequence.eNormal);
        for (var i = 1; i <= 9; i++)
            player.m_tracks.Add(new() { name = $"UIBgm/Bgm{i:D2}", interval = 1 });
        player.Play(BGMPlayer.PlaySequence.eNormal);
        audio.m_bgmPlayer = player;
        if (vName != GlobalConst.SCENE_CHECKVERSION && audio.m_BgmChannel is { } channel)
            channel.volume = GameSystem.Instance.CommonConfig.GetFloat("gOutMatchBGMVolume");
    }

    public void SceneLoadedSetting(string vSceneName)
    {
        BeforeSceneName = NowSceneName.Length > 0 ? NowSceneName : vSceneName;
        NowSceneName = vSceneName;
        CurrentSceneState = LoadSceneState.NotLoading;
        OnSceneLoad?.Invoke();
    }
}
