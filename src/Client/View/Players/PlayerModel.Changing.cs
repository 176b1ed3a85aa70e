using Loader;

namespace Courtlark.Client;

/// <summary>A player's dressed body. This part changes items during a match: at certain plays, or with the distance to the nearest player.</summary>
public sealed partial class PlayerModel
{
    /// <summary>Worn items that can change: the slot they are in (0: on the body) and their stage (0: as they began).</summary>
    readonly OrderedDictionary<uint, (uint Slot, uint Stage)> canDeformationList = [];

    /// <summary>Effects that show while such an item changes.</summary>
    readonly Dictionary<uint, SceneObject> canDeformationEffectObj = [];
    bool effectShow;

    /// <summary>Seconds.</summary>
    float canDeformationEffectCD;
    uint curDeformationFashionID;

    /// <summary>Worn items that are animated by the distance to the nearest player.</summary>
    readonly OrderedDictionary<uint, SceneObject> controalFshionObj = [];
    string curNeedPlayAnim = "", lastPlayAnim = "", nextAnimName = "";
    string collectAnimName = "", collectAnimIdlName = "", releaseAnimName = "", releaseAnimIdlName = "";

    static FashionDeformationConfig Changes => GameSystem.Instance.FashionDeformationConfig;

    /// <summary>Conditions are written "type:value&amp;type:value".</summary>
    static IEnumerable<(int Type, uint Value)> ConditionsOf(FashionDeformationData.FashionDeformationInfo stage)
    {
        foreach (var piece in stage.deformationCondition.Split('&', StringSplitOptions.RemoveEmptyEntries))
            if (piece.Split(':') is [var type, var value] && int.TryParse(type, out var kind) && uint.TryParse(value, out var number))
                yield return (kind, number);
    }

    public void CheckFshionDeformation(uint fashionID, uint partID)
    {
        if (Outfits.GetConfig(fashionID) is { deformation: not 0 })
            canDeformationList.TryAdd(fashionID, (partID, 0));
        foreach (var item in canDeformationList.Keys)
        {
            if (Changes.GetFashionDeformationConfigByID(item) is not { } change)
                continue;
            foreach (var stage in change.FashionDeformationList)
                foreach (var (type, value) in ConditionsOf(stage))
                    if (type == (int)FashionDeformationCondition.matchTime)
                        player.deformationTimeList.Add(value);
            if (!canDeformationEffectObj.ContainsKey(item) && change.showEffects != ""
                && CLoaderHelper.Instance.LoadAsset<SceneObject>(change.showEffects, ResourceTag.etPlayerBody) is { } template)
            {
                var effect = template.Copy(gameObject);
                effect.LocalPosition = Vector3.Zero;
                effect.Active = false;
                canDeformationEffectObj[item] = effect;
            }
        }
    }

    public void UpdateFashionDeformation(int conditionType, uint values)
    {
        // An item that is put on here may change, too, but not at the same play.
        var count = canDeformationList.Count;
        for (var i = 0; i < count; i++)
        {
            var (item, (slot, stage)) = canDeformationList.GetAt(i);
            if (Changes.GetFashionDeformationConfigByID(item) is not { } change)
                continue;
            var next = change.isLoop == 1 && stage == change.FashionDeformationList.Count ? 1 : stage + 1;
            if (Changes.GetDeformationStageInfo(item, next) is not { } wanted || wanted.currentStage != next
                || !ConditionsOf(wanted).Any(condition => condition.Type == conditionType && condition.Value <= values))
                continue;
            var worn = stage == 0 ? item : Changes.GetDeformationStageInfo(item, stage)?.next_fashion ?? item;
            if (slot == 0)
                DelectFashionObj(worn);
            TakeOff(worn, slot);
            ShowChange(item, change.showEffectTime);
            PutOn(wanted.next_fashion, slot);
            if (slot == 0)
                MergeAgain();
            canDeformationList.SetAt(i, item, (slot, next));
        }
    }

    void ShowChange(uint item, float seconds)
    {
        foreach (var other in canDeformationEffectObj.Values)
            other.Active = false;
        if (!canDeformationEffectObj.TryGetValue(item, out var effect))
            return;
        effect.Active = true;
        curDeformationFashionID = item;
        effectShow = true;
        canDeformationEffectCD = seconds;
    }

    void MergeAgain()
    {
        var whole = GameUtils.CombineSkin(gameObject!, fashionHideInfo);
        if (whole.Get<Renderer>() is not { Material: { } material } renderer)
            return;
        material.Set("_Grey", enableGrey ? GREY : 0);
        Mark(material);
        m_SparkEffect?.RefreshMaterial(material.MainTexture);
        mOriginalMtl = renderer.SharedMaterial;
    }

    public void UpdateFashionDeformationEffect()
    {
        if (!effectShow)
            return;
        canDeformationEffectCD -= Clock.Delta;
        if (canDeformationEffectCD > 0)
            return;
        canDeformationEffectObj.GetValueOrDefault(curDeformationFashionID)?.Active = false;
        effectShow = false;
    }

    public void DelectFashionObj(uint fashionID)
    {
        if (fashionID == 0)
        {
            Log.Info($"fashion item id is : {fashionID}");
            return;
        }
        if (ItemOf(fashionID) is not { } item || !item.fashion_matchs.TryGetValue(BodyTypeName, out var match))
            return;
        foreach (var child in gameObject!.Children)
            if (match.shape_id.Contains(child.Name))
            {
                child.Destroy();
                return;
            }
    }

    void TakeControl(uint itemId, SceneObject item, ClipPlayer clips, FashionControlData control)
    {
        player.isWearControlFashion = true;
        collectAnimName = Add(control.collectAnimationName);
        releaseAnimName = Add(control.releaseAnimationName);
        collectAnimIdlName = Add(control.collectAnimationIdl);
        releaseAnimIdlName = Add(control.releaseAnimationIdl);
        controalFshionObj[itemId] = item;

        string Add(string clip)
        {
            if (clip.Split('@') is not [var path, var name])
                return "";
            if (CLoaderHelper.Instance.LoadAsset<Clip>(path, name, ResourceTag.etPlayerAnim) is { } found)
                clips.Add(found);
            return name;
        }
    }

    public void UpdateCheckFashionControal()
    {
        if (!player.isWearControlFashion || controalFshionObj.Count == 0)
            return;
        var (id, item) = controalFshionObj.GetAt(0);
        if (GameSystem.Instance.FashionControlConfig.GetFashionControlConfigByFashionID(id) is not { } control || NearestDistance() is not { } distance
            || item == null || item.Get<ClipPlayer>() is not { } clips)
            return;
        var isNear = distance <= control.conditionValue;
        curNeedPlayAnim = isNear ? collectAnimName : releaseAnimName;
        nextAnimName = isNear ? collectAnimIdlName : releaseAnimIdlName;
        if (lastPlayAnim != curNeedPlayAnim)
        {
            clips.Play(curNeedPlayAnim);
            lastPlayAnim = curNeedPlayAnim;
        }
        if (!clips.IsPlaying(curNeedPlayAnim))
            clips.Play(nextAnimName);
    }

    Number? NearestDistance()
    {
        Number? nearest = null;
        foreach (var other in player.match.playerMgr.m_Players)
            if (other != player && MatchUtils.HorizonalDistance(other.position, player.position) is var distance && (nearest == null || distance < nearest))
                nearest = distance;
        return nearest;
    }
}
