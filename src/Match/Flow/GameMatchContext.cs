namespace Courtlark.Match;

/// <summary>What the states of two contestants tell each other.</summary>
public class GameMatchContext
{
    /// <summary>The winner of the latest contest under the basket.</summary>
    public int m_backToBackWinnerIndex;
    public int m_boxoutWinnerId;
}
