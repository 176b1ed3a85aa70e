namespace Courtlark.Client;

public sealed class CamSlowMotionParam
{
    public readonly List<CamSlowMotionNode> m_lstParam = [];
}
