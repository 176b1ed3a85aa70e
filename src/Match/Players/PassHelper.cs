namespace Courtlark.Match;

public static class PassHelper
{
    /// <summary>The team-mate that a pass without a named target goes to.</summary>
    public static Player? ChoosePassTarget(Player passer) => null;
}
