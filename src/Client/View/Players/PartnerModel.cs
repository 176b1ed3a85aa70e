namespace Courtlark.Client;

/// <summary>The pet that comes with a player: on the court, or on a screen.</summary>
public sealed class PartnerModel : SparkEffect.ISparkTarget
{
    /// <summary>The item that shows it on a screen; null on the court.</summary>
    public readonly PartnerModelShowItem? modelsi;
    public string layerName = "Player";
    public List<uint> ActionUnlockList = [];

    /// <summary>Effects by action. They hang on the model and are off until their action plays.</summary>
    public readonly Dictionary<uint, SceneObject> ActionEffectObjList = [];
    public uint curActionEffectObjID;

    /// <summary>Seconds that the effect still shows.</summary>
    public float actionEffectTime;
    public bool effectShow;

    public PartnerModel(Player? player, PartnerModelShowItem? msi) => modelsi = msi;

    public uint PartnerModelID { get; private set; }
    public uint PetLevel { get; private set; }
    public SceneObject? sceneObject { get; private set; }
    public Player? player { get; set; }
    public StateAnimator? animator { get; private set; }

    static PartnerConfig Table => GameSystem.Instance.PartnerConfig;

    public void Init(uint modelID, uint level)
    {
        PartnerModelID = modelID;
        PetLevel = level;
        ActionUnlockList = Table.GetActionByPetLevel(modelID, level);
        var shape = Table.GetPartnerModelConfigByID(modelID)?.shape;
        if (ResourceLoadManager.Instance.LoadPrefab($"Object/PartnerModel/Model/{shape}/{shape}", ResourceTag.etPartnerModel) is not { } template)
        {
            Log.Error($"The partner model {modelID} has no shape '{shape}'.");
            return;
        }
        sceneObject = template.Copy();
        GameUtils.SetLayerRecursive(sceneObject, Layers.Number(layerName));
        animator = sceneObject.GetOrAdd<StateAnimator>();
        sceneObject.Active = false;
        foreach (var action in ActionUnlockList)
            PrepareEffect(action, sceneObject);
    }

    void PrepareEffect(uint action, SceneObject model)
    {
        if (Table.GetModelActionInfoByID(PartnerModelID, action) is not { actionEffect: { Length: > 0 } path }
            || ResourceLoadManager.Instance.LoadPrefab(path, ResourceTag.etPlayerBody) is not { } template)
            return;
        var effect = template.Copy(model);
        effect.LocalPosition = Vector3.Zero;
        effect.Active = false;
        ActionEffectObjList[action] = effect;
    }

    public bool CreateAnimation(string[]? specifiedAnims)
    {
        if (specifiedAnims == null || sceneObject == null)
            return false;
        animator ??= sceneObject.GetOrAdd<StateAnimator>();
        return true;
    }

    public void ShowPartnerAniamtor(uint condition)
    {
        if (sceneObject == null || !ActionUnlockList.Contains(condition))
            return;
        ShowPartnerAniamtorLua(Table.GetTriggerByID(condition));
        if (!ActionEffectObjList.TryGetValue(condition, out var effect))
            return;
        if (effectShow && curActionEffectObjID != condition)
            ActionEffectObjList[curActionEffectObjID].Active = false;
        effect.Active = true;
        curActionEffectObjID = condition;
        actionEffectTime = Table.GetModelActionInfoByID(PartnerModelID, condition)?.effectTime ?? 0;
        effectShow = true;
    }

    public void ShowPartnerAniamtorLua(string triggerName) => animator?.Trigger(triggerName);

    public void UpdatePartnerEffect()
    {
        if (!effectShow)
            return;
        actionEffectTime -= Clock.Delta;
        if (actionEffectTime > 0)
            return;
        ActionEffectObjList[curActionEffectObjID].Active = false;
        effectShow = false;
    }

    public void RestoreMaterial() { }
    public void SetSparkMaterial(Material material) { }
    public void Show(bool shown) { }
}
