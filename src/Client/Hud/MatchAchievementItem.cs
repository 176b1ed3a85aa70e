namespace Courtlark.Client;

/// <summary>The banner of an achievement within a match.</summary>
public sealed class MatchAchievementItem : Component
{
    public Player? player;
    public MatchAchievement? matchAchievement;
    public Tween? fadeAway { get; private set; }

    public void ReStart() { }
    public void MoveUp() { }
}
