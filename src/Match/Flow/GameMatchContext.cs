namespace Courtlark.Match;

/// <summary>What the states of two contestants tell each other.</summary>
public class GameMatchContext
{
    /// <summary>Who won the last back-to-back contest.</summary>
    public int m_backToBackWinnerIndex;
    public int m_boxoutWinnerId;
}
