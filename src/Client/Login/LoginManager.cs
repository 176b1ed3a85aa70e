namespace Courtlark.Client;

/// <summary>Signs the player in when the first scene is there. Without an account service he has an account of his own here.</summary>
public sealed class LoginManager : Singleton<LoginManager>
{
    public LoginManager() => Scenes.Loaded += OnSceneLoadOver;

    public void SetTouchEnable(bool enable) { }
    public void OnApplicationPause(bool paused) { }
    public string GetAreaId() => "1";

    /// <summary>The player leaves his account.</summary>
    public void CancelLogin()
    {
        PersistentMessagesHandler.UnRegister();
        CommonFunction.Logout();
    }

    public override void Destroy()
    {
        base.Destroy();
        Scenes.Loaded -= OnSceneLoadOver;
    }

    void OnSceneLoadOver(string scene, bool added)
    {
        if (scene == GlobalConst.SCENE_STARTUP)
            EngineFramework.Instance.Run(SignIn());
    }

    /// <summary>Whoever comes back from the hall arrives before the change of scenes is over.</summary>
    static IEnumerator<Wait> SignIn()
    {
        while (SceneManager.Instance.IsLoading)
            yield return Wait.Frame;
        GameSystem.mTime = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        var answer = LocalAccount.Enter();
        MainPlayer.Instance.AccountID = answer.player_id;
        PlatNetwork.Instance.EnterPlat(answer);
    }
}
