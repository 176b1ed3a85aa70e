namespace Courtlark.Client;

/// <summary>The speech bubbles of one team.</summary>
public sealed class UIMatchMessageBlob : Component
{
    public void AddNewBlob(MatchCustomMsg msg, bool isHome) { }
    public void AddExpression(int expressionId, int playerIndex) { }
    public void UpdateView() { }
    public void RemoveCurrnetBlob(Player player) { }
}
