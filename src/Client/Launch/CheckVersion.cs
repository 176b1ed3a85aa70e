using static Courtlark.Client.GameSystemSateManager;

namespace Courtlark.Client;

/// <summary>The launch scene: first pictures, then a film, then the updates.</summary>
public sealed class CheckVersion : Component
{
    // Seconds: an image stands, then it fades.
    const float SPLASH_DELAY = 2, SPLASH_FADE = 1;

    readonly List<SceneObject> m_SplashList = [];
    SceneObject m_VersionUpdate = null!, m_Splash = null!;
    CGPlayer _CGPlayer = null!;
    int m_idx;

    protected override void OnCreated()
    {
        EngineFramework.mainThreadID = Environment.CurrentManagedThreadId;
        // Clearing the event below would cut the old manager off from changes of state.
        AnnouncementManager.Instance.Destroy();
        OnGameSystemSateChange = null;
        GameSystemSateManager.GameState = GameSystemSate.GAME_STATE_CHECK;
        _ = LoginManager.Instance;
        m_VersionUpdate = Object.Need("VersionUpdate");
        m_Splash = Object.Need("Splash");
        _CGPlayer = Object.Need<CGPlayer>();
    }

    protected override void OnStarted()
    {
        UIManager.AdaptiveUI();
        ThirdPartManager.FRUpdateNetworkState();
        _CGPlayer.onCGOver += _CheckVersion;
        if (EngineFramework.IsApplicationRestart)
        {
            EngineFramework.IsApplicationRestart = false;
            _CheckVersion();
        }
        else
        {
            m_Splash.Active = true;
            Run(ReadSplashConfig());
        }
        LuaScriptMgr.Instance?.Destroy();
    }

    protected override void OnFrame() => AudioManager.Instance.Update();

    IEnumerator<Wait> ReadSplashConfig()
    {
        var file = LaunchConfig.Locate("Splash/ChannelSplash.txt");
        Log.Info($"闪屏配置文件路径===>{file}");
        yield return Wait.Frame;
        var line = LaunchConfig.FirstLine(file);
        if (line == "")
            Log.Error("读取闪屏动画配置文件失败！");
        if (string.IsNullOrEmpty(line) || !ParseConfig(line))
        {
            _CheckVersion();
            yield break;
        }
        m_SplashList.AddRange(m_Splash.Children);
        m_SplashList.ForEach(image => image.Active = false);
        _Play();
    }

    /// <summary>Adds this channel's logo as the second image. Column 1 lists the logos as "id:suffix&amp;id:suffix". False: it is malformed.</summary>
    bool ParseConfig(string line)
    {
        if (line.Split('\t') is not [_, var logos, ..])
            return Malformed();
        var channel = LoginManager.Instance.GetAreaId();
        if (channel == LoginManager.LOCAL_CHANNEL || PlatformPrivilegeManager.IOS)
            return true;
        foreach (var entry in logos.Split('&').Select(logo => logo.Split(':')))
        {
            if (!int.TryParse(entry[0], out var id))
                return Malformed();
            if (id != channel || channel == LoginManager.SERVICE_CHANNEL && BuildParamGetter.Channel != "official_taptap")
                continue;
            if (entry.Length < 2)
                return Malformed();
            AddChannelLogo(entry[1]);
            break;
        }
        return true;

        static bool Malformed()
        {
            Log.Error("请检查配置文件格式是否正确===>ChannelSplash");
            return false;
        }
    }

    void AddChannelLogo(string suffix)
    {
        var logo = new SceneObject("ChannelLogo", m_Splash) { Layer = m_Splash.Layer, Index = 1 }.Add<Sprite>();
        (logo.Width, logo.Height, logo.Depth) = (1560, 840, 2);
        (logo.Atlas, logo.Image) = (ResourceLoadManager.Instance.GetAtlas("Atlas/Splash/Splash"), $"channelLogo{suffix}");
    }

    /// <summary>Shows the next image; the end of its fade calls this again.</summary>
    void _Play()
    {
        if (m_idx > 0)
            m_SplashList[m_idx - 1].Active = false;
        if (m_idx == m_SplashList.Count)
        {
            if (_CGPlayer.PlayCGEnabled)
                _CGPlayer.PlayCG(CGPlayer.MAIN_MOVIE);
            else
                _CheckVersion();
            return;
        }
        var image = m_SplashList[m_idx];
        if (image == null)
        {
            Log.Error("The logo object you want to animate was null !!");
            _CheckVersion();
            return;
        }
        image.Active = true;
        var fade = image.Add<AlphaTween>();
        (fade.From, fade.To, fade.Seconds, fade.Delay, fade.Finished) = (1, 0, SPLASH_FADE, SPLASH_DELAY, _Play);
        fade.Restart();
        ScreenShotUtil.ClearPictureCachePath();
        m_idx++;
    }

    void _CheckVersion()
    {
        m_Splash.Active = false;
        m_VersionUpdate.Active = true;
        m_VersionUpdate.Need("Logo1").Active = m_VersionUpdate.Need("Bg1").Active = true;
        m_VersionUpdate.Need("LogoAppios").Active = m_VersionUpdate.Need("BgAppios").Active = false;
        SceneManager.Instance.PlayerSceneMusic(GlobalConst.SCENE_CHECKVERSION);
    }
}
