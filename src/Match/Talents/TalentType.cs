namespace Courtlark.Match;

/// <summary>Talents that the match itself puts into effect.</summary>
public enum TalentType
{
    BaseLine3PT = 1014,
    GrabAttackRebound = 1017,
    CrossDown = 1020,
    BackDown = 1021,
    OpenShootRate = 1022,
    EnlargePRRange = 1023,
    GenderRaltedDefense = 1024,
    EnlargeBlockRange = 1025,
}
