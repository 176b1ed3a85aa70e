namespace Courtlark.Client;

/// <summary>The score of one side.</summary>
public sealed class ScoreBoard_new : Component
{
    public int gap;

    public void Initialize() { }
    public void Refresh(int score) { }
}
