namespace Courtlark.Client;

/// <summary>Creates effects, which the caller has to close again.</summary>
public sealed class SpecialEffectManager : Singleton<SpecialEffectManager>
{
    public SceneObject? ShowSpecialEffect(string effectname, Vector3 effectposition, Quaternion effectrotation, SceneObject? effectparent) =>
        ShowSpecialEffect(ResourceLoadManager.Instance.GetResources(GlobalConst.DIR_EFFECT + effectname) as SceneObject,
            effectposition, effectrotation, effectparent);

    public SceneObject? ShowSpecialEffect(string effectname, SceneObject? effectparent) =>
        ShowSpecialEffect(effectname, Vector3.Zero, Quaternion.Identity, effectparent);

    public SceneObject? ShowSpecialEffect(SceneObject? effectPrefab, Vector3 effectposition, Quaternion effectrotation, SceneObject? effectparent)
    {
        if (effectPrefab == null)
            return null;
        var effect = effectPrefab.Copy(effectparent);
        effect.LocalPosition = effectposition;
        effect.LocalRotation = effectrotation;
        effect.Scale = Vector3.One;
        return effect;
    }

    public SceneObject? ShowSpecialEffect(SceneObject? effectPrefab, SceneObject? effectparent) =>
        ShowSpecialEffect(effectPrefab, Vector3.Zero, Quaternion.Identity, effectparent);

    public void CloseSpecialEffect(SceneObject? effect) => effect?.Destroy();
}
