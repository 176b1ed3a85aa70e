namespace Courtlark.Match;

/// <summary>A dunk, as the view needs to know it: small players are lifted to the ring, from when on and over how many seconds.</summary>
public interface IStateDunk
{
    bool m_readyDownTime { get; }

    /// <summary>Real seconds of easing so far; counted by the view.</summary>
    float m_costEasingTime { get; set; }

    Number m_easingTime { get; }
}
