namespace Courtlark.Client;

/// <summary>The result of a ranked match.</summary>
public sealed class UIQualifyingResultPanel : Component
{
    public Action? ClickOkCallBack;
}

/// <summary>Why a new season has begun.</summary>
public sealed class UIQualifyingNewerNewReason : Component
{
    public Action? ClickOkCallBack;
}
