namespace Courtlark.Client;

public enum ZoomType
{
    eMatch,
    eGoal,
    ePlayerCloseUp,
    eMax,
}
