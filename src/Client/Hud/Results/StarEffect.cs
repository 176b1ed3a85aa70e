namespace Courtlark.Client;

/// <summary>One star of a ranked grade, as results show it: it lights up, goes out, or flies into the emblem.</summary>
public sealed class StarEffect : Component
{
    /// <summary>The emblem's place, relative to the row of stars.</summary>
    static readonly Vector3 flightEnd = new(0, 240, 0);

    Particles? explodeParticleS;
    Particles? tailParticles;
    Particles? getParticles;
    MoveTween tweenPos = null!;
    ClipPlayer? anim;
    SceneObject fullStar = null!;

    /// <summary>Whether it is lit.</summary>
    public bool isHas { get; set; }

    protected override void OnCreated()
    {
        explodeParticleS = Object.Get<Particles>("xingxing_baokai");
        tailParticles = Object.Get<Particles>("ui_shengxing/xingxinglz");
        getParticles = Object.Get<Particles>("ui_shengxing/baofa_lizi");
        foreach (var particles in (Particles?[])[explodeParticleS, tailParticles, getParticles])
            particles?.Stop();
        tweenPos = Object.Need<MoveTween>();
        tweenPos.Finished += PlayExplode;
        (tweenPos.From, tweenPos.To, tweenPos.Enabled) = (Object.LocalPosition, flightEnd, false);
        anim = Object.Get<ClipPlayer>("ui_shengxing");
        anim?.Stop();
        fullStar = Object.Need("ui_shengxing/xingxing");
    }

    /// <summary>By now the grid has placed it.</summary>
    protected override void OnStarted() => tweenPos.From = Object.LocalPosition;

    public void ShowUpGrade()
    {
        Log.Info("播放升级动画");
        tweenPos.Play();
        tailParticles?.Play();
        RankedSounds.Play("UI/moveStar");
    }

    public void PlayExplode()
    {
        tailParticles?.Stop();
        explodeParticleS?.Play();
    }

    public void GetNewStar()
    {
        Log.Info("播放加星动画");
        if (!TryPlay("getxing"))
            return;
        ShowDefaultStatus(true);
        getParticles?.Play();
        RankedSounds.Play("UI/getStar");
    }

    /// <summary>The clip hides the lit star.</summary>
    public void LostStar()
    {
        Log.Info("播放消星动画");
        if (!TryPlay("lostxing"))
            return;
        isHas = false;
        RankedSounds.Play("UI/lostStar");
    }

    public void ShowDefaultStatus(bool isLight) => fullStar.Active = isHas = isLight;

    bool TryPlay(string clip)
    {
        if (anim == null)
            Log.Error("获取星星特效不存在,请检查ui_xingxing上的动画资源");
        else
            anim.Play(clip);
        return anim != null;
    }
}
