namespace Courtlark.Client;

/// <summary>Slows the game down by a plan in real time.</summary>
public sealed class UCamSlowMotionMgr : Component
{
    const int SMOOTH_STEPS = 5;

    CamSlowMotionParam? m_Param;
    float m_fRealTimeAtStart;

    /// <param name="smoothFade">Comes back to full speed in five steps.</param>
    public void SetSlowMotionSimple(float durationSec, float slowRate, bool smoothFade)
    {
        CamSlowMotionParam plan = new();
        if (smoothFade)
            for (var left = SMOOTH_STEPS; left > 0; left--)
                plan.m_lstParam.Add(new(durationSec / SMOOTH_STEPS, 1 - (1 - slowRate) * left / SMOOTH_STEPS));
        else
            plan.m_lstParam.Add(new(durationSec, slowRate));
        SetSlowMotion(plan);
    }

    public void SetSlowMotion(CamSlowMotionParam schedule)
    {
        m_Param = schedule;
        m_fRealTimeAtStart = Clock.RealNow;
    }

    public void Reset()
    {
        m_Param = null;
        m_fRealTimeAtStart = 0;
        Clock.Scale = 1;
    }

    protected override void OnFrame()
    {
        // A paused game stands still.
        if (m_Param == null || Clock.Scale == 0)
            return;
        var elapsed = Clock.RealNow - m_fRealTimeAtStart;
        var end = 0f;
        foreach (var node in m_Param.m_lstParam)
        {
            end += node.m_fDuration;
            if (end <= elapsed)
                continue;
            Clock.Scale = node.m_fSlowRate;
            return;
        }
        Reset();
    }
}
