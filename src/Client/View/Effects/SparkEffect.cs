namespace Courtlark.Client;

/// <summary>Makes a model flash: its material and a flashing one take turns.</summary>
public sealed class SparkEffect
{
    public interface ISparkTarget
    {
        void RestoreMaterial();
        void SetSparkMaterial(Material material);
    }

    readonly ISparkTarget m_target;
    Material? m_matSpark;
    readonly GameUtils.Timer4View m_sparkTimer;
    bool m_freqSparkMark;

    /// <summary>The target shows its own material.</summary>
    bool _orig;

    /// <param name="iCount">How often the material changes; -1 for no end.</param>
    public SparkEffect(Material? mat, ISparkTarget target, float fInterval, int iCount)
    {
        (m_matSpark, m_target) = (mat, target);
        m_sparkTimer = new(fInterval, _Spark, iCount) { stop = true };
    }

    public void Update(float fDeltaTime) => m_sparkTimer.Update(fDeltaTime);

    public void EnableSpark(bool bEnable)
    {
        if (bEnable)
        {
            ShowSpark();
            m_sparkTimer.stop = false;
            m_sparkTimer.Reset();
        }
        else
        {
            ShowOwn();
            m_sparkTimer.stop = true;
        }
    }

    /// <summary>For calls in every frame: only a change starts or ends the flashing.</summary>
    public void EnableFreqSpark(bool bEnable)
    {
        if (bEnable == m_freqSparkMark)
            return;
        EnableSpark(bEnable);
        m_freqSparkMark = bEnable;
    }

    public void RefreshMaterial(Texture? texture) => m_matSpark?.Set("_MainTex", texture);

    public void OnDestroy()
    {
        m_sparkTimer.stop = true;
        m_sparkTimer.Reset();
        m_matSpark = null;
    }

    void _Spark()
    {
        if (_orig)
            ShowSpark();
        else
            ShowOwn();
    }

    void ShowSpark()
    {
        if (m_matSpark != null)
            m_target.SetSparkMaterial(m_matSpark);
        _orig = false;
    }

    void ShowOwn()
    {
        m_target.RestoreMaterial();
        _orig = true;
    }
}
