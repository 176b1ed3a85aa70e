/*
 * Holds a character's id and seven optional badge texts, without logic.
 */
namespace Courtlark.Client;

public sealed class BadgeRecommendBaseConfig
{
    public uint playerId;
    public string? level1, level2, level3, level4, level5, level6, level7;
}
