namespace Courtlark.Client;

/// <summary>
/// A row of PracticeStep or PracticeRuleStep: one step of a course, how the court is set up, what the user may do, and when it ends. Players are
/// named by their index in the match, the ball by -1. An empty cell leaves a list or a map null, which is not the same as empty.
/// </summary>
public sealed class PractiseStep
{
    public uint ID;
    public string? name;

    /// <summary>The step after a success, and after a failure; 0 ends the drill.</summary>
    public uint next, failNext;
    public (int Number, string? Text) startObjective;
    public int endObjective;

    /// <summary>1 starts the match proper and ends the step at once.</summary>
    public int gamebegin;

    /// <summary>1 lets the game clock and the shot clock run.</summary>
    public int timing;
    public int enableSwitchRole;
    public int enableGoalState;
    public string? trackplayRes;
    public int dialogRole;
    public string? dialog;
    public int voiceType;
    public string? voiceover;

    /// <summary>A <see cref="MatchSoundEvent"/>; 0 for none.</summary>
    public int soundId;

    /// <summary>-2 leaves the ball as it is, -1 takes it from its holder.</summary>
    public int ballOwner = -2;

    /// <summary>Attackers, and who guards each.</summary>
    public OrderedDictionary<int, int>? oppo;
    public List<int>? canPick;
    public OrderedDictionary<int, bool>? visible;
    public OrderedDictionary<int, IM.Vector3>? position;

    /// <summary>Players, and the name or tag of the scene object that each faces.</summary>
    public OrderedDictionary<int, string>? orientation;
    public OrderedDictionary<int, PractiseStepBehaviour>? behaviour;
    public string? zoneConstrain;
    public bool canMove;
    public List<Command>? action;
    public List<Command>? disabledAction;
    public bool hintMove;
    public float hintMoveAngle;
    public string? tip;
    public List<Command>? hintAction;
    public string? screenEffect;
    public List<(string Target, string Effect)>? sceneEffect;

    /// <summary>Scene objects, and the tip shown on each.</summary>
    public OrderedDictionary<string, string>? sceneHint;
    public string? cameraTarget;
    public float timeScale = 1;
    public bool mustGoal;
    public bool cantGoal;

    /// <summary>Selects the recorded flight of a shot whose outcome is fixed.</summary>
    public (int First, int Second) shootSolution;

    /// <summary>Whether blocks succeed, and the scene object at which the blocker stands.</summary>
    public (bool Succeeds, string? Place) mustBlock;
    public bool mustCross;
    public List<(PractiseStepCondition Kind, List<object>? Arguments)>? endCondition;
    public List<(PractiseStepCondition Kind, List<object>? Arguments)>? failCondition;
}

/// <summary>Who controls a player during a step: the user, or the computer with a task.</summary>
public struct PractiseStepBehaviour
{
    public PractiseStepBehaviourType type;
    public List<string>? parameters;
}

/// <summary>The tasks that a step can give to the computer.</summary>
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

/// <summary>What ends a step of a course or fails it. Players are named by their index in the match.</summary>
public enum PractiseStepCondition
{
    None,
    GrabBall,
    CatchBall,
    ShootBall,
    Goal,
    HitGround,
    ButtonPress,
    ButtonRelease,
    InDist,
    EnterArea,
    EnterRow,
    EnterState,
    DoubleDribble,
    Defended,
    Undefended,
    OnGround,
    BlockTiming,
    ReboundTiming,
    Blocked,
    BlockInArea,
    BlockTooLate,
    Rebound,
    ReboundInArea,
    ReboundTooLate,
    Wait,
    ClickScreenEffect,
    ClickScreen,
    ArriveAtPoint,
    EnterMatchState,
}
