namespace Courtlark.Client;

public enum PractiseStepBehaviourType
{
    None,
    PlayerControl,
    Face2Mate,
    PickRun2Target,
    Run2WayPoint,
    Run2Basket,
    Layup,
    Dunk,
    Defense,
    Shoot,
    RequireBall,
    Pass,
    Block,
    PickBall,
    Rebound,
}
