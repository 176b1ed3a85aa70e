namespace Courtlark.Match;

/// <summary>When the view brings a dunker to the ring: it starts shortly before the dunk, and is there with it.</summary>
public interface IStateDunk
{
    bool m_readyDownTime { get; }

    /// <summary>Real seconds of easing so far; counted by the view.</summary>
    float m_costEasingTime { get; set; }

    Number m_easingTime { get; }
}
