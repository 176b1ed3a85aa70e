namespace Courtlark.Match;

/// <summary>A dunk, as the view needs to know it: it starts to bring the dunker to the ring shortly before, and is there with the dunk.</summary>
public interface IStateDunk
{
    bool m_readyDownTime { get; }

    /// <summary>Real seconds of easing so far; counted by the view.</summary>
    float m_costEasingTime { get; set; }

    Number m_easingTime { get; }
}
