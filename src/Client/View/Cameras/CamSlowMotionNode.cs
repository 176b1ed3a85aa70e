namespace Courtlark.Client;

/// <param name="m_fDuration">Real seconds.</param>
/// <param name="m_fSlowRate">The time scale meanwhile.</param>
public readonly record struct CamSlowMotionNode(float m_fDuration, float m_fSlowRate);
