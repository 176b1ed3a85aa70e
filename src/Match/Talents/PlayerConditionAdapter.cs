namespace Courtlark.Match;

/// <summary>Answers the condition expressions from what its player does now.</summary>
public sealed class PlayerConditionAdapter(Player player)
{
    readonly Player _player = player;

    public bool ValidateCondition(PlayerCondition condition) => false;
}
