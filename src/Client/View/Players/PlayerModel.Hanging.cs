using Loader;

namespace Courtlark.Client;

/// <summary>What hangs on a node of the body: point items, pendants, and the extras of an outfit.</summary>
public sealed partial class PlayerModel
{
    /// <summary>Hangs a copy on a node, placed there as its template is in the world.</summary>
    static SceneObject Hang(SceneObject template, SceneObject node)
    {
        var copy = template.Copy(node);
        copy.LocalPosition = template.Position;
        copy.LocalRotation = template.Rotation;
        copy.Scale = template.Scale;
        return copy;
    }

    public void _FittingUp(uint itemId, uint partID)
    {
        if (itemId == 0)
        {
            Log.Info($"FittingUp itemId : {itemId}");
            return;
        }
        if (HangItem(itemId, partID) is not { } copy)
            return;
        var control = GameSystem.Instance.FashionControlConfig.GetFashionControlConfigByFashionID(itemId);
        if (control != null && control.fashionID == itemId && control.partID == partID && copy.Get<ClipPlayer>() is { } clips)
            TakeControl(itemId, copy, clips, control);
    }

    SceneObject? HangItem(uint itemId, uint slot)
    {
        if (ItemOf(itemId) is not { } item || !item.fashion_matchs.TryGetValue(BodyTypeName, out var match) || NodeOf(slot) is not { } node
            || CLoaderHelper.Instance.LoadAsset<SceneObject>(PathOf(match.shape_id), ResourceTag.etPlayerBody) is not { } template)
            return null;
        var copy = Hang(template, node);
        RefreshLayer();
        CheckFshionDeformation(itemId, slot);
        return copy;
    }

    public void _FittingDown(uint itemId, uint partID) => TakeDown(itemId, partID, most: 2);

    public void _FittingUpPendant(uint itemId, uint partId)
    {
        if (itemId == 0)
            Log.Info($"_FittingUpPendant itemId : {itemId}");
        else if (ItemOf(itemId) is { } item && item.fashion_matchs.TryGetValue(BodyTypeName, out var match)
            && NodeOf(partId)?.Find(match.shape_id + "(Clone)") == null)
            HangItem(itemId, partId);
    }

    public void _FittingDownPendant(uint itemId, uint partId) => TakeDown(itemId, partId, most: 1);

    void TakeDown(uint itemId, uint slot, int most)
    {
        if (itemId == 0)
        {
            Log.Info($"FittingUp itemId : {itemId}");
            return;
        }
        if (ItemOf(itemId) is not { } item || !item.fashion_matchs.TryGetValue(BodyTypeName, out var match))
            return;
        var taken = 0;
        while (taken < most && NodeOf(slot)?.Find(match.shape_id + "(Clone)") is { } worn)
        {
            worn.DestroyNow();
            taken++;
        }
        if (taken > 0)
            RefreshLayer();
        else
            Log.Info("Can't Find Fitting Down Goods");
    }

    /// <summary>The bones that an item hangs extras on, with what hangs there for this body.</summary>
    IEnumerable<(SceneObject? Node, string Resource)> PointsOf(FashionItem item)
    {
        foreach (var (bone, resources) in item.pointsFashion)
            if (bone != "")
                yield return (Bone(string.Format(bone, m_bipName)), resources.GetValueOrDefault(BodyTypeName, ""));
    }

    public void WearPointFashion(uint fashion_id)
    {
        if (fashion_id == 0)
            Log.Info($"FittingUp itemId : {fashion_id}");
        else if (ItemOf(fashion_id) is { } item)
            foreach (var (node, resource) in PointsOf(item))
            {
                var path = resource.StartsWith("Skin", StringComparison.Ordinal) ? PathOf(resource)
                    : resource.StartsWith("Effect", StringComparison.Ordinal) ? $"Object/Effect/{resource}"
                    : "";
                if (path == "" || node == null || CLoaderHelper.Instance.LoadAsset<SceneObject>(path, ResourceTag.etPlayerBody) is not { } template)
                    continue;
                if (node.Children.Count > 0)
                    node.Children[0].DestroyNow();
                Hang(template, node);
            }
    }

    public void UnWearPointFashion(uint fashion_id)
    {
        if (fashion_id == 0)
            Log.Info($"FittingUp itemId : {fashion_id}");
        else if (ItemOf(fashion_id) is { } item)
            foreach (var (node, _) in PointsOf(item))
            {
                if (node == null)
                {
                    Log.Info("Can't Find point node");
                    return;
                }
                if (node.Children.Count > 0)
                    node.Children[0].DestroyNow();
            }
    }
}
