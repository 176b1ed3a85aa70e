namespace Courtlark.Match;

public partial class Player
{
    /// <summary>Distance to every player by index, as the last late step measured it.</summary>
    public readonly Number[] distToOthers = new Number[MAX_COUNT];

    /// <summary>Horizontal unit direction to every player by index, as the last late step measured it.</summary>
    public readonly Vector3[] dirToOthers = new Vector3[MAX_COUNT];

    public void GameUpdate(Number fDeltaTime)
    {
    }

    public void GameLateUpdate(Number deltaTime)
    {
    }
}
