using PrecNumber = IM.PrecNumber;

namespace Courtlark.Client;

/// <summary>The current step answers the match's rule questions.</summary>
public partial class PractiseBehaviourGuide
{
    /// <summary>Above one, since the timing takes some of it away afterwards.</summary>
    static readonly Number SURE_BLOCK = 2;

    public override AIState.Type GetInitialAIState() => AIState.Type.ePractiseGuide_Idle;

    /// <summary>The steps place the players.</summary>
    public override bool ResetPlayerPos() => true;

    public override PrecNumber AdjustShootRate(Player shooter, PrecNumber rate) => curStep switch
    {
        { mustGoal: true } => SURE_SHOT,
        { cantGoal: true } => PrecNumber.zero,
        _ => rate,
    };

    public override Number AdjustBlockRate(Player shooter, Player blocker, Number rate) => curStep is { mustBlock.Succeeds: true } ? SURE_BLOCK : Number.zero;
    public override Number AdjustCrossRate(Player crosser, Player? defender, Number rate) => curStep is { mustCross: true } ? Number.one : Number.zero;

    public override IM.Vector3 AdjustBlockPresetPosition(Player blocker) =>
        curStep is { mustBlock: (true, { } place) } && GetScenePoint(place) is { } point ? point : IM.Vector3.zero;

    public override ShootSolution? GetShootSolution(UBasket basket, Core.Area area, Player shooter, PrecNumber rate) =>
        curStep is { shootSolution: (var sector, var index) and not (0, 0) } step && (step.mustGoal || step.cantGoal)
            ? ConfigManager.Instance.GetConfig<ShootSolutionManager>().GetShootSolution(sector, step.mustGoal, index)
            : null;

    public override bool IsCommandValid(Command command) => curStep?.action?.Contains(command) == true && curStep.disabledAction?.Contains(command) != true;

    public override bool EnableSwitchRole() => curStep?.enableSwitchRole == 1;
    public override bool EnableGoalState() => curStep?.enableGoalState == 1;
}
