namespace Courtlark.Match;

/// <summary>What can change a worn outfit during a match: the conditions in FashionDeformation.</summary>
public enum FashionDeformationCondition
{
    moreThanScore = 1,
    lessThanScore,
    score,
    rebound,
    block,
    crossOver,
    matchTime,
    assist,
    withBall,
    withNotBall,
    mvpScore,
    teamScore,
    teamAssist,
    teamRebound,
}

/// <summary>What lets a pet move: some of the conditions in PetModelActionTrigger.</summary>
public enum PartnerActionCondition
{
    Goal = 3,
    Dunk = 5,
    Cross = 8,
}
