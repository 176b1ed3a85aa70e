namespace Courtlark.Client;

/// <summary>Dresses a court after it has loaded: its advertising boards, and its effects as the settings allow.</summary>
public sealed class SceneDynamicADLoadManager : Singleton<SceneDynamicADLoadManager>
{
    const string adRootName = "adRoot";

    /// <summary>The kind of effect whose object stays and only stops moving.</summary>
    const uint ANIMATED = 2;

    public void LoadAD(string scene)
    {
        var root = GetADRoot();
        foreach (var ad in GameSystem.Instance.SceneDynamicADConfig.GetSceneDynamicADDataByScene(scene)?.ADs ?? [])
        {
            if (GetADObject(root, ad.node) is not { } board)
                continue;
            board.Active = ad.flag;
            if (ad.flag && board.Get<MeshRenderer>() is { } renderer && ResourceLoadManager.Instance.LoadTextureDefault($"ad/{ad.texture}") is { } picture)
                renderer.Material?.MainTexture = picture;
        }
    }

    public SceneObject? GetADRoot()
    {
        var root = Scenes.Find(adRootName);
        if (root == null)
            Log.Warning("No adRoot GameObject");
        return root;
    }

    public SceneObject? GetADObject(SceneObject? root, string ad) => root == null || ad.Contains(adRootName) ? Scenes.Find(ad) : root.Find(ad);

    /// <summary>Takes the court's effects away when the player has switched them off.</summary>
    public void InitSceneEffect(string scene)
    {
        if (LuaHelper.MatchSceneEffectEnable)
            return;
        foreach (var (kind, name) in GameSystem.Instance.MatchEffectConfig.GetMatchEffectDataByScene(scene)?.Effects ?? [])
        {
            if (name == "" || Scenes.Find(name) is not { } effect)
                continue;
            if (kind != ANIMATED)
                effect.Destroy();
            else
                foreach (var animator in effect.AllBelow<StateAnimator>(inactive: true))
                    animator.Object.Remove(animator);
        }
    }
}
