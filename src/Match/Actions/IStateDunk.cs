namespace Courtlark.Match;

/// <summary>How the views lower the player model after the dunk's key frame.</summary>
public interface IStateDunk
{
    bool m_readyDownTime { get; }

    /// <summary>Real seconds of easing so far; counted by the view.</summary>
    float m_costEasingTime { get; set; }

    Number m_easingTime { get; }
}
