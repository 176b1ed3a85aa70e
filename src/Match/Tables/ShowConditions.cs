namespace Courtlark.Match;

/// <summary>What can change the shape of a worn outfit.</summary>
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

/// <summary>What the partner figure beside a player reacts to.</summary>
public enum PartnerActionCondition
{
    Goal = 3,
    Dunk = 5,
    Cross = 8,
}
