namespace Courtlark.Client;

/// <summary>The steps of a plan by which the game slows down.</summary>
public sealed class CamSlowMotionParam
{
    public readonly List<CamSlowMotionNode> m_lstParam = [];
}
