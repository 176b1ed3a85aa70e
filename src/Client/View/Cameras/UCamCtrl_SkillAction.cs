namespace Courtlark.Client;

/// <summary>A camera with a motion of its own, which shows one skill and then hands back to the match camera.</summary>
public sealed class UCamCtrl_SkillAction : Component, PlayerActionEventHandler.IListener, IOnlooker, IGone
{
    /// <summary>The cameras made so far, by the name of their motion.</summary>
    static readonly Dictionary<string, SceneObject> objects = [];

    string animName = "";
    Player? player;
    UCamCtrl_MatchNew? _mainCam;
    StateAnimator? animator;
    float timeScaleBackup;
    bool timeScaleModified;
    GameMatch? match;
    UBasketball? ball;

    static Client? Client => GameSystem.Instance.mClient;

    public static void Play(Player player, string animName, UCamCtrl_MatchNew? mainCamera)
    {
        using ProfileTool section = new("CamSkillAction.Play");
        if (objects.TryGetValue(animName, out var made))
        {
            if (made.Active)
                return;
            made.Need<UCamCtrl_SkillAction>().Bind(animName, player, mainCamera);
            made.Active = true;
        }
        else
        {
            if (ResourceLoadManager.Instance.LoadPrefab("Prefab/Camera/" + animName) is not { } template)
            {
                Log.Error($"There is no camera for the skill action {animName}.");
                return;
            }
            made = template.Copy();
            made.GetOrAdd<UCamCtrl_SkillAction>().Bind(animName, player, mainCamera);
            objects[animName] = made;
        }
        mainCamera?.Enabled = false;
        ShowMatchCamera(mainCamera, false);
    }

    /// <summary>For whatever ends play while such a camera is on.</summary>
    public static void FinishAll()
    {
        foreach (var camera in objects.Values)
            if (camera.Active)
                camera.Need<UCamCtrl_SkillAction>().OnFinish();
    }

    /// <summary>The match camera is off meanwhile: it saves a render, and name plates follow the skill camera.</summary>
    static void ShowMatchCamera(UCamCtrl_MatchNew? mainCamera, bool shown)
    {
        if (mainCamera != null)
            mainCamera.Object.Get<Camera>()?.Enabled = shown;
    }

    void Bind(string name, Player who, UCamCtrl_MatchNew? mainCamera) => (animName, player, _mainCam) = (name, who, mainCamera);

    protected override void OnCreated() => animator = Object.Get<StateAnimator>();

    protected override void OnStarted() => PlaceAtPlayer();

    protected override void OnEnabled()
    {
        animator?.Restart();
        PlaceAtPlayer();
        timeScaleBackup = NormalTimeScale();
        match = Client?.mCurMatch;
        ball = match?.mCurScene?.mBall;
        ball?.onRebound += OnRebound;
        foreach (var other in match?.playerMgr.m_Players ?? [])
            other.eventHandler?.AddListener(this);
    }

    /// <summary>Another skill camera may have slowed the game already; that pace is not the one to come back to.</summary>
    static float NormalTimeScale()
    {
        foreach (var camera in objects.Values)
            if (camera.Get<UCamCtrl_SkillAction>() is { timeScaleModified: true } slowing)
                return slowing.timeScaleBackup;
        return Client?.timeScale ?? 1;
    }

    void PlaceAtPlayer()
    {
        if (player == null || animator == null)
            return;
        var place = IM.Utils.Convert(player.position);
        animator.Set("PlayerX", place.X);
        animator.Set("PlayerY", place.Y);
        animator.Set("PlayerZ", place.Z);
    }

    protected override void OnDisabled()
    {
        ball?.onRebound -= OnRebound;
        foreach (var other in match?.playerMgr.m_Players ?? [])
            other.eventHandler?.RemoveListener(this);
        (ball, match) = (null, null);
        ShowMatchCamera(_mainCam, true);

        // Even if the match has ended meanwhile, so that the hall and the next match aren't slowed down.
        if (timeScaleModified)
            Client?.timeScale = timeScaleBackup;
        timeScaleModified = false;
    }

    protected override void OnDestroyed() => objects.Remove(animName);

    void OnRebound(UBasketball ball) => OnFinish();

    void PlayerActionEventHandler.IListener.OnEvent(PlayerActionEventHandler.AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent is PlayerActionEventHandler.AnimEvent.eIntercepted or PlayerActionEventHandler.AnimEvent.eBlock)
            OnFinish();
    }

    /// <summary>The camera's clip calls it too.</summary>
    public void OnFinish()
    {
        Object.Active = false;
        if (_mainCam != null)
            _mainCam.Enabled = true;
    }

    /// <summary>Called by the camera's clip.</summary>
    public void PlaySpeed(float speed)
    {
        timeScaleModified = true;
        Client?.timeScale = speed;
    }

    bool IGone.IsGone => this == null;
}
