namespace Courtlark.Match;

/// <summary>How a player moves in one way of moving.</summary>
public sealed class PlayerMovement(PlayerMovement.Type type)
{
    public enum Type
    {
        eRunWithoutBall,
        eRunWithBall,
        eRushWithoutBall,
        eRushWithBall,
        eDefense,
        eBackToBackRun,
        eMax,
    }

    public sealed class MoveAttribute
    {
        /// <summary>Metres per second.</summary>
        public Number m_curSpeed = 1;

        /// <summary>The speed at which the clip was sampled.</summary>
        public Number m_initSpeed = 1;

        /// <summary>The playback rate that makes the clip match the speed.</summary>
        public Number m_playSpeed = 1;

        public Number m_TurningSpeed = new(1, 500);
    }

    public Type mType = type;
    public readonly MoveAttribute mAttr = new();
}
