namespace Courtlark.Client;

/// <summary>What the camera flies to.</summary>
public enum ZoomType
{
    eMatch,
    eGoal,
    ePlayerCloseUp,
    eMax,
}
