namespace Courtlark.Match;

/// <summary>How likely a dunk scores.</summary>
public static class DunkHelper
{
    public static void CalcDunkRate(Player player, out PrecNumber m_dunkRate) => m_dunkRate = default;
}
