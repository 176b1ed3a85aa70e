namespace Courtlark.Client;

/// <summary>Two who meet at the ball stand still in the air for a moment, and then catch up with the match.</summary>
public sealed partial class PlayerView
{
    /// <summary>Seconds from the place of the halt to where the match has him by then.</summary>
    const float CATCH_UP = 0.15f;

    /// <summary>Until he is with the match again.</summary>
    float haltLeft;
    Vector3 haltedAt;
    Quaternion haltedTurn;

    bool IsHalted => haltLeft > CATCH_UP;

    public void Halt(float seconds)
    {
        if (model?.root is not { } root || !m_applyLogicPostion)
            return;
        haltLeft = seconds + CATCH_UP;
        (haltedAt, haltedTurn) = (root.Position - reach - Shove, root.Rotation);
        animView?.animation?.Halt(seconds);
    }

    void StandStill(float deltaTime)
    {
        if (haltLeft <= 0 || model?.root is not { } root || !m_applyLogicPostion)
        {
            haltLeft = 0;
            return;
        }
        var share = Math.Min(haltLeft / CATCH_UP, 1);
        root.Position = Vector3.Lerp(root.Position, haltedAt, share);
        root.Rotation = Quaternion.Slerp(root.Rotation, haltedTurn, share);
        haltLeft -= deltaTime;
    }
}
