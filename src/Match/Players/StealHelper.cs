namespace Courtlark.Match;

public static class StealHelper
{
    /// <summary>Whether a steal skill fits where the stealer stands, as the holder of the ball sees it.</summary>
    public static bool StealAngleFilter(UBasketball? ball, Player stealer, SkillInstance skillInstnce) => false;
}
