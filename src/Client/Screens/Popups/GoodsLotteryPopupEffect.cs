namespace Courtlark.Client;

/// <summary>Reveals the prizes of a draw: a glow hops from slot to slot and lands on each with a puff. A tap skips the rest.</summary>
public sealed class GoodsLotteryPopupEffect : Component
{
    const string GLOW = "Guangtuan", PUFF = "End_yanwu";

    /// <summary>The name of a special prize's icon.</summary>
    const string SPECIAL = "s";
    const uint SOUND_CHANNEL = 1;

    /// <summary>Seconds between a landing and the next flight.</summary>
    const float PAUSE = 0.2f;

    /// <summary>One slot with the only prize, or an empty slot to start from and then a slot for each. A slot's first child is the icon.</summary>
    [Setting] public List<SceneObject> nodes = [];
    [Setting] public SceneObject blueEffect = null!, yellowEffect = null!;

    /// <summary>Seconds before the first flight, and of each flight.</summary>
    [Setting] public float playTime = 3, flyTime = 0.1f;

    /// <summary>Told after each landing how many prizes are revealed; after a tap, all of them.</summary>
    public Action<int>? OnFlyOver;

    int validNodeCount, curIndexNode;

    public void OnClickCallBack(SceneObject clicked) => curIndexNode = validNodeCount;

    /// <summary>The routines belong to the start-up object, so that they go on while the popup is hidden.</summary>
    protected override void OnCreated()
    {
        blueEffect.Active = yellowEffect.Active = false;
        validNodeCount = nodes.Count(slot => slot.Children.Count > 0);
        if (validNodeCount > 0)
            foreach (var routine in new[] { PlaySound(1, "Misc/3point_01"), PlaySound(2, "Misc/net_01"), Reveal() })
                EngineFramework.Instance.Run(routine);
        Object.On.Click += OnClickCallBack;
    }

    static IEnumerator<Wait> PlaySound(float delay, string path)
    {
        yield return Wait.Seconds(delay);
        AudioManager.Instance.PlaySound(AudioManager.Instance.GetClip(path), SOUND_CHANNEL);
    }

    IEnumerator<Wait> Reveal()
    {
        var pause = playTime;
        do
        {
            yield return Wait.Seconds(pause);
            pause = PAUSE;
            if (Object != null && curIndexNode < validNodeCount)
            {
                var effect = Launch(++curIndexNode);
                yield return Wait.Seconds(flyTime);
                if (effect != null)
                    ShowLanded(effect, true);
            }
            if (Object == null)
                yield break;
            OnFlyOver?.Invoke(curIndexNode);
        }
        while (curIndexNode < validNodeCount);
    }

    /// <param name="prize">Counted from 1.</param>
    SceneObject Launch(int prize)
    {
        var (from, slot) = validNodeCount == 1 ? (yellowEffect, nodes[0]) : (nodes[prize - 1], nodes[prize]);
        var effect = (slot.Children is [{ Name: SPECIAL }, ..] ? yellowEffect : blueEffect).Copy(slot);
        (effect.Scale, effect.Position, effect.Active) = (Vector3.One, from.Position, true);
        MoveTween.Start(effect, flyTime, Vector3.Zero);
        ShowLanded(effect, false);
        return effect;
    }

    static void ShowLanded(SceneObject effect, bool hasLanded) => (effect.Need(GLOW).Active, effect.Need(PUFF).Active) = (!hasLanded, hasLanded);
}
