namespace Courtlark.Client;

public sealed class InputReader : Singleton<InputReader>
{
    public bool enabled { get; set; } = true;
    public Player? player;
    public bool screenTouched;
    public bool endShowRule;

    public void Update(GameMatch? match, MatchView? matchView) { }
}
