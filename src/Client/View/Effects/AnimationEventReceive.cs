namespace Courtlark.Client;

/// <summary>
/// Shows the effects that a suit has for a clip, while the clip plays. "flag#bone#effect" hangs on a bone, and "flag#effect" on the whole model; with
/// the flag 1 the latter is created only once, and stays.
/// </summary>
public sealed class AnimationEventReceive : Component
{
    const string LASTS = "1";
    const int EFFECT_ORDER = 3;

    ModelShowItem? msi;

    /// <summary>The parameter of the clip whose effects are shown; empty for none.</summary>
    string aerParam = "";

    protected override void OnStarted() => msi = Object.Parent?.Get<ModelShowItem>();

    /// <summary>Gets "clip|id", with the suit's id.</summary>
    public void AnimationReceive(string parameter)
    {
        if (SuitOf(parameter) is not var (clip, suit) || Model is not { } model)
            return;
        aerParam = parameter;
        if (!suit.display_action_effectDic.TryGetValue(clip, out var effects))
            return;
        foreach (var effect in effects)
            Show(model, effect);
        CommonFunction.SetEffectSortOrder(model, EFFECT_ORDER);
    }

    public void AnimationFinishReceive(string parameter)
    {
        if (SuitOf(parameter) is not var (clip, suit) || Model is not { } model)
            return;
        aerParam = "";
        foreach (var effect in suit.display_action_effectDic.GetValueOrDefault(clip) ?? [])
            Remove(model, effect, evenLasting: false);
    }

    public void SetLayer(SceneObject what, int layer) => GameUtils.SetLayerRecursive(what, layer);

    /// <summary>Removes the effects of a clip that is cut short because the model is hidden.</summary>
    protected override void OnDisabled()
    {
        if (aerParam != "")
            AnimationFinishReceive(aerParam);
    }

    internal static void Remove(SceneObject model, string effect, bool evenLasting)
    {
        switch (effect.Split('#'))
        {
            case [_, var bone, _]:
                BoneOf(model, bone)?.Children.FirstOrDefault()?.Destroy();
                break;
            case [var flag, var name] when evenLasting || flag != LASTS:
                model.Find(name)?.Destroy();
                break;
        }
    }

    SceneObject? Model => msi?.playerModel?.gameObject;

    static (string Clip, FashionExclusive Suit)? SuitOf(string parameter) =>
        parameter.Split('|') is [var clip, var id, ..] && uint.TryParse(id, out var number)
            && ConfigManager.Instance.TryGetConfig<FashionExclusiveConfig>(out var suits) && suits.GetFashionExclusiveCfg(number) is { } suit ? (clip, suit) : null;

    static SceneObject? BoneOf(SceneObject model, string format) => GameUtils.FindChildRecursive(model, format.Replace("{0}", "Bip001"));

    static void Show(SceneObject model, string effect)
    {
        switch (effect.Split('#'))
        {
            case [_, var format, var name]:
                if (ResourceLoadManager.Instance.LoadPrefab($"Object/Effect/{name}", ResourceTag.etPlayerBody) is not { } template)
                    return;
                var bone = BoneOf(model, format);
                bone?.Children.FirstOrDefault()?.Destroy();
                var hung = template.Copy(bone);
                if (bone != null)
                    GameUtils.SetLayerRecursive(hung, model.Layer);
                break;
            case [var flag, var name] when flag != LASTS || model.Find(name) == null:
                if (CommonFunction.InstantiateObject($"Object/Effect/{name}", model) is not { } made)
                    return;
                GameUtils.SetLayerRecursive(made, model.Layer);
                (made.Name, made.LocalPosition, made.Scale) = (name, Vector3.Zero, Vector3.One);
                break;
        }
    }
}
