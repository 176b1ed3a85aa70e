namespace Courtlark.Match;

/// <summary>Talents that the match itself puts into effect.</summary>
public enum TalentType
{
    GrabAttackRebound = 1017,
    CrossDown = 1020,
    BackDown = 1021,
    EnlargePRRange = 1023,
    GenderRaltedDefense = 1024,
    EnlargeBlockRange = 1025,
}
