namespace Courtlark.Client;

/// <summary>Light that bursts at the score of the side that made points.</summary>
public sealed class UIMatchScoreEffect : Component
{
    const string BURST = "prefab/effect/E_Scoretoboard";
    const string ARRIVAL = "prefab/effect/E_Scoretoboard2";

    Vector3 m_initPos;
    Vector3 m_endPos;
    UIMatch? m_uiMatch;
    readonly List<ScoreEffect> m_effects = [];

    public void Play(GameMatch match, UIMatch hud, UBasketball ball, int count)
    {
        if (ball.m_actor?.m_team is not { } team)
            return;
        m_initPos = IM.Utils.Convert(match.mCurScene.mBasket.m_vShootTarget);
        var isLeft = match.m_config.isPVP
            ? team == match.GetMainRole(MainPlayer.Instance.AccountID)?.m_team
            : team.m_side == Team.Side.eHome;
        var board = isLeft ? hud.leftScoreBoard : hud.rightScoreBoard;
        m_endPos = (board?.Object.Parent?.LocalPosition ?? Vector3.Zero) with { Z = 0 };
        m_uiMatch = hud;
        for (var i = 0; i < count; i++)
        {
            var effect = new SceneObject("ScoreEffect").Add<ScoreEffect>();
            m_effects.Add(effect);
            effect.m_effect = this;
            effect.Play();
        }
    }

    protected override void OnFrame()
    {
        if (m_effects.Count == 0 || !m_effects.TrueForAll(effect => effect.m_done))
            return;
        foreach (var effect in m_effects)
            effect.Object.Destroy();
        m_effects.Clear();
    }

    SceneObject? Take(string path, Vector3 place)
    {
        if (ObjectPoolManager.Instance.TryGetObject(path, PoolLifeTime.Free) is not { } burst)
            return null;
        ObjectPoolManager.ResetParent(burst, m_uiMatch?.Object, place, Vector3.One);
        burst.Name = path;
        burst.Active = true;
        foreach (var renderer in burst.AllBelow<Renderer>(inactive: true))
            renderer.Material?.Queue = RenderQueue.ParticleOnGui;
        return burst;
    }

    public sealed class ScoreEffect : Component
    {
        SceneObject? m_goScoreEffect;
        public UIMatchScoreEffect? m_effect;
        public bool m_done { get; private set; }

        public void Play()
        {
            m_goScoreEffect = m_effect?.Take(BURST, m_effect.m_endPos);
            if (m_goScoreEffect == null)
                Log.Error($"try to get effect at {BURST} fail");
            else
                Arrive(m_goScoreEffect);
        }

        void Arrive(SceneObject burst)
        {
            burst.GetBelow<Particles>(inactive: true)?.Stop();
            if (m_effect?.Take(ARRIVAL, burst.LocalPosition) is not { } arrival)
            {
                Log.Error($"try to get effect at {ARRIVAL} fail");
                return;
            }
            UEffectSelfDestroy.AddTo(arrival).onFinish = _ => m_done = true;
            arrival.GetBelow<Particles>(inactive: true)?.Play();
        }

        protected override void OnDestroyed()
        {
            if (m_goScoreEffect != null)
                ObjectPoolManager.Instance.Release(m_goScoreEffect, BURST, PoolLifeTime.Free);
        }
    }
}
