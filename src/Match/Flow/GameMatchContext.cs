namespace Courtlark.Match;

/// <summary>What a match remembers for its players' states: who won the latest contests of strength.</summary>
public class GameMatchContext
{
    /// <summary>The winner of the latest contest under the basket.</summary>
    public int m_backToBackWinnerIndex;
    public int m_boxoutWinnerId;
}
