namespace Courtlark.Match;

/// <summary>Walks a player to a point of the court by steering its stick.</summary>
public sealed class MoveToHelper
{
    public MoveToHelper(Player player)
    {
    }

    /// <summary>Called on arrival, and in every step that the player stays there.</summary>
    public Action? onMoveToTarget;

    public bool arriveAtTarget { get; set; }
    public Vector3 targetPosition { get; set; }
    public Number movingSpeed => default;
    public Number _defaultMovingSpeed => default;

    public bool MoveTo(Vector3 vTarget) => false;

    public void StopMove(MoveType nextMove)
    {
    }

    public void Update(Number deltaTime)
    {
    }

    public void CheckArrive()
    {
    }

    public void Clear()
    {
    }
}
