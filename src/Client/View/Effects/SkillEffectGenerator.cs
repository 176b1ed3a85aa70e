namespace Courtlark.Client;

/// <summary>Places the object of a skill effect; one kind for each thing that effects stick to.</summary>
public class SkillEffectGenerator
{
    public virtual bool Generate(PlayerView playerView, SceneObject? tr, SkillEffect effect) => false;

    protected static SceneObject? _CreateEffect(SkillEffect effect)
    {
        var path = $"prefab/effect/{effect.data.effectRes}";
        if (ObjectPoolManager.Instance.TryGetObject(path, PoolLifeTime.Free) is not { } made)
            return null;
        made.Name = path;
        var end = UEffectSelfDestroy.GetOrAddTo(made);
        end.ReleaseToPool = true;
        end.isApplyToBuff = effect.isApplyToBuff;
        effect.destoryTools.Add(end);
        return made;
    }

    protected static void Show(SceneObject made, SceneObject? tr, SkillEffect effect)
    {
        if (!made.ActiveInScene)
            made.Active = true;
        effect.AddEffect(made, tr);
    }
}

public sealed class SEBoneGenerator : SkillEffectGenerator
{
    public override bool Generate(PlayerView playerView, SceneObject? tr, SkillEffect effect)
    {
        var placedOnce = effect.data.moveWithTagPoint != 0;
        if (placedOnce && tr == null || _CreateEffect(effect) is not { } made)
            return true;
        if (placedOnce)
        {
            made.Position = tr!.Position;
            var way = IM.Utils.Convert(playerView.player.dirToBasket);
            if (way != Vector3.Zero)
                made.Forward = way;
        }
        Show(made, tr, effect);
        return true;
    }
}

public sealed class SEBasketGenerator : SkillEffectGenerator
{
    public override bool Generate(PlayerView playerView, SceneObject? tr, SkillEffect effect)
    {
        if (_CreateEffect(effect) is not { } made)
            return true;
        if (effect.data.moveWithTagPoint != 0 && tr != null)
            made.Rotation = tr.Rotation;
        Show(made, tr, effect);
        return true;
    }
}

public sealed class SEBallGenerator : SkillEffectGenerator
{
    public override bool Generate(PlayerView playerView, SceneObject? tr, SkillEffect effect)
    {
        if (_CreateEffect(effect) is not { } made)
            return true;
        if (tr != null)
            made.Position = tr.Position;
        var end = made.Need<UEffectSelfDestroy>();
        end.m_ballDetecting = playerView.player.match.mCurScene.mBall;
        end.skillEffect = effect;
        Show(made, tr, effect);
        return true;
    }
}
